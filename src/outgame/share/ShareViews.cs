using com.gui;
using Zarvo.Engine;
using static kx.frontend.Utility;

namespace view;

/// <summary>The widgets of the share popup. One of the two services may be missing.</summary>
public class OutGamePopupShareView : Behaviour
{
    public TextureImage RawImageShareThumbnail { get; set; } = null!;
    public OutGamePopupShareServceCellView? FacebookService { get; set; }
    public OutGamePopupShareServceCellView? TwitterService { get; set; }
    public Button ButtonSubmit { get; set; } = null!;
    public Button ButtonConfig { get; set; } = null!;
    /// <summary>Lies in front of the message and gives it the keyboard.</summary>
    public Button GuardButton { get; set; } = null!;
    public TextField ShareMessageText { get; set; } = null!;
    // The labels of the submit button.
    public Node FacebookPostButton { get; set; } = null!;
    public Node TwitterPostButton { get; set; } = null!;

    public bool IsValid() =>
        !IsNotNull(ButtonConfig, ButtonSubmit, GuardButton, ShareMessageText, RawImageShareThumbnail, FacebookPostButton, TwitterPostButton)
            ? UiLog.Fail("OutGamePopupShareView is failed")
            : FacebookService != null || TwitterService != null || UiLog.Fail("sns service is failed");

    [MemberNotNullWhen(true, nameof(FacebookService))]
    public bool IsFacebookServiceValid() => FacebookService?.IsValid() == true;

    [MemberNotNullWhen(true, nameof(TwitterService))]
    public bool IsTwitterServiceValid() => TwitterService?.IsValid() == true;

    protected override void OnStarted() => GuardButton?.Clicked += () => ShareMessageText.Focus();
}

/// <summary>One network to choose in the share popup.</summary>
public class OutGamePopupShareServceCellView : Behaviour
{
    public Button SelectButton { get; set; } = null!;
    public Image ForcusImage { get; set; } = null!;
    public Animator SelectedAnimator { get; set; } = null!;
    /// <summary>What the button shows when it stands for a network, and when it only chooses the kind of picture.</summary>
    public Node Network { get; set; } = null!;
    public Node Picture { get; set; } = null!;

    public bool IsValid() => IsNotNull(SelectButton, ForcusImage, SelectedAnimator, Network, Picture);

    public bool SNSServiceForcusEnable(bool enable)
    {
        ForcusImage.Enabled = enable;
        SelectedAnimator.Trigger(enable ? "ui_in" : "ui_out");
        return true;
    }
}
