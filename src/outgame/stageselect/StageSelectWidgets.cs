/*
 * Holds references to the widgets that View and CellView drive, and contains no behaviour beyond
 * looking up the canvas. The fields have no usable defaults, so they must be assigned before the
 * views are initialized.
 */
using com.applicationtext;
using Zarvo.Engine;

/// <summary>The widgets of the stage list.</summary>
public class OutGameSingleStageSelectView : Behaviour
{
    public Animator AnimatorScene = null!, AnimatorBadgeTour = null!, AnimatorWorldRecordStage = null!;
    /// <summary>
    /// AnimatorStarCourseMode is played directly by state name, while the other animators of this
    /// class go through animation players.
    /// </summary>
    public Animator AnimatorStarCourseMode = null!, AnimatorItemSelectOnOff = null!;
    public ApplicationText TextSceneTitle = null!, TextCourse = null!;
    public Text TextButtonRanking = null!, TextYourScore = null!, TextWorldRecordCourseScore = null!;
    public Text TextWorldRecordStageNumber = null!, TextWorldRecordStageScore = null!;
    public Text TextTargetRecordStageNumber = null!, TextTargetRecordStageScore = null!;
    public Image ImageCourseNumber = null!, ImageBadgeSuperPlay = null!, ImageExtraAreaIcon = null!;
    public Button ButtonScoreboard = null!, ButtonSuperPlayList = null!, ButtonRanking = null!, ButtonTour = null!, ButtonItemSelectOnOff = null!;
    public WidgetGroup CanvasGroupRoot = null!;
    /// <summary>The pictures of the course numbers, from 1 on.</summary>
    public Sprite[] SpriteCourseNumbers = [];
    /// <summary>
    /// The order matters: View pairs element 0 with the stage numbered 1, element 1 with number 2,
    /// and so on.
    /// </summary>
    public OutGameSingleStageSelectCellView[] CellViews = [];

    public Canvas Canvas => Get<Canvas>();
}

/// <summary>The widgets of one stage in the stage list.</summary>
public class OutGameSingleStageSelectCellView : Behaviour
{
    public Animator AnimatorStarLeft = null!, AnimatorStarRight = null!, AnimatorLock = null!;
    public Text TextStageNumber = null!, TextScore = null!, TextStarCount = null!;
    public Button ButtonRoot = null!;
    public Image ImageFocusEffect = null!;
    /// <summary>
    /// SetStageInfo activates one of these two and deactivates the other.
    /// </summary>
    public Node NextMarker = null!, ShotCountGroup = null!;
}
