namespace rna.ingame.database.gimmick;

[Flags]
public enum TargetTypes { Unknown = 0, Ability = 1, StartPoint = 2, ReturnPoint = 4, CupPoint = 8, NotHaveTerritory = 16 }

public enum TargetSizes { Small, Middle, Big }

/// <summary>A kind of marked point on a course. The asm fields name animation sequences.</summary>
public sealed class Target : UniqueObject
{
    public const TargetTypes kRemoveFromGamePlay = TargetTypes.StartPoint | TargetTypes.ReturnPoint | TargetTypes.CupPoint;

    public TargetTypes type;
    public TargetSizes size;
    public uint model;
    public uint ability;
    public uint asm_appearance;
    public uint asm_idle;
    public uint asm_disappear;
    public uint asm_preoccupied;
    public uint asm_ability_appearance;
    public uint asm_ability_idle;
    public uint asm_ability_disappear;
    public uint asm_hint;
    /// <summary>The least height above the ground, in tiles.</summary>
    public float local_offset_height;

    public bool Init()
    {
        asm_hint = model = ability = kInvalidID;
        return true;
    }

    public override bool Term() => true;
    public override bool Valid() => true;
}
