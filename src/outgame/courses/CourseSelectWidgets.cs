/*
 * Holds the widget references of the course list and of one course cell, without logic of its own.
 * The course list's View writes the area's header through the first class, while
 * SingleCourseSelect copies CellTemplate into the containers and hands each copy to a CellView.
 * The fields marked null! are used without null checks, so they must be filled before the view is
 * initialised.
 */
using com.applicationtext;
using view.common;
using Zarvo.Engine;

namespace view.outgame.single.courseselect;

/// <summary>The widgets of the course list.</summary>
public sealed class OutGameSingleCourseSelectView : Behaviour
{
    /// <summary>
    /// View.EnableInteraction switches its touches off once a course or ranking is chosen, so
    /// nothing else can be tapped before the scene changes.
    /// </summary>
    public WidgetGroup CanvasGroupRoot = null!;
    public Animator AnimatorRoot = null!, AnimatorTrophyModeChange = null!;
    public Text TextTitle = null!, TextStarUserValue = null!, TextStarTargetValue = null!;
    public Button ButtonReward = null!, ButtonChangeMode = null!;
    public Image ImageBadgeCollectAllStar = null!, ImageBadgeClearAllCourse = null!, AreaTypeImage = null!, ExAreaIconImage = null!;
    public Slider SliderCollectStarProgress = null!;
    /// <summary>
    /// Valid only until the cells are built: the scene destroys its node after the last copy.
    /// </summary>
    public OutGameSingleCourseSelectCellView CellTemplate = null!;
    /// <summary>One place for each course.</summary>
    public RectNode[] CellContainer = [];
    public TrophyView TrophyViewL = null!, TrophyViewR = null!;
    /// <summary>
    /// TrophyPositionRoot and EventOverframe exclude each other: View activates one and deactivates
    /// the other.
    /// </summary>
    public Node TrophyPositionRoot = null!, EventOverframe = null!, ChangeModeObject = null!, NewAreaNotification = null!;
    public Text TextEventStartDate = null!, TextEventEndDate = null!, TextEventRemainTime = null!;
    public ApplicationText TextEventDuration = null!, AreaTypeName = null!;
}

/// <summary>The widgets of one course in that list.</summary>
public sealed class OutGameSingleCourseSelectCellView : Behaviour
{
    public ApplicationText TextStarModeCourse = null!, TextCourseName = null!, TextUnlockConditionFront = null!;
    public Text TextStarCount = null!, TextYourScore = null!, TextWorldRecord = null!, TextRanking = null!;
    public Text TextUnlockConditionTargetValue = null!, TextNextStageNumber = null!;
    public Button ButtonCell = null!, ButtonRanking = null!;
    public Image ImageBadgeTour = null!, ImageBadgeSuperPlay = null!, ImageCourseNumber = null!;
    public Animator AnimatorFocusEffect = null!, AnimatorCellState = null!, AnimatorCourseNumber = null!;
}
