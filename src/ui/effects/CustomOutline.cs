using System.Runtime.InteropServices;
using Zarvo.Engine;

/// <summary>Gives a text tighter or wider letter spacing, a gradient between four corner colours and an outline, in this order.</summary>
public class CustomOutline : MeshEffect
{
    public const int DEFAULT_OUTLINE_NUM = 8, DEFAULT_GRADATION_RATE = 100, GRADATION_RATE_MIN = 0, GRADATION_RATE_MAX = 200;
    public const float DEFAULT_OUTLINE_DISTANCE = 4;
    const float HundredPercent = 100;
    /// <summary>Two triangles: top left, top right, bottom right; bottom right, bottom left, top left.</summary>
    const int VerticesPerLetter = 6;

    /// <summary>Which letter stays in place when the spacing changes.</summary>
    public enum BeginKerning { Left, Center, Right }

    /// <summary>The number of copies around the text; 0 draws no outline.</summary>
    public int outlineCount = DEFAULT_OUTLINE_NUM;
    public Colour effectColor = Colour.Black;
    /// <summary>The radii of the ellipse on which the copies stand.</summary>
    public Vec2 effectDistance = new(DEFAULT_OUTLINE_DISTANCE, DEFAULT_OUTLINE_DISTANCE);
    /// <summary>Moves all copies, which makes the outline heavier on one side.</summary>
    public Vec2 effectOffset;
    public bool useGraphicAlpha = true;
    public BeginKerning beginKerning;
    /// <summary>Percent of each gap between the middles of two letters that is removed; negative values widen it.</summary>
    public int kerningRate;

    // A change of these shows after SetVerticesDirty.
    public Colour leftTopProperty { get; set; } = Colour.White;
    public Colour rightTopProperty { get; set; } = Colour.White;
    public Colour leftBottomProperty { get; set; } = Colour.White;
    public Colour rightBottomProperty { get; set; } = Colour.White;
    public Colour leftProperty { set => leftTopProperty = leftBottomProperty = value; }
    public Colour rightProperty { set => rightTopProperty = rightBottomProperty = value; }

    // Percent: at 100 the right colour is reached at the right edge, at 200 in the middle.
    public int gradationWidthRatioTopProperty { get; set => field = ClampRate(value); } = DEFAULT_GRADATION_RATE;
    public int gradationWidthRatioBottomProperty { get; set => field = ClampRate(value); } = DEFAULT_GRADATION_RATE;

    public void SetVerticesDirty()
    {
        if (TryGet<Widget>(out var widget)) widget.MarkDirty();
    }

    /// <summary>Rewrites the triangles of a text in place.</summary>
    public void ModifyMesh(List<UiVertex> triangles)
    {
        if (triangles.Count < VerticesPerLetter) return;
        if (kerningRate != 0) Kern(CollectionsMarshal.AsSpan(triangles));
        var white = Colour.White;
        if ((leftTopProperty, rightTopProperty, leftBottomProperty, rightBottomProperty) != (white, white, white, white))
            SetGradation(CollectionsMarshal.AsSpan(triangles));
        if (outlineCount > 0) AddOutline(triangles);
    }

    protected override void Change(List<UiVertex> triangles) => ModifyMesh(triangles);

    static int ClampRate(int percent) => Math.Clamp(percent, GRADATION_RATE_MIN, GRADATION_RATE_MAX);

    // Shortening every gap by the same share draws each letter towards the fixed point by that share of its distance.
    void Kern(Span<UiVertex> vertices)
    {
        var letters = vertices.Length / VerticesPerLetter;
        var fixedPoint = beginKerning switch
        {
            BeginKerning.Left => MiddleOf(vertices, 0),
            BeginKerning.Right => MiddleOf(vertices, letters - 1),
            _ => (MiddleOf(vertices, (letters - 1) / 2) + MiddleOf(vertices, letters / 2)) / 2,
        };
        for (var letter = 0; letter < letters; letter++)
        {
            var shift = new Vec3((fixedPoint - MiddleOf(vertices, letter)) * kerningRate / HundredPercent, 0, 0);
            foreach (ref var vertex in vertices.Slice(letter * VerticesPerLetter, VerticesPerLetter)) vertex.Position += shift;
        }
    }

    static float MiddleOf(Span<UiVertex> vertices, int letter) =>
        (vertices[letter * VerticesPerLetter].Position.X + vertices[letter * VerticesPerLetter + 2].Position.X) / 2;

    void SetGradation(Span<UiVertex> vertices)
    {
        var left = vertices[0].Position.X;
        var width = vertices[^3].Position.X - left;
        for (var i = 0; i < vertices.Length; i++)
        {
            var along = width == 0 ? 0 : (vertices[i].Position.X - left) / width / HundredPercent;
            vertices[i].Colour = i % VerticesPerLetter is 0 or 1 or 5
                ? Colour.Lerp(leftTopProperty, rightTopProperty, Math.Clamp(along * gradationWidthRatioTopProperty, 0, 1))
                : Colour.Lerp(leftBottomProperty, rightBottomProperty, Math.Clamp(along * gradationWidthRatioBottomProperty, 0, 1));
        }
    }

    // The text moves to the end, where it is drawn last, and the copies take the room before it.
    void AddOutline(List<UiVertex> triangles)
    {
        var count = triangles.Count;
        CollectionsMarshal.SetCount(triangles, count * (outlineCount + 1));
        var all = CollectionsMarshal.AsSpan(triangles);
        var text = all[^count..];
        all[..count].CopyTo(text);
        for (var copy = 0; copy < outlineCount; copy++)
        {
            var (sine, cosine) = MathF.SinCos(copy * MathF.Tau / outlineCount);
            Vec3 shift = new Vec2(sine, cosine) * effectDistance + effectOffset;
            var target = all.Slice(copy * count, count);
            text.CopyTo(target);
            foreach (ref var vertex in target)
            {
                vertex.Position += shift;
                vertex.Colour = useGraphicAlpha ? effectColor.WithAlpha(effectColor.A * vertex.Colour.A) : effectColor;
            }
        }
    }
}
