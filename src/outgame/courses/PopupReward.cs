/*
 * Shows an area's rewards as rows under a star counter. While loading, the popup waits for its
 * GiftThumbnailStore, and InitializeUI then hides the template row and shows zeros.
 * SetupAreaReward brings the real data afterwards: it fills the counter and lets UpdateCell
 * create, fill or hide RewardCell rows.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.popup.mission;
using kx.gameplay.com;
using view;
using Zarvo.Engine;
using static state.Single;

namespace com.outgame.single;

/// <summary>Lists every reward of an area with the player's progress towards it.</summary>
public class PopupReward : hud.popup.Content
{
    public const string PrefabName = "ui/popup/content/reward/content_single_reward";

    readonly Set<COM> _comSet = new();
    /// <summary>
    /// The rows made so far. They are reused by later calls and removed only in TermContent.
    /// </summary>
    readonly List<RewardCell> _cellList = [];
    GiftThumbnailStore? _giftThumbnailStore;
    OutGameSingleCoursePopupRewardView? _popupRewardView;

    public enum COM { GiftThumbnailStore, Max }

    public void SetupAreaReward(int areaId)
    {
        if (ActiveSession.System.single.GetRewardList(areaId) is not { } rewards) return;
        // The counter in the header takes its numbers from the reward for collecting stars, not
        // from a sum over the list.
        var stars = rewards.Find(reward => reward.soloRewardType == SoloRewardType.eStarComplete);
        ShowStars(stars.progress, stars.maxProgress);
        UpdateCell(rewards);
    }

    protected override string GetPrefabName() => PrefabName;

    protected override bool BeforeLoadContent()
    {
        _comSet.Init((int)COM.Max);
        _giftThumbnailStore = _comSet.Add<GiftThumbnailStore>(COM.GiftThumbnailStore, true);
        return true;
    }

    protected override bool WaitLoadingContent()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override bool InitializeUI()
    {
        _popupRewardView = GetView<OutGameSingleCoursePopupRewardView>();
        if (_popupRewardView == null) return UiLog.Fail("OutGameSingleCoursePopupRewardViewが取得できませんでした");
        ShowStars(0, 0);
        // Both nodes are needed: one is the parent of the rows, the other the template that is
        // copied.
        if (_popupRewardView is not { RTFScrollRootContainer: not null, RTFScrollCellContainer: { } template }) return false;
        // Hidden so that the template doesn't appear as an extra row. UpdateCell makes the copies
        // visible one by one.
        template.Active = false;
        return true;
    }

    protected override void ProcessContent() => _comSet.Process();

    protected override void TermContent()
    {
        // The rows end before the store that supplies their icons.
        foreach (var cell in _cellList) cell.Shutdown();
        _cellList.Clear();
        _comSet.Term();
        _popupRewardView = null;
        _giftThumbnailStore = null;
    }

    void ShowStars(int count, int total)
    {
        if (_popupRewardView is not { } view) return;
        view.TextCurrentStarCount.Content = $"{count}";
        view.TextMaxStarCount.Content = $"{total}";
        // A total of 0 gives an empty bar instead of a division by zero. 3 of 12 gives 0.25.
        view.SliderProgressBar.Value = total > 0 ? count / (float)total : 0;
    }

    void UpdateCell(List<SoloRewardInfo> rewards)
    {
        if (_popupRewardView is not { RTFScrollRootContainer: { } container, RTFScrollCellContainer: { } template }) return;
        if (_giftThumbnailStore == null || !template.TryGet<OutGameSingleCoursePopupRewardCellView>(out var contents))
        {
            UiLog.Error("Contents or GiftThumbnailStore is null.");
            return;
        }
        // Adds only the missing rows: with 4 rows and 6 rewards it makes two, whose names end in
        // _4 and _5.
        while (_cellList.Count < rewards.Count)
        {
            var row = contents.Copy(container);
            row.Node.Name = $"{template.Name}_{_cellList.Count}";
            _cellList.Add(new(row, _giftThumbnailStore));
        }
        foreach (var (i, cell) in _cellList.Index())
        {
            // Surplus rows are hidden, not destroyed: with 6 rows and 4 rewards, rows 4 and 5 go
            // inactive and keep their old data until they are needed again.
            cell.SetActive(i < rewards.Count);
            if (i < rewards.Count) cell.SetCellData(rewards[i]);
        }
    }
}
