using apinetwork;
using apinetwork.enums;
using com.advertisement;
using com.data;
using com.gui;
using com.hud.popup;
using com.popup.gem;
using kx.frontend.gui;
using view;
using static kx.gameplay.language.MessageDefine;
using ScreenOrientation = Zarvo.Engine.ScreenOrientation;

namespace com.outgame.single.stageselect;

/// <summary>The popup that refills all lives for gems, or some for watching a video.</summary>
public class PopupLifeRecover : Content
{
    public const string PrefabName = "ui/popup/content/common/content_recover";

    readonly Movie _adsRewardMovie = new();
    bool _isRequesting;

    /// <summary>Called after each recovery for gems. After a video the popup closes by itself.</summary>
    public Action? OnSuccessfulLifeRecovery { get; set; }

    public override bool IsWaitingForServer => _isRequesting;

    /// <summary>Whether a life is still missing. It may come back while the popup is open.</summary>
    static bool IsNeeded => !ActiveSession.System.single.CanPlayStart();
    static int Price => ActiveSession.Config.GetAmountOfGemForFullLifeRecovery();

    public void OnPressedButtonWatchCM() =>
        kernel.Popup.RequestPlayInDialog(TypeSingle.e_LifeRecoverTitle, TypeSingle.e_LifeRecoverVideoText,
            default, () => _adsRewardMovie.PlayAdMovie(), null);

    public void OnPressedButtonGem()
    {
        ActiveSession.User.GetGem(out var gems, out _, out _);
        if (gems >= Price) DoLifeFullRecovery();
        else kernel.Popup.RequestPlayInDialog(TypeCommon.e_CommonGemShortageTitle, TypeCommon.e_CommonGemShortageText, default, Gem.Open, null);
    }

    public void DoLifeFullRecovery()
    {
        if (_isRequesting || !IsNeeded) return;
        _isRequesting = true;
        ActiveSession.User.FullrecoverLife(isDone =>
        {
            _isRequesting = false;
            if (isDone) OnSuccessfulLifeRecovery?.Invoke();
            else
            {
                UiLog.Error("ライフ全回復失敗.");
                kernel.SceneManager.ResetButtonControl();
            }
        });
    }

    protected override string GetPrefabName() => PrefabName;

    protected override bool BeforeLoadContent()
    {
        _adsRewardMovie.InitializeAdsMovie();
        _adsRewardMovie.AddLimits(
            new LimitRewardData(new NumberLimitRewardStore(NumberLimitRewardType.eVideoAdsLifeRecovery), LimitType.NumberLimit));
        _adsRewardMovie.OnReceivedSuccess = _ =>
        {
            ActiveSession.User.RequestLifeUpdate();
            kernel.Popup.RequestPlayOut(this);
        };
        return true;
    }

    protected override bool InitializeUI()
    {
        if (GetView<OutGameSingleCommonPopupLifeRecoverView>() is not { } ui) return UiLog.Fail("OutGameSingleCommonPopupLifeRecoverView is null");
        ui.TextRecoverGem.Content = $"{Price}";
        GuiUtility.AddButtonClickEvent(ui.ButtonWatchCM, OnPressedButtonWatchCM);
        GuiUtility.AddButtonClickEvent(ui.ButtonGem, OnPressedButtonGem);
        return true;
    }

    // During a purchase it stays, so that the player sees what they pay for.
    protected override void ProcessContent()
    {
        if (!_isRequesting && !IsNeeded) kernel.Popup.RequestPlayOut(this);
    }

    /// <summary>Too tall for a screen that is held sideways, so the frame keeps its upright measures and shrinks.</summary>
    protected override bool SetOrientationForFrame(ScreenOrientation orientation) =>
        _popup?.Frame?.SetOrientation(ScreenOrientation.Portrait) ?? false;

    protected override void TermContent()
    {
        _adsRewardMovie.Term();
        OnSuccessfulLifeRecovery = null;
    }
}
