namespace rna.ingame.database.yale;

/// <summary>How a yell pushes the ball: the faster it rolls, the nearer the push comes to its greatest velocity.</summary>
public sealed class Parameter : UniqueObject
{
    public float horizontal_ratio, up_power, restitution_ratio;
    /// <summary>Horizontal speed from which the push is greatest.</summary>
    public float threshold_velocity = 14;
    public float reference_min_velocity = 0.01f, reference_max_velocity;

    public override bool Term() => true;
    public override bool Valid() => true;
}
