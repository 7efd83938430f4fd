/*
 * Holds the switches and numbers that set one kind of play: how the cup appears and is lost, what
 * costs lives or team points, and how combos score. Each group of switches is a flags enum, so
 * conditions combine in one field. A game takes a Copy first and then turns the life cost of a
 * shot off or on there; as the fields declared here are plain values, the row itself stays
 * unchanged.
 */
namespace rna.ingame.database.rule;

[Flags]
public enum GameRules { Unknown = 0, GameoverByOB = 1 }

[Flags]
public enum UserRules
{
    Unknown = 0, RecoveryByTarget = 1, RecoveryByZeroLife = 2, TargetReturnPoints = 4, RandomStartPoint = 8,
    UsingShootTimeLimit = 16, RecoveryByContinue = 32, WithRetry = 64,
}

/// <summary>The rules of one kind of play, found by name.</summary>
public sealed class Parameter : UniqueObject
{
    public const int kCupApperanceTerritoryCount = 5;
    public const int kCupApperanceTeamScore = 5;

    [Flags]
    public enum CupAppearanceConditions
    {
        Unknown = 0, LastTerritory = 1, TerritoryCount = 2, TeamScore = 4, Winner = 8, TeamTerritoryCupScale = 16,
        TeamScoreCupScale = 32, RandomCupPoint = 64, Shared = 128, Permanence = 256,
    }

    [Flags]
    public enum CupLossConditions { Unknown = 0, CouldNotCupIn = 1, CouldNotNextTurnCupIn = 2 }

    /// <summary>
    /// The bit of value 4 is not named here; OBLosed is 8, as in TeamScoreConditions.
    /// </summary>
    [Flags]
    public enum UserLifeConditions { Unknown = 0, PlayShootUserLosed = 1, ContactUserLosed = 2, OBLosed = 8 }

    [Flags]
    public enum TeamScoreConditions
    {
        Unknown = 0, ContactMineTeamUserAcquired = 1, ContactEnemyTeamUserLosed = 2, ContactUserVelocityLosed = 4,
        OBLosed = 8, ComboBonus = 16,
    }

    [Flags]
    public enum TargetConditions { Unknown = 0, SharedAllUsers = 1 }

    public GameRules game_rule;
    public CupAppearanceConditions cup_apperance_condition;
    public CupLossConditions cup_loss_condition;
    public UserLifeConditions user_life_condition;
    public UserRules user;
    public TeamScoreConditions team_score_condition;
    public TargetConditions target_condition;
    /// <summary>
    /// The initial values from here on hold until something assigns the field; there is no Init
    /// that sets them again.
    /// </summary>
    public float cup_scale_diff = 5;
    public float start_combo_bonus = 1;
    public float combo_bonus_rising_score = 1;
    public float contact_user_score_losed_velocity_interval = 1;
    public float contact_user_score_losed_rising_value = 1;
    public float min_cup_scale_radius = 0.95f;
    /// <summary>Time for a shot in seconds, where the rule limits it.</summary>
    public float user_shoot_time_limit = 20;

    /// <summary>A game changes the rules that it plays by, so it works on a copy.</summary>
    public Parameter Copy() => (Parameter)MemberwiseClone();

    public bool IsDecreaseLifeWhenShoot() => (user_life_condition & UserLifeConditions.PlayShootUserLosed) != 0;
    /// <summary>
    /// Clears one bit and keeps the others: 11 (all three conditions) becomes 10. ResetToDefault
    /// sets the bit again, even in a rule that did not have it to begin with.
    /// </summary>
    public void DeactivateDecreaseLifeWhenShoot() => user_life_condition &= ~UserLifeConditions.PlayShootUserLosed;
    /// <summary>A shot costs a life again; nothing else changes.</summary>
    public void ResetToDefault() => user_life_condition |= UserLifeConditions.PlayShootUserLosed;

    public override bool Term() => true;
    public override bool Valid() => true;
}
