/*
 * Ties a block to a row of the target table by target_id, through which Set finds the start and
 * cup points and collects the rows in use.
 */
namespace rna.map;

/// <summary>A block that stands for a row of the target table.</summary>
public sealed class Target : Block
{
    public States target_state;
    public uint target_id;
    /// <summary>Not copied with the block.</summary>
    public ingame.database.gimmick.Target? database_target;

    public override Block? Clone() => CloneAs<Target>();

    public override bool CalcAABB()
    {
        SetStandingBox(world_position, half_width: 1, height: 1);
        return true;
    }

    public override bool InitAttribute()
    {
        // Set files blocks by this kind, and GetBlocks<Target> casts what it finds there, so kind
        // and class must agree.
        attribute = Attributes.Target;
        return true;
    }

    protected override void TermAttribute() => database_target = null;

    protected override bool CopyAttribute(Block dst)
    {
        if (dst is not Target copy) return false;
        copy.target_state = target_state;
        copy.target_id = target_id;
        return true;
    }
}
