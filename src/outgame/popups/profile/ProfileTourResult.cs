/*
 * Writes rank ranges and their counts into the view's segments, in list order and for three ranges
 * at most.
 */
using apinetwork;

namespace com.popup.profile;

/// <summary>Fills in how often a player reached each range of places in tours.</summary>
public sealed class TourResult(TourResultView view)
{
    public const int kMaxSegmentCount = 3;

    public void SetSegments(List<UserTourRankingRangeInfo> ranges)
    {
        foreach (var (index, range) in ranges.Take(kMaxSegmentCount).Index())
            SetSegment(index, range.rangeStartRank, range.rangeEndRank, range.userRankedCount);
    }

    public void SetSegment(int index, int min, int max, int count)
    {
        // Equal ends are tested first: 5 to 5 gives 5, while 1 to 3 gives 1-3 if 3 is below
        // kLastRank. A max at or beyond kLastRank leaves the end open, as in 1-.
        var ranks = max == min ? $"{min}" : max >= apinetwork.rules.TourRewardRow.kLastRank ? $"{min}-" : $"{min}-{max}";
        view.segments[index].rank_number_text.Content = ranks;
        view.segments[index].rank_count_text.Content = $"{count}";
    }
}
