namespace kx.physics;

/// <summary>Two bodies that touched in the last step.</summary>
/// <param name="normal">x, y and z.</param>
public record struct TContactPair(double[] normal, int id_a, int id_b, int attribute_a, int attribute_b);
