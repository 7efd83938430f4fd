using kx.core.math;

namespace rna.map;

/// <summary>The base of everything that occupies a cell of a block map.</summary>
public class Block : UniqueObject
{
    [Flags]
    public enum States { Unknown = 0, Used = 1, Selected = 2, Overlap = 4, Filter = 32, All = 255, Translated = 32768 }

    public enum Attributes { Unknown, Land, Water, Obstacle, Target }

    /// <summary>Raised after a transform update that succeeded.</summary>
    public event Action<Block>? UpdateTransformEvent;
    /// <summary>Raised at the start of a transform update.</summary>
    public event Action<Block>? UpdateTransformAttributeEvent;

    public States state;
    public Attributes attribute;
    public Quat orientation = Quat.identity;
    /// <summary>The cell in which the block stands.</summary>
    public Vector3 tile_position;
    /// <summary>Set by the owner; it does not follow <see cref="tile_position"/>.</summary>
    public Vector3 world_position;
    /// <summary>The turn about the vertical axis, in degrees.</summary>
    public int yaw;
    public Vector3 up = Vector3.up;
    // The box of the last CalcAABB.
    public Vector3 min, max, center;
    public Vector3 scale = Vector3.one;
    public Block? parent;

    public Tile? tile { get; set; }

    public bool Init(Tile? tile)
    {
        if (tile == null) return false;
        this.tile = tile;
        return InitAttribute();
    }

    public override bool Term()
    {
        TermAttribute();
        parent = null;
        return true;
    }

    public override bool Valid() => attribute != Attributes.Unknown;

    /// <summary>A copy without an id; null for a block that is not valid.</summary>
    public virtual Block? Clone()
    {
        Morsk.Assert(false, "not impl");
        return null;
    }

    /// <summary>Copies everything but id, name, <see cref="up"/>, <see cref="parent"/> and the subscribers.</summary>
    public bool Copy(Block? dst_block)
    {
        if (dst_block == null || !Valid()) return false;
        dst_block.state = state;
        dst_block.attribute = attribute;
        dst_block.tile = tile;
        dst_block.tile_position = tile_position;
        dst_block.world_position = world_position;
        dst_block.orientation = orientation;
        dst_block.yaw = yaw;
        dst_block.scale = scale;
        dst_block.min = min;
        dst_block.max = max;
        dst_block.center = center;
        return CopyAttribute(dst_block);
    }

    public bool UpdateTransform()
    {
        UpdateTransformAttributeEvent?.Invoke(this);
        if (!CalcAABB()) return false;
        UpdateTransformEvent?.Invoke(this);
        return true;
    }

    public virtual bool CalcAABB() => false;

    /// <summary>Whether the block is attached to the ground below it.</summary>
    public virtual bool IsCoordinator(out bool coordinator)
    {
        coordinator = false;
        return Valid();
    }

    public virtual bool GetTopCenter(out Vector3 center)
    {
        center = Middle(min, max) with { y = max.y };
        return true;
    }

    public virtual bool GetTopNormal(out Vector3 normal)
    {
        normal = Vector3.up;
        return true;
    }

    // What each kind of block adds to Init, Term and Copy.
    public virtual bool InitAttribute() => false;
    protected virtual void TermAttribute() { }
    protected virtual bool CopyAttribute(Block dst) => false;

    internal static Vector3 Middle(Vector3 a, Vector3 b) => a + (b - a) * 0.5;

    /// <summary>Widens a box so that it holds the point.</summary>
    internal static void Enclose(Vector3 point, ref Vector3 min, ref Vector3 max)
    {
        Vector3.MinPerElement(min, point, out min);
        Vector3.MaxPerElement(max, point, out max);
    }

    protected Block? CloneAs<T>() where T : Block, new()
    {
        var clone = new T { id = kInvalidID };
        if (Copy(clone)) return clone;
        clone.Term();
        return null;
    }

    /// <summary>Sets a box that stands on a point.</summary>
    protected void SetStandingBox(Vector3 foot, double half_width, double height)
    {
        min = foot - new Vector3(half_width, 0, half_width);
        max = foot + new Vector3(half_width, height, half_width);
        center = Middle(min, max);
    }
}
