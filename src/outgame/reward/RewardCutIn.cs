using com.applicationtext;
using com.gui;
using com.outgame.result;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static apinetwork.APIGiftListGet;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.reward.cutin;

/// <summary>Presents the first gift of a reward with its name, count and model, until the player confirms.</summary>
public class Result : ResultCutIn
{
    public const string PrefabName = "ui/popup/common/popup_result_reward";
    public const string ResultJingleRare = "sound/jingle/jingle_roulette_reward_get_gold";
    public const string ResultJingleNormal = "sound/jingle/jingle_roulette_reward_get_silver";

    ApplicationText.TextMessage? _rewardTextMessage;
    int _rewardCount;
    BaseReward? _reward;
    Node? _rewardContainer;

    /// <summary>Runs when it has loaded: the place to call <see cref="CutInBase.In"/>.</summary>
    public Action? OnPlayAfterLoad { get; set; }
    /// <summary>Runs in its place when the reward cannot be shown; the owner goes on without it.</summary>
    public Action? OnFailed { get; set; }
    public Action? OnPressShareButton { get; set; }
    /// <summary>Whether the gift waits in the gift box. Otherwise the player has it already.</summary>
    public bool IsInGiftBox { get; set; }

    protected override bool HasFailedPart => _reward?.HasFailed ?? true;

    /// <summary>Call it before the first update. False for a reward without a gift that has a model.</summary>
    public bool InitializeReward(int commonRewardId)
    {
        if (data.Reward.GetRewards(commonRewardId) is not [var gift, ..])
            return UiLog.Fail("failed rewards is null or count <= 0. : " + commonRewardId);
        var type = (GiftType)gift.giftType;
        _rewardContainer = World.Add(new Node($"{commonRewardId}"));
        _reward = BaseReward.Create(type, gift.giftId, _rewardContainer);
        if (_reward == null) return UiLog.Fail("Failed APIGiftListGet.GiftType : " + gift.giftType);
        _rewardTextMessage = data.reward.Utility.GetRewardTextMessage(type, gift.giftId);
        _rewardCount = gift.count;
        return true;
    }

    public void PressShareButton() => (OnPressShareButton ?? ResetButtonControl)();

    protected override string GetPrefabName() => PrefabName;

    // A popup above it, such as the share popup, gets the back key first.
    protected override int GetBackKeyPriorityForCutIn() => (int)rna.BackKey.Priority.Popup;

    protected override void ReportSkipped()
    {
        OnFailed?.Invoke();
        base.ReportSkipped();
    }

    protected override bool CanvasWaitLoading()
    {
        _reward?.UpdateCOM();
        return _reward is { condition: Conditions.Process, HasFailed: false };
    }

    protected override bool CutInBaseAfterLoad()
    {
        if (!canvas_base_instance_!.TryGet<OutGameRewardCutInResultView>(out var ui)) return false;
        var isCharacter = _reward is CharaReward;
        ui.TitleTxt.SetText(_rewardTextMessage);
        ui.ShareTxt.SetTextId(TypeCommon.e_CommonShowFriends);
        ui.Count.Content = $"{new ApplicationText.TextMessage(TypeCommon.e_CommonMultiplication)}{_rewardCount}";
        ui.ShareBtn.Node.Active = isCharacter;
        ui.Count.Node.Parent!.Active = !isCharacter;
        ui.GiftBoxNotice.Active = IsInGiftBox;
        ui.LineGoldParticleObj?.Active = isCharacter;
        GuiUtility.AddButtonClickEvent(ui.ShareBtn, PressShareButton);
        GuiUtility.AddButtonClickEvent(ui.OKBtn, Out);
        _rewardContainer!.SetParent(ui.ParentTF, keepWorld: false);
        // A model's motion starts only in a tree that is switched on.
        SetActive(true);
        _reward!.Show();
        kernel.Global.soundmanager?.Jingle.Play(isCharacter ? ResultJingleRare : ResultJingleNormal);
        OnPlayAfterLoad?.Invoke();
        return true;
    }

    protected override void CanvasProcess() => _reward?.Update();

    protected override void CanvasTerm()
    {
        _reward?.Shutdown();
        _rewardContainer?.Destroy();
        _reward = null;
        _rewardContainer = null;
        OnPlayAfterLoad = null;
        OnPressShareButton = null;
    }
}
