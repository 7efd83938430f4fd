using Zarvo.Engine;

/// <summary>Slides one side of an image along itself, which makes it a parallelogram.</summary>
public class UIImageModification : QuadEffect
{
    public enum Side { None, Top, Bottom, Left, Right }

    public Side TargetSide;
    public float Offset;

    protected override void ChangeCorner(int corner, ref UiVertex vertex) => vertex.Position += (TargetSide, corner) switch
    {
        (Side.Top, 1 or 2) or (Side.Bottom, 0 or 3) => new Vec3(Offset, 0, 0),
        (Side.Left, 0 or 1) or (Side.Right, 2 or 3) => new Vec3(0, Offset, 0),
        _ => Vec3.Zero,
    };
}
