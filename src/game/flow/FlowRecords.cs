namespace rna.tessarunvald.game;

// What events of the game's state machine bring along.

public readonly record struct SimulationBallRequestUpdateSpinPower(sbyte horizontal_spin, sbyte vertical_spin);
public readonly record struct SelectAbility(uint abilityId, int abilityOrder);
public readonly record struct AdvertisementContinue(int ball_index, int recovery_life);
public readonly record struct RequestPlayRetry(int[]? bringItemIds);

/// <summary>A continue that was paid with gems. The token is a secret: never log it.</summary>
public readonly record struct Continue(int ball_index, int recovery_life, string continue_id, string continue_token);
