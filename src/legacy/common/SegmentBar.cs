namespace com.ingame;

/// <summary>A row of images of which the first few are shown. A change switches only the images between the old and the new fill.</summary>
sealed class SegmentBar
{
    readonly List<Image> segments_ = [];
    readonly Image pattern_;
    int shown_;

    /// <summary>Lays out hidden copies of a pattern, each <paramref name="pitch"/> canvas units to the right of the one before.</summary>
    /// <param name="starts_with_pattern">Whether the pattern itself is the first segment, instead of a copy in its place.</param>
    public SegmentBar(Image pattern, Node parent, int count, float pitch, bool starts_with_pattern)
    {
        (pattern_ = pattern).Enabled = false;
        if (starts_with_pattern) segments_.Add(pattern);
        while (segments_.Count < count)
        {
            var copy = pattern.Copy(parent);
            copy.Rect.Anchored += new Vec2(segments_.Count * pitch, 0);
            segments_.Add(copy);
        }
    }

    public Image this[int index] => segments_[index];

    public void Show(int count)
    {
        for (var i = Math.Min(count, shown_); i < Math.Max(count, shown_); i++) segments_[i].Enabled = i < count;
        shown_ = count;
    }

    public void DestroyCopies()
    {
        foreach (var segment in segments_)
            if (segment != pattern_) kx.resource.Api.BehaviourDestroy(segment.Node);
    }
}
