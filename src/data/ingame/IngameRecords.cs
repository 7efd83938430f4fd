/*
 * Holds plain data and enums without any logic: the id of a shot, and the motions, abilities and
 * parameters of a character.
 */
namespace dna.ingame;

public class UserAction
{
    public int shot_id;
}

public static class BattleScore
{
    /// <summary>
    /// Starts at 1, so an unset field holds 0, which has no name here.
    /// </summary>
    public enum Volumes { One = 1, Two }
}

/// <summary>How the character of a player moves. The HUD keeps the chosen shot in <see cref="Motions"/>.</summary>
public static class Avatar
{
    public const Motions kDefaultMotion = Motions.Unknown;

    public enum Motions
    {
        Unknown, Golo, Fly, Booster, HighJump, Tornado, Metal, Parachute, Needle, Rolling, FireBall, Ice, Angel,
        CharacterAbilitySmallBrake, CharacterAbilitySmallBooster, CharacterAbilitySmallJump,
    }

    /// <summary>
    /// Runs in the order of the last three Motions, which start at 13: SmallBooster is 1 and
    /// CharacterAbilitySmallBooster is 14.
    /// </summary>
    public enum CharacterAbilities { SmallBrake, SmallBooster, SmallJump }
    public enum Orientations { LinearRoll, LinearDirection, HorizontalDirection, HorizontalRotation, VerticalRotation }

    public struct Effect
    {
        public bool action, idle, recover, damage, duration;
    }

    public struct Model
    {
        public bool idle;
    }

    public struct ModelMotion
    {
        public bool action, idle;
    }

    public struct Parameter
    {
        public float power, control, impact, spin;
    }
}
