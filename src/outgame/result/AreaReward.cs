/*
 * Presents earned rewards in a cut-in with four cells, each with its gifts, a full progress bar
 * and a stamp. The setters collect the rewards first; BeforeLoad then adds a stamp component for
 * each one shown and requests the gift pictures, and CanvasWaitLoading holds until both are ready.
 * CutInBaseAfterLoad fills the cells and listens to the animation sequence, whose named events
 * play the stamps. Cells, rewards and stamps belong together by index, so the reward list must not
 * change after loading has begun.
 */
using apinetwork;
using apinetwork.enums;
using com.data;
using com.gui;
using com.outgame.popup.mission;
using com.outgame.result;
using dna.database;
using kx.frontend.asm;
using view;
using Zarvo.Engine;

namespace com.outgame.single.stageselect.cutin;

/// <summary>Shows up to four area and course rewards that a play has earned, and stamps them one after the other.</summary>
public class AreaReward : ResultCutIn
{
    public const string PrefabName = "ui/popup/result/cutin_reward/cutin_reward";
    public const int MaxRewardCount = 4;

    /// <param name="SoloCourseId">0 for a reward of the whole area.</param>
    public record SoloReward(int SoloAreaId, int SoloCourseId, SoloRewardType SoloRewardType, int RewardId, int ConditionParam);

    /// <summary>
    /// Rewards stay in the order in which the setters add them; those after the fourth are neither
    /// loaded nor shown.
    /// </summary>
    readonly List<SoloReward> _rewardInfos = [];
    /// <summary>
    /// An entry is null while its picture loads and after a failure. The key alone keeps a gift
    /// that occurs in several rewards from being requested twice.
    /// </summary>
    readonly Dictionary<(int GiftType, int GiftId), Texture?> _loadThumbnailDic = [];
    readonly kx.gameplay.com.Set<int> _comSet = new();
    List<int> _charactersBefore = [];
    GiftThumbnailStore? _giftThumbnailStore;
    /// <summary>
    /// Requests without an answer yet; loading cannot finish before this is 0.
    /// </summary>
    int _waitingThumbnails;

    protected override bool HasFailedPart => _comSet.IsFailed(out _);

    // Cells and their stamps count from 1.
    public static string CellName(int number) => $"content_root_{number:00}";
    /// <summary>
    /// The reward at index 0 has number 1, so it uses the cell content_root_01 and the event
    /// stamp_01_play.
    /// </summary>
    public static string PlayEventName(int number) => $"stamp_{number:00}_play";

    // Call these before it loads. Without a store the rewards have no pictures.
    public void SetGiftThumbnailStore(GiftThumbnailStore? giftThumbnailStore) => _giftThumbnailStore = giftThumbnailStore;

    /// <summary>For these characters the player got something else.</summary>
    public void SetCharactersBefore(List<int> charactersBefore) => _charactersBefore = charactersBefore;

    public void SetAreaRewardInfos(List<SoloAreaRewardInfo> rewardInfos) => _rewardInfos.AddRange(
        rewardInfos.Select(row => new SoloReward(row.soloAreaId, 0, (SoloRewardType)row.soloRewardType, row.commonRewardId, row.conditionParam)));

    /// <summary>
    /// The condition is set to 0 here, and FindInList compares it only for eStarAcquisition.
    /// </summary>
    public void SetCourseRewardInfos(List<SoloCourseRewardInfo> rewardInfos) => _rewardInfos.AddRange(
        rewardInfos.Select(row => new SoloReward(row.soloAreaId, row.soloCourseId, (SoloRewardType)row.soloRewardType, row.commonRewardId, 0)));

    protected override string GetPrefabName() => PrefabName;

    protected override bool BeforeLoad()
    {
        _comSet.Init(MaxRewardCount);
        foreach (var (index, reward) in _rewardInfos.Take(MaxRewardCount).Index())
        {
            _comSet.Add<AreaRewardStamp>(index, true);
            foreach (var gift in GetPaidGifts(reward)) RequestThumbnail(gift.giftType, gift.giftId);
        }
        return true;
    }

    protected override bool CanvasWaitLoading()
    {
        _comSet.Process();
        return _waitingThumbnails == 0 && _comSet.IsAllComponentsInitialized();
    }

    protected override bool CutInBaseAfterLoad()
    {
        _asm?.PlayEventEvent += OnPlayEvent;
        // The loop runs over the cells rather than the rewards, so that spare cells get hidden. A
        // missing cell is only logged, but a stamp that cannot be placed in its cell ends the
        // method with false.
        for (var i = 0; i < MaxRewardCount; i++)
        {
            if (!canvas_base_instance_!.TryFindAny<OutGameSingleCoursePopupRewardCellView>(CellName(i + 1), out var cell))
                UiLog.Error("cell_root is null.");
            else if (i >= _rewardInfos.Count) cell.Node.Active = false;
            else if (_comSet.Get<AreaRewardStamp>(i)!.SetLocale(cell.Node)) Fill(cell, _rewardInfos[i]);
            else return false;
        }
        return true;
    }

    protected override void CanvasTerm() => _comSet.Term();

    /// <summary>The row of the area's reward list that this reward completes, with its goal and the name of its course.</summary>
    static state.Single.SoloRewardInfo? FindInList(SoloReward reward)
    {
        var single = ActiveSession.System.single;
        var course = single.GetCourseInfo(reward.SoloAreaId).infoList.Find(info => info.mSoloCourse.soloCourseId == reward.SoloCourseId);
        // Where no course was found, as for an area reward with its id 0, the row with order
        // number 0 is looked for. Star rewards must also agree in their goal: a ConditionParam of
        // 30 matches only a row whose maxProgress is 30.
        foreach (var row in single.GetRewardList(reward.SoloAreaId) ?? [])
            if (row.soloRewardType == reward.SoloRewardType && row.orderNo == (course?.mSoloCourse.orderNo ?? 0)
                && (row.soloRewardType != SoloRewardType.eStarAcquisition || row.maxProgress == reward.ConditionParam)) return row;
        return null;
    }

    /// <summary>
    /// Loading and filling both take the gifts from here, so the pictures requested are those the
    /// cells look up.
    /// </summary>
    List<MCommonRewardDetail> GetPaidGifts(SoloReward reward) => Reward.GetPaidGifts([reward.RewardId], _charactersBefore);

    void RequestThumbnail(int giftType, int giftId)
    {
        if (_giftThumbnailStore == null || !_loadThumbnailDic.TryAdd((giftType, giftId), null)) return;
        _waitingThumbnails++;
        _giftThumbnailStore.CreateOrGetTexture(giftType, giftId, texture =>
        {
            _loadThumbnailDic[(giftType, giftId)] = texture;
            _waitingThumbnails--;
        }, () =>
        {
            UiLog.Error("failed!!!");
            // A failure counts as finished too, so a missing picture does not hold up the cut-in.
            _waitingThumbnails--;
        });
    }

    void Fill(OutGameSingleCoursePopupRewardCellView cell, SoloReward reward)
    {
        var gifts = GetPaidGifts(reward);
        // The cell's slots set the limit: with 2 gifts and 3 slots the third is hidden, and gifts
        // beyond the last slot are not shown.
        for (var i = 0; i < cell.TransformCellRoot.Length; i++)
        {
            cell.TransformCellRoot[i].Active = i < gifts.Count;
            if (i >= gifts.Count) continue;
            cell.TextRewardCount[i].Content = $"{gifts[i].count}";
            cell.RawImageRewardIcon[i].Show(_loadThumbnailDic.GetValueOrDefault((gifts[i].giftType, gifts[i].giftId)));
        }
        // The stamp starts hidden, as it is played only when its event comes.
        cell.RectTransformStamp.Active = false;
        var row = FindInList(reward);
        basic.Utility.SetSoloRewardTypeText(cell.TextRewardType, reward.SoloRewardType, row?.courseName);
        // The reward has been earned, so progress equals the goal, as in 30 of 30. Without a
        // matching row both texts are empty.
        cell.TextProgress.Content = cell.TextProgressMax.Content = $"{row?.maxProgress}";
        cell.RectTransformProgressBar.Active = true;
        cell.RectTransformAchievementCount.Active = false;
        cell.SliderProgressBar.Value = 1;
    }

    void OnPlayEvent(ASM sequence, string eventName)
    {
        // Stamps are keyed from 0 but events count from 1. With two rewards, stamp_03_play finds
        // no stamp and does nothing.
        foreach (var (index, stamp) in _comSet.coms)
            if (eventName == PlayEventName(index + 1)) ((AreaRewardStamp)stamp).PlayIn(null);
    }
}
