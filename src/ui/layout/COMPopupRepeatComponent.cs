using Zarvo.Engine;

/// <summary>Lengthens a frame of three pieces when it starts, by stacking copies of the middle piece above and below it.</summary>
public class COMPopupRepeatComponent : Behaviour
{
    public RectNode? TopPart, MiddlePart, BottomPart;
    /// <summary>The number of copies on each side.</summary>
    public int RepeatNum;
    public float OffsetY;

    readonly List<RectNode> clone_list_ = [];

    public int repeat_num { set => RepeatNum = value; }
    public float offset_y { set => OffsetY = value; }
    public RectNode? top_part => TopPart;
    public RectNode? bottom_part => BottomPart;

    protected override void OnStarted()
    {
        if (TopPart == null || MiddlePart == null || BottomPart == null || RepeatNum <= 0) return;
        var height = MiddlePart.Size.Y;
        for (var i = -RepeatNum; i <= RepeatNum; i++)
        {
            if (i == 0) continue;
            var copy = MiddlePart.Copy(Node);
            copy.Index = 0;
            copy.Anchored = copy.Anchored with { Y = i * height + OffsetY };
            clone_list_.Add(copy);
        }
        var reach = height * (RepeatNum + 0.5f);
        TopPart.Anchored = TopPart.Anchored with { Y = OffsetY + reach };
        BottomPart.Anchored = BottomPart.Anchored with { Y = OffsetY - reach };
        MiddlePart.Anchored += new Vec2(0, OffsetY);
    }

    protected override void OnDestroyed() => clone_list_.ForEach(copy => copy.Destroy());
}
