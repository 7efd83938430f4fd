using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of a tour's stage list.</summary>
public sealed class OutGameTourStageListView : Behaviour
{
    /// <summary>The day of the tour.</summary>
    public Text CourseNum = null!;
    public Text ShotNumber = null!, ScoreNumber = null!, StageNumber = null!;
    public Button ScoreboardBtn = null!, SingleStageBtn = null!;
    /// <summary>Shows <see cref="SingleStageBtn"/>.</summary>
    public Animator TourButtomRoot = null!;
    /// <summary>Shows the caption of the stage's model.</summary>
    public Animator StageRoot = null!;
    public RectNode StageBtnContainer = null!;
}

/// <summary>The widgets of one stage in that list.</summary>
public sealed class OutGameTourStageCellView : Behaviour
{
    public Animator FocusEfCircle = null!;
    public Text ShotNumber = null!, StageNumber = null!;
    public ApplicationText NextTxt = null!;
    public Button StageBtn = null!;
}
