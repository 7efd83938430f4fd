using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the popup that lists the rewards of a tour.</summary>
public sealed class OutGameTourPopupRewardView : Behaviour
{
    public Text TextRankNum = null!;
    /// <summary>Scrolls to the player's row.</summary>
    public Button BtnChange = null!;
    /// <summary>The parent of the rows.</summary>
    public RectNode RTFScrollRootContainer = null!;
    /// <summary>The row that is copied.</summary>
    public RectNode RTFScrollCellContainer = null!;
}

/// <summary>The widgets of one row of that popup.</summary>
public sealed class OutGameTourPopupRewardCellView : Behaviour
{
    public Text TextStartRankingNum = null!, TextEndRankingNum = null!;
    public Animator AnimatorCellRoot = null!, AnimatorCellFocusEf = null!;

    // One for each gift slot.
    public RectNode[] RTFRewardIconBGs = [];
    public TextureImage[] ImageRewardIcons = [];
    public Text[] TextRewardNums = [];
}
