/*
 * Fills and animates one row of the reward popup: its rank range, its gifts and its highlight. The
 * popup hands over the copied widgets and a thumbnail store that the row only borrows, then
 * activates, fills, highlights and plays in the row. Term destroys the copied node, so the row
 * cannot be used afterwards.
 */
using apinetwork;
using com.gui;
using com.outgame.gui;
using com.outgame.popup.mission;
using view;
using Zarvo.Engine;

namespace com.outgame.tour.common;

/// <summary>One row of <see cref="PopupReward"/>: a range of ranks and its gifts.</summary>
public class RewardCell : Component
{
    public const int MaxRewardCount = 5;

    readonly OutGameTourPopupRewardCellView _contents;
    readonly GiftThumbnailStore _gift_thumbnail_store;
    readonly UIAnimationPlayer _root_player = new(), _focus_player = new();

    public RewardCell(OutGameTourPopupRewardCellView contents, GiftThumbnailStore gift_thumbnail_store)
    {
        _contents = contents;
        _gift_thumbnail_store = gift_thumbnail_store;
        _root_player.Initialize(contents.AnimatorCellRoot);
        _focus_player.Initialize(contents.AnimatorCellFocusEf);
    }

    /// <summary>
    /// The popup multiplies the height of this node by a row's index to scroll to it.
    /// </summary>
    public RectNode GetCellRectTF() => (RectNode)_contents.AnimatorCellRoot.Node;
    public void SetActive(bool active) => _contents.Node.Active = active;
    public void PlayIn() => _root_player.PlayIn();
    public void SetHighlight(bool highlighted) => _focus_player.Play(is_in: highlighted);

    public void SetCellData(TourRankingRewardInfo band)
    {
        _contents.TextStartRankingNum.Content = $"{band.startRanking}";
        // A band of one rank shows just its start, 11 to 20 adds "– 20", and a band that reaches
        // kLastRank ends in a bare dash.
        _contents.TextEndRankingNum.Content = band.endRanking == band.startRanking ? ""
            : band.endRanking >= apinetwork.rules.TourRewardRow.kLastRank ? "–" : $"– {band.endRanking}";
        var gifts = data.Reward.GetRewards(band.commonRewardId);
        foreach (var (i, slot) in _contents.RTFRewardIconBGs.Index())
        {
            // The slots set the limit: two gifts fill slots 0 and 1 and hide the rest, and gifts
            // beyond the last slot are not shown.
            slot.Active = i < gifts.Count;
            if (!slot.Active) continue;
            _contents.TextRewardNums[i].Content = $"{gifts[i].count}";
            // Each round has its own i, so a texture that arrives later still lands in its own
            // slot.
            _gift_thumbnail_store.CreateOrGetTexture(
                gifts[i].giftType, gifts[i].giftId, texture => _contents.ImageRewardIcons[i].Show(texture), () => UiLog.Error("failed!!!"));
        }
    }

    protected override void Term()
    {
        _root_player.Shutdown();
        _focus_player.Shutdown();
        _contents.Node.Destroy();
    }
}
