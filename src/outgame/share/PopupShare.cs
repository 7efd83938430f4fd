using com.applicationtext;
using com.gui;
using com.hud.popup;
using Qon.Library.Platform;
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.share;

/// <summary>Shows the picture to be shared and lets the player choose a network and edit the message. Its opener does the posting.</summary>
public sealed class PopupShare : Content
{
    public const string PrefabName = "ui/popup/content/share/content_share";

    OutGamePopupShareView _view = null!;
    ServiceType _postServiceType;
    Texture? _texture;
    RenderTarget[] _frames = [];
    TextMessage? _shareMessage;
    bool _enabled, _canMove = true;

    /// <summary>Called when the popup has gone without a post; not earlier, since its opener may then release the picture.</summary>
    public Action? OnShareCancel { get; set; }
    public Action<ServiceType, string>? OnPostSNS { get; set; }

    /// <summary>Call it before the content has loaded.</summary>
    /// <param name="frames">The moving picture, which is shown while it is chosen.</param>
    public void Initialize(TextMessage? shareMessage, Texture? texture, bool canMove = true, RenderTarget[]? frames = null)
    {
        _frames = frames ?? [];
        _canMove = canMove;
        _shareMessage = shareMessage;
        _texture = texture;
    }

    /// <summary>Facebook allows no prepared message. False for an unknown service.</summary>
    public bool SelectSNSService(ServiceType serviceType)
    {
        _postServiceType = serviceType;
        var isTwitter = serviceType == ServiceType.Twitter;
        var isFacebook = serviceType == ServiceType.Facebook;
        var isConfigured = ServiceCreator.IsConfigured(serviceType);
        var message = _view.ShareMessageText;
        // Without a network only the kind of picture changes, and the player's own words stay.
        if (isConfigured || message.Content == "")
            message.Content = isConfigured && isFacebook ? "" : _shareMessage?.ToString() ?? message.Content;
        _view.TwitterPostButton.Active = isTwitter;
        _view.FacebookPostButton.Active = isFacebook;
        if (_view.IsTwitterServiceValid()) _view.TwitterService.SNSServiceForcusEnable(isTwitter);
        if (_view.IsFacebookServiceValid()) _view.FacebookService.SNSServiceForcusEnable(isFacebook);
        return isTwitter || isFacebook;
    }

    public void ExecutePostSNS()
    {
        if (_enabled && kernel.Popup.RequestPlayOut())
        {
            _enabled = false;
            OnShareCancel = null;
            OnPostSNS?.Invoke(_postServiceType, _view.ShareMessageText.Content);
        }
        else kernel.SceneManager.ResetButtonControl();
    }

    public override void NotifyCompletedPlayIn() => _enabled = true;
    public override void NotifyCompletedPlayOut() => OnShareCancel?.Invoke();

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        if (GetView<OutGamePopupShareView>() is not { } view || !view.IsValid()) return UiLog.Fail("OutGamePopupShareView is null");
        _view = view;
        view.ButtonSubmit.Clicked += ExecutePostSNS;
        view.ButtonConfig.Node.Active = PopupAccountDisconnect.IsUseful;
        view.ButtonConfig.Clicked += PopupAccountDisconnect.Open;
        if (view.IsFacebookServiceValid()) Offer(ServiceType.Facebook, view.FacebookService, view.FacebookPostButton);
        if (view.IsTwitterServiceValid()) Offer(ServiceType.Twitter, view.TwitterService, view.TwitterPostButton);
        // Without a network the two only stand for a moving and a still picture, and not everything moves.
        var isTwitterOffered = view.IsTwitterServiceValid() && (_canMove || ServiceCreator.IsConfigured(ServiceType.Twitter));
        view.TwitterService?.Node.Active = isTwitterOffered;
        SelectSNSService(isTwitterOffered ? ServiceType.Twitter : ServiceType.Facebook);
        ShowThumbnail(view.RawImageShareThumbnail);
        return true;
    }

    protected override void ProcessContent()
    {
        // Once the player has posted, the opener may release the frames.
        if (!_enabled || _frames.Length == 0) return;
        _view.RawImageShareThumbnail.Texture =
            _postServiceType == ServiceType.Twitter ? _frames[Time.Steps / gpu.GifEncoder.kStepsPerFrame % _frames.Length] : _texture;
    }

    protected override void TermContent()
    {
        OnPostSNS = null;
        OnShareCancel = null;
        _shareMessage = null;
        _texture = null;
        _frames = [];
    }

    void Offer(ServiceType service, OutGamePopupShareServceCellView cell, Node postLabel)
    {
        cell.SelectButton.Clicked += () =>
        {
            SelectSNSService(service);
            kernel.SceneManager.ResetButtonControl();
        };
        var isConfigured = ServiceCreator.IsConfigured(service);
        cell.Network.Active = isConfigured;
        cell.Picture.Active = !isConfigured;
        if (!isConfigured) postLabel.Get<ApplicationText>().SetTextId(TypeEtc.e_ShareSaveBtn);
    }

    void ShowThumbnail(TextureImage image)
    {
        if (_texture == null) return;
        var rect = (RectNode)image.Node;
        var size = new Vec2(_texture.Width, _texture.Height);
        rect.Size = size * MathF.Min(rect.Size.X / size.X, rect.Size.Y / size.Y);
        image.Texture = _texture;
        image.Colour = Colour.White;
    }
}
