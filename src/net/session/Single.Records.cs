using apinetwork;
using apinetwork.enums;
using com.applicationtext;
using dna.database;
using static kx.gameplay.language.MessageDefine;
using TechnicalPointInfo = dna.ingame.Result.TechnicalPointInfo;

namespace state;

// The world of single play as the screens show it. The stores fill these from master rows, the player's results and unsent plays.
public partial class Single
{
    public enum AreaState { eHidden, eLock, eOpen, eClear, eComplete }
    public enum CourseState { eLock, eOpen }
    /// <summary>eNext is the stage to be cleared next.</summary>
    public enum StageState { eLock, eNext, eOpen }
    public enum ResultState { eNoPlay, ePlayStart, ePlayEnd }

    /// <summary>An area with the player's result in it.</summary>
    public class SingleAreaInfo
    {
        public MSoloArea mSoloArea = null!;
        public IUserSoloAreaResult? iUserSoloAreaResult;
        public AreaState state = AreaState.eLock;
        public bool newArea, newReplay, tourArea;
    }

    /// <summary>A course with the player's result on it.</summary>
    public class SingleCourseInfo
    {
        public MSoloCourse mSoloCourse = null!;
        public IUserSoloCourseResult? iUserSoloCourseResult;
        public CourseState state;
        /// <summary>The fewest strokes of all players.</summary>
        public int worldRecord;
        public bool newReplay, tour, clear;
        public int rank;
        public bool last;
    }

    /// <summary>A stage with the player's result on it.</summary>
    public class SingleStageInfo
    {
        public MSoloStage mSoloStage = null!;
        public MStage? mStage;
        public IUserSoloStageResult? iUserSoloStageResult;
        public StageState state;
        public int worldRecord;
        public bool newReplay, tour, last;
    }

    /// <summary>The courses of an area.</summary>
    public class CourseInAreaInfo
    {
        public int areaId;
        public bool isEventArea;
        public SingleAreaInfo? areaInfo;
        public List<SingleCourseInfo> infoList = [];
    }

    /// <summary>The stages of a course, with the course and its area.</summary>
    public class StageInAreaInfo
    {
        public int areaId;
        public bool isEventArea;
        public SingleAreaInfo? areaInfo;
        public int courseId;
        public SingleCourseInfo? courseInfo;
        public List<SingleStageInfo>? infoList;
    }

    /// <summary>The normal and the extra area of one group.</summary>
    public class SoloAreaRelation
    {
        public SingleAreaInfo? normalAreaInfo, extraAreaInfo;
    }

    /// <summary>The play under way, from its start to the answer of the server.</summary>
    public class ResultInfo
    {
        /// <summary>What is sent to the server.</summary>
        public SoloPlayDataInfo? networkInfo;
        public APISoloPlayDataSaveResponse? response;
        /// <summary>The characters that the player had before the answer came.</summary>
        public List<int> charactersBefore = [];
        public ResultState state;
        // What the play has opened: the next stage, or else the next course, or else areas.
        public SingleStageInfo? openStageInfo;
        public SingleCourseInfo? openCouseInfo;
        public List<SingleAreaInfo>? openAreaInfoList;
        public List<TechnicalPointInfo>? technicalPointInfos;
        public RecordInfo? recordInfo;
        /// <summary>This play has completed its course.</summary>
        public bool courseClear;
        public byte[]? replayData;
        /// <summary>The play took no more strokes than the stage's goal.</summary>
        public bool clearDefaultShotCount;
        public dna.ingame.Result? ingameResult;
    }

    /// <summary>The player's results before and after a play.</summary>
    public class RecordInfo
    {
        public bool updateStageRecourd, updateCourseRecourd;
        public IUserSoloStageResult? prevStageResult, newStageResult;
        public IUserSoloCourseResult? prevCourseResult, newCourseResult;
    }

    /// <summary>The figures of one play.</summary>
    public class PlayInfo
    {
        public int StageId { get; set; }
        public int ShotCount { get; set; }
        public int CharaId { get; set; }
        public List<int>? UsedItemIdList { get; set; }
        public List<string>? GemContinueIdList { get; set; }
        public TechnicalPointInfo[]? TechnicalPointInfos { get; set; }
        public long PlayStartTime { get; set; }
    }

    /// <summary>The fewest strokes of all players, for courses (by id) and stages.</summary>
    public class WorldRecordInfo
    {
        public Dictionary<int, int>? courseBestShotMap;
        public List<SoloStageInfo>? soloStageInfoList;
    }

    /// <summary>A reward of an area or of one of its courses; it is earned when the progress has reached its maximum.</summary>
    public record struct SoloRewardInfo(
        bool isCourseReward, int orderNo, bool isStarCourse, SoloRewardType soloRewardType, int commonRewardId, int maxProgress, int progress)
    {
        /// <summary>Empty for a reward of the whole area.</summary>
        public readonly string courseName => !isCourseReward ? ""
            : isStarCourse ? new ApplicationText.TextMessage(TypeSingle.e_StarCourse).ToString()
            : new ApplicationText.TextMessage(TypeSingle.e_CourseNumber, orderNo).ToString();
    }
}
