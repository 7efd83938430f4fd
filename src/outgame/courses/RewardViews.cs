using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the popup that lists the rewards of an area.</summary>
public sealed class OutGameSingleCoursePopupRewardView : Behaviour
{
    public Text TextCurrentStarCount = null!, TextMaxStarCount = null!;
    /// <summary>The parent of the rows.</summary>
    public RectNode? RTFScrollRootContainer;
    /// <summary>The row that is copied.</summary>
    public RectNode? RTFScrollCellContainer;
    public Slider SliderProgressBar = null!;
}

/// <summary>The widgets of one reward of an area, in that popup and in the cut-in after a stage.</summary>
public sealed class OutGameSingleCoursePopupRewardCellView : Behaviour
{
    // One for each item slot.
    public Node[] TransformCellRoot = [];
    public Text[] TextRewardCount = [];
    public TextureImage[] RawImageRewardIcon = [];

    public Text TextProgressMax = null!, TextProgress = null!, TextAchievementCount = null!;
    public ApplicationText TextRewardType = null!;
    public RectNode RectTransformRewardContainer = null!, RectTransformProgressBar = null!, RectTransformAchievementCount = null!;
    public RectNode RectTransformStamp = null!;
    public Slider SliderProgressBar = null!;
    public Animator AnimatorCellRoot = null!;
}
