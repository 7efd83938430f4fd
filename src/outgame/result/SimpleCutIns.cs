using com.outgame.result;

namespace com.outgame.result
{
    /// <summary>A cut-in that is only a template and perhaps a jingle.</summary>
    public abstract class SimpleCutIn(string prefabName, string? jingleName = null) : ResultCutIn
    {
        protected override string GetPrefabName() => prefabName;
        protected override string? GetJingleName() => jingleName;
    }
}

namespace com.outgame.single.stageselect.cutin
{
    /// <summary>Celebrates a course whose stages are all cleared.</summary>
    public class CourseClear() : SimpleCutIn(PrefabName, JingleName)
    {
        public const string PrefabName = "ui/cutin/cutin_course_clear/cutin_course_clear", JingleName = "sound/jingle/jingle_cutin_clear_course";
    }

    /// <summary>Celebrates the player's best result on a course.</summary>
    public class NewRecord() : SimpleCutIn(PrefabName, JingleName)
    {
        public const string PrefabName = "ui/cutin/cutin_new_record/cutin_new_record", JingleName = "sound/jingle/jingle_cutin_newrec";
    }

    /// <summary>Announces the next stage.</summary>
    public class NextStage() : SimpleCutIn(PrefabName)
    {
        public const string PrefabName = "ui/cutin/cutin_next_stage/cutin_next_stage";
    }

    /// <summary>Says that a stage was not cleared.</summary>
    public class StageFailed() : SimpleCutIn(PrefabName, JingleName)
    {
        public const string PrefabName = "ui/popup/result/popup_result_failed", JingleName = "sound/jingle/jingle_cutin_failed";
    }
}

// In a tour the same pictures come without jingles.
namespace com.outgame.tour.stagelist.cutin
{
    /// <summary>Celebrates the day's course.</summary>
    public class CourseClear() : SimpleCutIn(single.stageselect.cutin.CourseClear.PrefabName);

    /// <summary>Celebrates the player's best total of the tour.</summary>
    public class NewRecord() : SimpleCutIn(single.stageselect.cutin.NewRecord.PrefabName);

    /// <summary>Announces the next stage of the day.</summary>
    public class NextStage() : SimpleCutIn(single.stageselect.cutin.NextStage.PrefabName);

    /// <summary>Says that a stage of the tour was not cleared.</summary>
    public class StageFailed() : SimpleCutIn(single.stageselect.cutin.StageFailed.PrefabName);
}

namespace com.outgame.tour.top.cutin
{
    /// <summary>Welcomes the player to a tour.</summary>
    public class TourEntry() : SimpleCutIn(PrefabName, JingleName)
    {
        public const string PrefabName = "ui/tour/tourtop/cutin_tour_entry/cutin_tour_entry", JingleName = "sound/jingle/jingle_cutin_tour_entry";
    }
}
