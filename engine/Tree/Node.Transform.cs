namespace Zarvo.Engine;

public partial class Node
{
    /// <summary>The values that have been computed since this node or one above it last moved.</summary>
    [Flags]
    private protected enum Known : byte { Nothing, ToWorld = 1, FromWorld = 2, WorldRotation = 4, Rect = 8, Shown = 16 }

    Vec3 position, scale = Vec3.One, angles;
    Quaternion rotation = Quaternion.Identity;
    bool hasAngles = true;
    Matrix toWorld, fromWorld;
    Quaternion worldRotation;

    /// <summary>
    /// The computed values that are up to date. Each of them needs one of the parent's, so when a node has none, no node below has any
    /// either, and a move need not be passed on.
    /// </summary>
    private protected Known known;

    /// <summary>Whether its canvas has taken over its place. A move sets it to false.</summary>
    internal bool IsShown
    {
        get => (known & Known.Shown) != 0;
        set => known = value ? known | Known.Shown : known & ~Known.Shown;
    }

    // These are relative to the parent.
    /// <summary>The position. In a <see cref="RectNode"/> it follows from the anchors and the parent's rectangle.</summary>
    public virtual Vec3 Position
    {
        get => position;
        set
        {
            position = value;
            Moved();
        }
    }

    public Quaternion Rotation
    {
        get => rotation;
        set
        {
            rotation = value;
            hasAngles = false;
            Moved();
        }
    }

    /// <summary>The rotation in degrees. Angles are returned exactly as they were set.</summary>
    public Vec3 Angles
    {
        get
        {
            if (!hasAngles)
            {
                angles = rotation.Angles;
                hasAngles = true;
            }
            return angles;
        }
        set
        {
            angles = value;
            hasAngles = true;
            rotation = Quaternion.Euler(value);
            Moved();
        }
    }

    public Vec3 Scale
    {
        get => scale;
        set
        {
            scale = value;
            Moved();
        }
    }

    // These are relative to the world.
    public Vec3 WorldPosition
    {
        get => ToWorld.Column(3).Xyz;
        set => Position = parent is null ? value : parent.FromWorld.Point(value);
    }

    public Quaternion WorldRotation
    {
        get
        {
            if (parent is null) return rotation;
            if ((known & Known.WorldRotation) == 0)
            {
                worldRotation = parent.WorldRotation * rotation;
                parent.known |= Known.WorldRotation;
                known |= Known.WorldRotation;
            }
            return worldRotation;
        }
        set => Rotation = parent is null ? value : parent.WorldRotation.Inverse * value;
    }

    public Vec3 WorldAngles
    {
        get => parent is null ? Angles : WorldRotation.Angles;
        set
        {
            if (parent is null) Angles = value;
            else WorldRotation = Quaternion.Euler(value);
        }
    }

    /// <summary>The scale in the world. It is exact unless a parent is scaled unevenly and this node is rotated.</summary>
    public Vec3 WorldScale => ScaleOf(ToWorld, WorldRotation);

    public Vec3 Right => WorldRotation * Vec3.Right;
    public Vec3 Up => WorldRotation * Vec3.Up;
    public Vec3 Forward => WorldRotation * Vec3.Forward;

    public Matrix ToWorld
    {
        get
        {
            if ((known & Known.ToWorld) == 0)
            {
                var place = Matrix.Place(Position, rotation, scale);
                toWorld = parent is null ? place : parent.ToWorld * place;
                known |= Known.ToWorld;
            }
            return toWorld;
        }
    }

    public Matrix FromWorld
    {
        get
        {
            if ((known & Known.FromWorld) == 0)
            {
                fromWorld = ToWorld.Inverse;
                known |= Known.FromWorld;
            }
            return fromWorld;
        }
    }

    public Vec3 PointToWorld(Vec3 point) => ToWorld.Point(point);
    public Vec3 PointFromWorld(Vec3 point) => FromWorld.Point(point);
    /// <summary>Rotates a direction, without scaling it.</summary>
    public Vec3 DirectionToWorld(Vec3 direction) => WorldRotation * direction;
    public Vec3 DirectionFromWorld(Vec3 direction) => WorldRotation.Inverse * direction;

    public void LookAt(Vec3 point) => LookAt(point, Vec3.Up);
    public void LookAt(Vec3 point, Vec3 up) => WorldRotation = Quaternion.Look(point - WorldPosition, up);

    /// <summary>Called after a change of position, rotation or scale: drops what was computed from them, here and below.</summary>
    private protected void Moved()
    {
        if (known == Known.Nothing) return;
        known = Known.Nothing;
        foreach (var child in children) child.Moved();
    }

    void StandAt(Matrix place, Quaternion turn)
    {
        var local = parent is null ? place : parent.FromWorld * place;
        Rotation = parent is null ? turn : parent.WorldRotation.Inverse * turn;
        Scale = ScaleOf(local, rotation);
        Position = local.Column(3).Xyz;
    }

    /// <summary>The scale of a matrix whose rotation is known; negative where it mirrors.</summary>
    static Vec3 ScaleOf(Matrix place, Quaternion turn) => new(
        Vec3.Dot(turn * Vec3.Right, place.Column(0).Xyz),
        Vec3.Dot(turn * Vec3.Up, place.Column(1).Xyz),
        Vec3.Dot(turn * Vec3.Forward, place.Column(2).Xyz));

    /// <summary>Copies position, rotation and scale; a <see cref="RectNode"/> also copies its anchors and size.</summary>
    private protected virtual void TakePlace(Node other)
    {
        position = other.position;
        rotation = other.rotation;
        scale = other.scale;
        angles = other.angles;
        hasAngles = other.hasAngles;
        Moved();
    }
}
