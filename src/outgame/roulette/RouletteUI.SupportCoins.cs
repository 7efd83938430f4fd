/*
 * Offers coins for a watched video when the player is short of them. OpenCoinShortagePopup shows
 * the choices, and PlayAdMovie asks for the support status and either starts the video or explains
 * why there is none. A completed video leads to ReceiveSupportCoins, which claims the coins
 * through a delegate and then gives the buttons back. InitializeAdsRewardMovie has to run first,
 * since it connects the video to these steps.
 */
using apinetwork;
using com.advertisement;
using com.gui;
using com.hud.popup;
using com.popup;
using static apinetwork.enums.UserRouletteSupportCoinRewardStatus;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.roulette;

/// <summary>Allows a video while the server offers support coins for the shown roulette.</summary>
public class LimitReward : advertisement.LimitReward
{
    public Func<bool>? OnCanReciveRewardSupport { get; set; }

    public override bool IsAvailable() => OnCanReciveRewardSupport?.Invoke() ?? false;
}

// For a player who cannot pay: a video that earns coins, or the way to the stages.
public partial class UI
{
    /// <summary>
    /// The movie cell index is the place of the video among the choices given to SetupCell;
    /// reordering them means changing it, or OnLoaded hides the wrong cell.
    /// </summary>
    const int kMovieCellIndex = 0, kDefaultViewCount = 1;

    readonly Movie _adsRewardMovie = new();

    public bool InitializeAdsRewardMovie()
    {
        // Both delegates are called later without a null check, so they must be set before this
        // runs.
        if (OnCanReciveRewardSupport == null || OnGetUserRouletteSupportCoinRewardStatus == null) return UiLog.Fail("reward delegate is null.");
        _adsRewardMovie.InitializeAdsMovie();
        // The roulette's id is read at each check and not captured here, so the limit follows the
        // roulette that is shown at that moment.
        var limit = new LimitReward { OnCanReciveRewardSupport = () => OnCanReciveRewardSupport(GetCurrentRouletteId()) };
        _adsRewardMovie.AddLimits(new LimitRewardData(limit, LimitType.Roulette));
        _adsRewardMovie.OnCompleteWatchMovie = ReceiveSupportCoins;
        _adsRewardMovie.OnNotAvailable = OnePlayPopupMessage;
        _adsRewardMovie.OnReceivedFail = ResetButtonControl;
        return true;
    }

    static void OpenPopupMessage(TypeRoulette text, params object[] replaceStrings) =>
        PopupMessage.Open(TypeCommon.e_CommonMessage, new(text, replaceStrings));

    static void LimitPlayPopupMessage() => OpenPopupMessage(
        TypeRoulette.e_OneDayLimitText, PopupTimes.Format(ActiveSession.User.TodaysEndDateTime + 1, PopupTimes.kTimeFormat));

    void OpenCoinShortagePopup(int rouletteId)
    {
        Popup? popup = null;
        if (!kernel.Popup.RequestPlayIn<PopupSelected>(FrameType.Cute, HeaderType.Cute, OnLoaded, null, ArmSpinButton, out popup)) return;
        ((PopupSelected)popup.Content!).SetupCell(
        [
            Choice(TypeRoulette.e_CoinShortageErrorDialogBtn1, "texture/icon_movie", PlayAdMovie),
            Choice(TypeRoulette.e_CoinShortageErrorDialogBtn2, null, () => kernel.SceneManager.RequestReplaceScene(scene.IDs.kSingleAreaSelect)),
        ]);

        void OnLoaded()
        {
            popup!.Header!.SetTitle(TypeRoulette.e_CoinShortageErrorDialogTitle);
            // The way on is among the choices, so closing is not the green button.
            popup.Frame!.SetEnablePositiveButton(false);
            popup.Frame.SetEnableNegativeButton(true);
            popup.Frame.SetNegativeButtonText(TypeCommon.e_Common_Screen_Close);
            // The video stays among the choices even when today's coins are received or the limit
            // is reached; PlayAdMovie then answers the tap with a message. It is hidden just for a
            // roulette without support coins.
            var hasVideo = OnGetUserRouletteSupportCoinRewardStatus(rouletteId) != eReceivingImpossibilityUnsupported;
            ((PopupSelected)popup.Content!).SetActiveCell(kMovieCellIndex, hasVideo);
        }

        static PopupSelectedCell Choice(TypeRoulette text, string? icon, Action action) => new()
        {
            CellTextMessage = text,
            IconSpritePath = icon,
            OnTap = () =>
            {
                // The popup is asked to leave before the action runs, because the action may open
                // another popup or replace the scene.
                kernel.Popup.RequestPlayOut();
                action();
            },
        };
    }

    void PlayAdMovie()
    {
        switch (OnGetUserRouletteSupportCoinRewardStatus(GetCurrentRouletteId()))
        {
            case eReceivingPossibility: _adsRewardMovie.PlayAdMovie(); break;
            case eReceivingImpossibilityReceived: OnePlayPopupMessage(); break;
            case eReceivingImpossibilityReceiveLimit: LimitPlayPopupMessage(); break;
            // The popup hides the video for this status, so the case is reached when the status
            // has changed since. No video or message follows, so the buttons must be given back
            // here.
            case eReceivingImpossibilityUnsupported:
                UiLog.Error("報酬設定が無効です。");
                ResetButtonControl();
                break;
        }
    }

    void OnePlayPopupMessage()
    {
        // With 2 receipts left the text gets 1 and 2; with 0 left the daily limit message appears
        // instead. The video also calls this method when it is not available.
        if (OnGetUserSupportCoinReceivedCount(GetCurrentRouletteId()) is >= 1 and var left)
            OpenPopupMessage(TypeRoulette.e_OnePlayText, kDefaultViewCount, left);
        else LimitPlayPopupMessage();
    }

    void ReceiveSupportCoins(Action endViewing)
    {
        if (OnGetUserRouletteInfo(GetCurrentRouletteId()) is { } info)
            OnRouletteShopSupportCoinRewardReceive(info.rouletteId, info.supportCoinReward, _ => End(), _ => End());
        else
        {
            UiLog.Error("UserRouletteInfo is null.");
            End();
        }

        // Runs after a success, a failure and a missing record alike, since the viewing has to be
        // ended and the buttons released in each case. After a success the header then shows the
        // coins just received.
        void End()
        {
            endViewing();
            _header.UpdateHeaderInfo();
            ResetButtonControl();
        }
    }
}
