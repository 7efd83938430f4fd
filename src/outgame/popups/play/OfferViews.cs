using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the daily bonus.</summary>
public sealed class PopupDailyBonusView : Behaviour
{
    public Button PlayAdVideoBtn = null!, RewardListBtn = null!;
    public Text CountDownTxt = null!;
    public Node CountDownObj = null!;
}

/// <summary>The button that starts a model play.</summary>
public sealed class PopupModelPlayView : Behaviour
{
    public Button PlayBtn = null!;
}

/// <summary>The widgets of the invitation to the roulette.</summary>
public sealed class PopupRouletteRecommendView : Behaviour
{
    public Button RouletteTransitionBtn = null!;
    public Text CoinTxt = null!;
}

/// <summary>The widgets of a popup that previews a stage.</summary>
public sealed class PopupCommonStagePreviewView : Behaviour
{
    public Text TitleTxt = null!, AreaTxt = null!, CourseTxt = null!, StageTxt = null!, PreviewCenterTxt = null!, Txt = null!;
    public Button BtnRoot = null!, CloseBtn = null!;
    public Animator PopupCommonStagePreview = null!;
    public Image IconImage = null!;
}
