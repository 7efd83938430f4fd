/*
 * Chooses a wind from weighted tables and works out the push it gives a ball in each time step.
 * InitialState looks up the wind row, NotifyStartAiming draws from it and only raises
 * RequestWindEvent, and PlayWind is what stores a wind. GetWindVelocity and the other queries read
 * that stored wind. It can also be written to a snapshot; after a restore, ResetLatestTurnState
 * plays it again so that listeners hear of it.
 */
using com.tessarunvald.game;
using kx.core.math;
using rna.ingame.database.wind;
using Record = rna.tessarunvald.simulation.Wind;

namespace com.tessarunvald.simulation;

/// <summary>
/// The wind of the course. It is drawn by lot at the start of aiming, but blows only when it comes back as a command: all players,
/// and every recorded game, have the same one.
/// </summary>
public class Wind : COM
{
    /// <summary>
    /// A direction shorter than this counts as no wind.
    /// </summary>
    const double kLull = 0.001;

    Turn? game_turn_;
    /// <summary>
    /// Null when the game has no wind row; NotifyStartAiming then asks for a calm.
    /// </summary>
    Parameter? wind_parameter_;
    Random? random_;
    /// <summary>
    /// The wind now blowing. A draw does not touch it; PlayWind and a snapshot do.
    /// </summary>
    Record wind_;
    bool visible_;

    /// <summary>Raised with the direction in degrees, the power, and the speed up to which the wind pushes.</summary>
    public event Action<short, short, double>? RequestWindEvent;
    /// <summary>
    /// Raised with the direction, the power, and whether the wind is to be shown.
    /// </summary>
    public event Action<Vector3, short, bool>? PlayWindEvent;

    public bool NotifyStartAiming()
    {
        if (!IsInitialized()) return false;
        // A calm is requested too, so that listeners get a request even without a table.
        if (wind_parameter_ is not { probability_direction.Length: > 0 } row)
        {
            RequestWindEvent?.Invoke(0, 0, 0);
            return true;
        }
        var turn = game_turn_!.turn;
        switch (row.phase)
        {
            case SwitchPhase.StartGame when turn != 1: return true;
            // Turns count from 1. With 3 players, turns 1, 4 and 7 draw, and the wind holds in
            // between.
            case SwitchPhase.EachRound when (turn - 1) % gameplay_parameter.user.user_count != 0: return true;
            case SwitchPhase.StartGame or SwitchPhase.EachTurn or SwitchPhase.EachRound: break;
            default: return false;
        }
        // If all weights are 0, Draw gives −1, which becomes direction 0.
        var direction = System.Math.Max(Draw(row.probability_direction), 0);
        // The power tables are flat, with one block for each direction. With 8 directions and 40
        // weights a block has 5 entries, and direction 2 owns 10 to 14.
        var powers = row.probability_power.Length / row.probability_direction.Length;
        var power = Draw(row.probability_power.AsSpan(direction * powers, powers));
        // The index of the direction counts steps of 45 degrees, so 2 means 90. The drawn index is
        // itself the power: in the blocks above, direction 2 with power 3 reads its limit from
        // entry 13. A failed draw gives power 0 and limit 0.
        RequestWindEvent?.Invoke(
            (short)(direction * 45), (short)System.Math.Max(power, 0), power < 0 ? 0 : row.max_power[direction * powers + power]);
        return true;
    }

    /// <summary>Draws an index at random, by the weights; −1 when all of them are 0.</summary>
    int Draw(ReadOnlySpan<float> weights)
    {
        // The weights need not add up to 1, since the draw is scaled by their sum.
        double total = 0;
        foreach (var weight in weights) total += weight;
        var left = total * random_!.NextDouble();
        for (var i = 0; i < weights.Length; i++)
        {
            left -= weights[i];
            // With weights 1 and 3 and a random 0.5, left goes from 2 to 1 to −2, which gives
            // index 1. The comparison is strict, so an entry with weight 0 cannot be drawn.
            if (left < 0) return i;
        }
        return -1;
    }

    public bool PlayWind(Vector3 direction, short power, double max_power)
    {
        if (!IsInitialized()) return false;
        // Without a wind table the ratio is 0, and GetWindVelocity then gives no push.
        wind_ = new() { direction = direction, power = power, max_power = max_power, ratio = gameplay_parameter.database.wind?.wind_ratio ?? 0 };
        visible_ = power != 0;
        PlayWindEvent?.Invoke(direction, power, visible_);
        return true;
    }

    /// <param name="recv_wind">The wind reaches the ball, even when the ball is too fast for it.</param>
    public bool GetWindVelocity(double time_step, int ground_duration, Vector3 now_linear_velocity, out Vector3 wind_velocity, out bool recv_wind)
    {
        wind_velocity = Vector3.zero;
        recv_wind = false;
        if (!IsInitialized()) return false;
        // A ball on the ground feels no wind.
        if (!(wind_.power > 0) || ground_duration > 0 || !(wind_.ratio > 0) || wind_.direction.Length() < kLull) return true;
        // Only the horizontal motion counts, so rising or falling does not alter the push.
        var along = Vector3.Dot(wind_.direction, new(now_linear_velocity.x, 0, now_linear_velocity.z));
        // A ball moving against or across the wind gets the push whatever the limit. With
        // direction (0, 0, 1), power 3, ratio 0.5, limit 5 and a step of 0.02, a ball at z speed 4
        // gains 0.03; at 6 it gains nothing, yet recv_wind is true.
        if (along <= 0 || along < wind_.max_power) wind_velocity = wind_.direction * (wind_.power * wind_.ratio) * time_step;
        return recv_wind = true;
    }

    public bool IsBlowing(out bool blowing)
    {
        blowing = IsInitialized() && !Scalar.FuzzyZero(wind_.power);
        return IsInitialized();
    }

    public bool GetWind(out Vector3 direction, out short power, out bool visible)
    {
        (direction, power, visible) = IsInitialized() ? (wind_.direction, (short)wind_.power, visible_) : (Vector3.zero, (short)0, false);
        return IsInitialized();
    }

    public bool CreateWindBinary(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && wind_.ToBinary(Record.kVersion, out binary!);
    }

    public override bool InitialState()
    {
        if (!IsInitialized()) return false;
        // Cleared first, because the chain below skips the lookup when a table is missing, and the
        // row of an earlier game would stay.
        wind_parameter_ = null;
        gameplay_parameter.database.wind?.parameters?.table?.TryGetValue(gameplay_parameter.simulation.wind_id, out wind_parameter_);
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        // A turn without a recorded wind is accepted, and the present wind stays.
        if (gameplay_parameter.dna_rajoin?.latest_turn.wind is not { } snapshot) return true;
        if (!Record.FromBinary(snapshot, ref wind_)) return false;
        visible_ = wind_.power != 0;
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        // Going through PlayWind raises the event and takes the ratio from the database again.
        // Without a direction there is nothing to replay.
        if (wind_.direction.Length() > Scalar.kEpsilon) PlayWind(wind_.direction, (short)wind_.power, wind_.max_power);
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        RequestWindEvent = null;
        PlayWindEvent = null;
        game_turn_ = null;
        wind_parameter_ = null;
        random_ = null;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.GameTurn, out game_turn_);
#pragma warning disable RS0030 // Only the active player draws the wind, and the result travels as a turn command.
        // Created once; a repeated call of this phase keeps the same generator.
        random_ ??= new();
#pragma warning restore RS0030
        return true;
    }
}
