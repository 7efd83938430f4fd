/*
 * Holds the widget references of a scoreboard and of its rows, without any logic. The fields are
 * null until they are filled from outside, which null! hides from the compiler, so they can be
 * used only after that.
 */
using com.applicationtext;
using view.common;
using Zarvo.Engine;

/// <summary>The widgets of a scoreboard.</summary>
public class OutGamePopupScoreboardView : Behaviour
{
    public Text TextUserName = null!, TextSubtitle = null!, TextTotalShotCount = null!, TextTotalTechnicalPoint = null!, TextTechnicalPoint = null!;
    /// <summary>Stands in place of the rows when there are none.</summary>
    public ApplicationText ScoreNoshingTxt = null!;
    public TextureImage RawImageUserIcon = null!;
    public NationalFlagView CountryIcon = null!;
    public Button ButtonUserProfile = null!;
    /// <summary>
    /// The tour's board uses these for one day and the best day; the board of a single course hides
    /// them.
    /// </summary>
    public Toggle ToggleTabLeft = null!, ToggleTabRight = null!;
    public RectNode RectTransformRootTotalScore = null!, RectTransformCellContainer = null!, RectTransformCell = null!;
    public Node NoDataRoot = null!, SubtitleRoot = null!, TabRoot = null!;
    public WidgetGroup CanvasGroupRoot = null!;
    public ScrollView ScrollRect = null!;
}

/// <summary>The widgets of one row of a scoreboard.</summary>
public class OutGamePopupScoreboardCellView : Behaviour
{
    /// <summary>
    /// The stage label and the suffixes are set once per row object, the numbers with each stage.
    /// </summary>
    public Text TextStage = null!, TextStageNumber = null!, TextShotCount = null!, TextShotCountSuffix = null!;
    public Text TextTechnicalPoint = null!, TextTechnicalPointSuffix = null!;
    public Button ButtonReplay = null!;
    public TextureImage RawImageUserIcon = null!;
}
