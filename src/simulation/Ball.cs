namespace rna.tessarunvald.simulation;

public partial struct Ball
{
    [Flags]
    public enum PhysicalStates { Unknown = 0, Impact = 1, Ground = 2, Air = 4 }

    /// <summary>The shot types: rolling along the ground, and flying.</summary>
    public enum BaseAbility { Cancel, Ability1, Ability2, Count }
}
