using kx.core.math;

namespace dna.tessarunvald.game;

/// <summary>Shots that lead to the cup, recorded with a course. The arrays have one entry for each shot.</summary>
public struct Hint
{
    public sbyte turn;
    public int goal_target_index;
    public uint[]? shoot_abilities;
    public short[]? shoot_angles;
    public float[]? shoot_power_ratios;
    public sbyte[]? shoot_horizontal_spins, shoot_vertical_spins;
    // The abilities that the ball used on its way, and where.
    public uint[][]? ability_used_in_simulated;
    public Vector3[][]? ability_point_in_simulated;

    public readonly bool Valid() =>
        shoot_abilities != null && shoot_angles != null && shoot_power_ratios != null && shoot_horizontal_spins != null &&
        shoot_vertical_spins != null && ability_used_in_simulated != null && ability_point_in_simulated != null;

    /// <summary>Makes a placeholder for courses under construction.</summary>
    public static void CreateDummyHint(out Hint hint) => hint = new()
    {
        turn = 1,
        goal_target_index = 1,
        shoot_abilities = [2053711646],
        shoot_angles = [45],
        shoot_power_ratios = [0.9f],
        shoot_horizontal_spins = [3],
        shoot_vertical_spins = [-3],
        ability_used_in_simulated = [[1026855823, 1335624617, 565415552]],
        ability_point_in_simulated = [[new(48, 10, 50), new(48, 3, 50), new(40, 3, 40)]],
    };
}
