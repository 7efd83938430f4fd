namespace rna.ingame.database.wind;

/// <summary>When the wind changes.</summary>
public enum SwitchPhase { StartGame = 1, EachTurn, EachRound }

public enum Direction { North, NorthEast, East, SouthEast, South, SouthWest, West, NorthWest, Count }

/// <summary>How likely the wind blows from each direction, and how hard.</summary>
public sealed class Parameter : UniqueObject
{
    public const int kMinPower = 0, kMaxPower = 6;

    internal const int kDirections = (int)Direction.Count, kPowers = kDirections * (kMaxPower + 1);

    public SwitchPhase phase;
    /// <summary>How likely each direction is, as a weight.</summary>
    public float[] probability_direction = [];
    // For each direction in turn, one value for each power.
    public float[] probability_power = [], max_power = [];

    /// <summary>Prepares a row that is made in code. False when it has its weights already.</summary>
    public bool Init()
    {
        if (probability_direction.Length > 0) return false;
        phase = SwitchPhase.StartGame;
        probability_direction = new float[kDirections];
        probability_power = new float[kPowers];
        max_power = new float[kPowers];
        return true;
    }

    public override bool Term() => true;
    public override bool Valid() => true;
}
