/*
 * Fills the unlock popup for one character and passes its button presses on to callbacks.
 * Initialize hooks up the buttons and must run before SetData, which decides from the character's
 * data which parts are seen and fills the two price cells and, through ShowCondition, the text on
 * how the character is earned. SetData also keeps the targets of the coin and conducting buttons
 * in fields. The click handlers read these only when pressed, so a press follows the latest data.
 */
using apinetwork.enums;
using com.data;
using database.table;
using view.outgame.charaselect;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using UnlockCell = view.outgame.charaselect.CharaSelectPopupUIComponent.UnlockCell;

namespace com.outgame.charaselect;

/// <summary>Shows the ways to get a character. One that only has to be received hides all others.</summary>
public sealed class PopupUnlockView : Component
{
    CharaSelectPopupUIComponent _ui = null!;
    Action? _onPressedButtonReceived, _onPressedButtonUnlockWithGems, _onPressedButtonUnlockWithCoins;
    Action<TransitionType, int>? _onPressedButtonConducting;
    TransitionType _conductionTransitionType = TransitionType.eNonTransition;
    /// <summary>
    /// Written by ShowCondition together with the type. Both keep the previous character's values
    /// when it is skipped or finds no way, but ConductingRoot is inactive then.
    /// </summary>
    int _conductionTransitionId;
    /// <summary>The roulette to which the coin button leads, if it leads to one.</summary>
    int? _rouletteTransitionId;

    /// <summary>Whether the type leads to one of the screens of single play.</summary>
    public static bool IsSolo(TransitionType type) =>
        type is TransitionType.eSoloAreaSelect or TransitionType.eSoloCourseSelect or TransitionType.eSoloStageSelect;

    /// <summary>
    /// Each call adds handlers, so a second one on the same popup would make one press fire twice.
    /// Callbacks are looked up at the press and may be set before or after this.
    /// </summary>
    public void Initialize(CharaSelectPopupUIComponent ui)
    {
        _ui = ui;
        ui.ButtonReceived.Clicked += () => _onPressedButtonReceived?.Invoke();
        ui.ButtonConducting.Clicked += () => _onPressedButtonConducting?.Invoke(_conductionTransitionType, _conductionTransitionId);
        ui.UnlockWithGems.ButtonUnlock.Clicked += () => _onPressedButtonUnlockWithGems?.Invoke();
        ui.UnlockWithCoins.ButtonUnlock.Clicked += () =>
        {
            // A roulette takes over the coin button: the press goes to the conducting callback
            // with the roulette's id, and the purchase callback is not called.
            if (_rouletteTransitionId is { } roulette) _onPressedButtonConducting?.Invoke(TransitionType.eRouletteTop, roulette);
            else _onPressedButtonUnlockWithCoins?.Invoke();
        };
    }

    public void OnPressedButtonReceived(Action? callback) => _onPressedButtonReceived = callback;
    public void OnPressedButtonConducting(Action<TransitionType, int>? callback) => _onPressedButtonConducting = callback;
    public void OnPressedButtonUnlockWithGems(Action? callback) => _onPressedButtonUnlockWithGems = callback;
    public void OnPressedButtonUnlockWithCoins(Action? callback) => _onPressedButtonUnlockWithCoins = callback;

    public void SetData(CharaInfo info)
    {
        var character = info.MCharacter;
        var isForSale = info.AvailableForPurchase;
        // A gift or an achieved mission has only to be collected. Without mission info the status
        // is null, which does not equal eAchieved.
        var isWaiting = info.UserGift != null || info.MissionRewardInfo?.userMissionStatus == (int)UserMissionStatus.eAchieved;
        _rouletteTransitionId = info.RouletteRewardInfo?.rouletteId;
        _ui.TextCharacterName.SetTextId(e_Chara, character.nameTextId);
        _ui.WideFooterObject.Active = isWaiting;
        _ui.UnlockMeansRoot.Active = !isWaiting && (isForSale || _rouletteTransitionId != null);
        // ShowCondition fills texts as well as answering, and the order of the test means it does
        // not run while something waits to be received.
        _ui.ConductingRoot.Active = !isWaiting && ShowCondition(info);

        // A roulette wins over a coin price: the cell is then shown even when the character is not
        // for sale, with no price and another caption.
        if (_rouletteTransitionId != null) ShowCell(_ui.UnlockWithCoins, true, null, TypeCharacterSelect.e_CharaToRouletteBtn);
        else ShowCell(_ui.UnlockWithCoins, isForSale && character.priceCoin != 0, character.priceCoin, TypeCharacterSelect.e_CharaUnlockForCoinsBtn);
        // A gem price of 0 hides the cell unless freePriceFlag is set; then it is shown with the
        // price 0.
        ShowCell(_ui.UnlockWithGems, isForSale && (character.priceGem != 0 || character.freePriceFlag), character.priceGem,
            TypeCharacterSelect.e_CharaUnlockForGemsBtn);
    }

    static void ShowCell(UnlockCell cell, bool isShown, int? price, TypeCharacterSelect caption)
    {
        cell.Node.Active = isShown;
        cell.PriceObjectRoot.Active = price != null;
        cell.TextPriceToUnlock.Content = $"{price}";
        cell.TextButtonDescription.SetTextId(caption);
    }

    /// <summary>False when the character is no reward of single play, a ranking or a mission.</summary>
    bool ShowCondition(CharaInfo info)
    {
        if (info.TrasitionInfo is not { } way) return false;
        var type = (TransitionType)way.transitionType;
        _conductionTransitionType = type;
        _conductionTransitionId = way.transitionId;
        _ui.ButtonConducting.Node.Active = type != TransitionType.eNonTransition;
        // Turned off for each way shown until ShowMission turns it on, or the bar of an earlier
        // mission would stay.
        _ui.MissionProgressBar.Node.Active = false;
        if (type == TransitionType.eTourTop || IsSolo(type))
            _ui.TextConductingTitle.SetTextId(IsSolo(type) ? TypeCharacterSelect.e_CharaToIslandsBtn : TypeCharacterSelect.e_CharaToTourBtn);

        switch ((CharaRewardType)way.charaRewardType)
        {
            // A solo reward without its details fails this guard and falls to the default, which
            // hides the section.
            case CharaRewardType.eSoloReward when info.SoloRewardInfo is { } solo:
                if (MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(solo.soloAreaId)) is { } area)
                    _ui.TextUnlockCondition.SetTextId(e_Single, area.nameTextId);
                var course = MSoloCourseData.GetMSoloCourseData().GetDNAInfo(new(solo.soloCourseId));
                // Only the rewards of courses name one, and a hidden island is not listed.
                var reward = course == null ? null : kernel.Global.statesystem!.single.GetRewardList(solo.soloAreaId)?.Find(row =>
                    row.isCourseReward && row.commonRewardId == course.courseCompleteRewardId && row.orderNo == course.orderNo);
                basic.Utility.SetSoloRewardTypeText(_ui.TextUnlockConditionVal, (SoloRewardType)solo.soloRewardType, reward?.courseName);
                return true;
            case CharaRewardType.eRankingReward:
                var place = IsSolo(type) ? new TextMessage(TypeHome.e_Home_Main_SingleTitle)
                    : type == TransitionType.eTourTop ? TypeHome.e_Home_Main_TourTitle : null;
                _ui.TextUnlockConditionVal.SetTextId(TypeCharacterSelect.e_CharaUnlockByRanking, $"{place}");
                return true;
            case CharaRewardType.eMissionReward when info.MissionRewardInfo is { } mission:
                ShowMission(mission);
                return true;
            default:
                return false;
        }
    }

    void ShowMission(apinetwork.CharaMissionRewardInfo mission)
    {
        var target = mission.targetValue;
        _ui.TextUnlockConditionVal.SetTextId(e_Mission, mission.missionTitleTextId, target > 0 ? [target] : []);
        // Without a positive target there is no progress to measure. Leaving here also keeps Clamp
        // from a maximum below 0, which throws, and the division from zero.
        if (target <= 0) return;
        // Progress beyond the target counts as the target: 12 of 10 shows 10 and a full bar, while
        // 7 of 20 fills it to 0.35.
        var current = Math.Clamp(mission.userCurrentValue, 0, target);
        _ui.MissionProgressBar.Node.Active = true;
        _ui.MissionProgressBar.Value = (float)current / target;
        _ui.TextConditionCurrentCount.Content = $"{current}";
        _ui.TextConditionTargetCount.Content = $"{target}";
    }
}
