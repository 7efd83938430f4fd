namespace rna.ingame.database.ability;

/// <summary>The direction that an ability or an obstacle gives the character.</summary>
public enum Orientations
{
    LinearRoll,
    LinearDirection,
    HorizontalDirection,
    HorizontalRotation,
    VerticalRotation,
    Spin,
    AbilityDirection,
}
