/*
 * Joins a view, a store for server requests and a rendered character into the unlock popup. The
 * camera and the character info are set from outside, InitializeUI connects the buttons, and
 * NotifyCompletedLoadContent fills the view and loads the model. Buying and receiving share one
 * request flag and end in CompleteUnlock or OnFailed. Success informs the owner and closes the
 * popup, while a failure frees the buttons for another try.
 */
using apinetwork;
using apinetwork.enums;
using com.data;
using com.gui;
using scene;
using view.outgame.charaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.charaselect;

/// <summary>Shows a character that the player does not own, and lets them buy it, receive it or go to where it is won.</summary>
public sealed class PopupUnlock : hud.popup.Content
{
    const float kPlaneDistance = 1;

    readonly PopupUnlockView _view = new();
    readonly PopupUnlockStore _store = new();
    readonly Character _character = new();
    /// <summary>
    /// TermContent sets it to null, which CompleteUnlock takes as the sign that the popup has ended
    /// before the server's answer.
    /// </summary>
    CharaInfo? _info;
    Camera? _camera;
    Action? _onRequestUpdateHeaderInfo;
    Action<CharaInfo>? _onCompletedUnlockCharacter;
    Action<IDs, int>? _onRequestTransitionScene;
    /// <summary>
    /// Shared by purchase and receipt, so only one of them runs at a time. OnFailed clears it;
    /// after a success it stays set, which blocks further requests while the popup plays out.
    /// </summary>
    bool _isRequesting;

    public override bool IsWaitingForServer => _isRequesting;

    // Call these right after the popup was requested. Each is refused a second time.
    public bool InitializeRenderCamera(Camera? camera)
    {
        // A null camera returns false but leaves the field free, so a later call with a real one
        // is still accepted.
        if (_camera != null) return false;
        _camera = camera;
        return camera != null;
    }

    public bool InitializeCharacter(CharaInfo? info)
    {
        if (_info != null) return false;
        _info = info;
        return info != null;
    }

    public void OnRequestUpdateHeaderInfo(Action? callback) => _onRequestUpdateHeaderInfo = callback;
    public void OnRequestTransitionScene(Action<IDs, int>? callback) => _onRequestTransitionScene = callback;
    public void OnCompletedUnlockCharacter(Action<CharaInfo>? callback) => _onCompletedUnlockCharacter = callback;

    public override void NotifyCompletedLoadContent()
    {
        if (_camera == null || _info == null)
        {
            UiLog.Error("Required component not set");
            return;
        }
        _view.SetData(_info);
        // The id has to be set before the load, since Character.Reload does nothing when the id
        // equals the last one requested, and both begin at 0. The idle motion is only reserved
        // here and starts in Character.Process once the model is there.
        _character.SetCharacterId(_info.MCharacter.charaId);
        _character.SetActive(true);
        _character.LoadIfUnloaded();
        _character.ReserveAnimationPlay();
        _popup!.SetRenderModeAsCameraSpace(_camera, kPlaneDistance);
        _popup.Header!.SetTitle(TypeCharacterSelect.e_CharaUnlockTitle);
    }

    protected override string GetPrefabName() => "ui/popup/content/chara_select/content_character_unlock";

    protected override bool InitializeUI()
    {
        if (GetView<CharaSelectPopupUIComponent>() is not { } ui) return UiLog.Fail("CharaSelectPopupUIComponent not attached.");
        // Creates the render of the character, without which the later load would request nothing.
        _character.Initialize(ui.CharacterViewTemplate.TransformModelContainer);
        _view.Initialize(ui);
        _view.OnPressedButtonReceived(Receive);
        _view.OnPressedButtonConducting(GoTo);
        _view.OnPressedButtonUnlockWithCoins(BuyWithCoins);
        _view.OnPressedButtonUnlockWithGems(BuyWithGems);
        return true;
    }

    /// <summary>
    /// Loading, attaching the model and starting the motion all advance only through this call.
    /// </summary>
    protected override void ProcessContent() => _character.Process();

    protected override void TermContent()
    {
        _character.Shutdown();
        _info = null;
        _onRequestUpdateHeaderInfo = null;
        _onCompletedUnlockCharacter = null;
        _onRequestTransitionScene = null;
    }

    void BuyWithCoins()
    {
        var price = _info!.MCharacter.priceCoin;
        // An exact amount is enough: 500 coins buy at a price of 500, while 499 open the shortage
        // message and send no request.
        if (ActiveSession.User.GetCoin() >= price) Purchase(CharaPurchaseType.eCoin, price);
        else PopupMessage.Open(TypeError.e_Coin_Shortage_Title, TypeError.e_Coin_Shortage_Message);
    }

    void BuyWithGems()
    {
        var price = _info!.MCharacter.priceGem;
        ActiveSession.User.GetGem(out var gems, out _, out _);
        // Unlike the shortage of coins, this one passes the message a callback that notifies the
        // error handler, if there is a current one.
        if (gems >= price) Purchase(CharaPurchaseType.eGem, price);
        else PopupMessage.Open(TypeError.e_Gem_Shortage_Title, TypeError.e_Gem_Shortage_Message,
            () => error.Handler.Current?.NotifyGemShortageError(null));
    }

    void Purchase(CharaPurchaseType type, int price)
    {
        if (_isRequesting) return;
        _isRequesting = true;
        _store.RequestPurchaseCharacter(_info!.MCharacter.charaId, type, price, CompleteUnlock, OnFailed);
    }

    void Receive()
    {
        if (_isRequesting) return;
        _isRequesting = true;
        // A gift goes before a mission reward when both are present. With neither, OnFailed runs
        // at once, so that the flag just set does not block the popup.
        if (_info!.UserGift is { } gift) _store.RequestReceiveGift(gift.userGiftId, (GiftViewType)gift.giftViewType, CompleteUnlock, OnFailed);
        else if (_info.MissionRewardInfo is { } mission)
            _store.RequestReceiveMissionReward(mission.missionId, mission.missionType, CompleteUnlock, OnFailed);
        else OnFailed();
    }

    void OnFailed()
    {
        _isRequesting = false;
        kernel.SceneManager.ResetButtonControl();
    }

    void CompleteUnlock()
    {
        // A change of scene has closed the popup meanwhile.
        if (_info == null) return;
        // The owner's callbacks run before the popup is asked to close, because TermContent clears
        // both them and the info they are given.
        _onRequestUpdateHeaderInfo?.Invoke();
        _onCompletedUnlockCharacter?.Invoke(_info);
        kernel.Popup.RequestPlayOut(this);
        PopupMessage.Open(TypeCharacterSelect.e_CharaReleasedTitle, TypeCharacterSelect.e_CharaReleasedText);
    }

    /// <summary>
    /// Solo types select their area first and then change the scene. The tour and roulette types
    /// pass the id along with the scene, and other types do nothing.
    /// </summary>
    void GoTo(TransitionType type, int id)
    {
        if (PopupUnlockView.IsSolo(type))
        {
            var single = kernel.Global.statesystem!.single;
            // With no matching area the selection stays as it was, but the scene change below
            // still happens.
            if (single.GetAreaInfo().Find(area => area.mSoloArea.soloAreaId == id) is { } found)
            {
                single.SetSelectAreaInfo(found, skipSelect: false);
                single.ShowSelectedAreaOnMap();
            }
            _onRequestTransitionScene?.Invoke(IDs.kSingleAreaSelect, -1);
        }
        else if (type is TransitionType.eRouletteTop or TransitionType.eTourTop)
            _onRequestTransitionScene?.Invoke(type == TransitionType.eTourTop ? IDs.kTourTop : IDs.kRoulette, id);
    }
}
