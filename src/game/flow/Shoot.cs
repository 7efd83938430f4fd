/*
 * Gathers shots in a list that exists from the Initialize phase until Shutdown, and copies it into
 * arrays on request. AddShoot and the public ToDNA pass that list to static helpers, which hold no
 * state and treat a null list as not initialized. Shots stay in the order they were added, and
 * InitialState empties the list without dropping it.
 */
using com.ingame.command;
using kx.core.math;

namespace com.tessarunvald.game;

/// <summary>Lists every shot of the game, and every ability played in flight, for the replay file.</summary>
public class Shoot : COM
{
    List<ShootData>? shoots_;

    public readonly record struct ShootData(
        uint turn, long shot_userid, Vector3 direction, double power_ratio, double horizontal_spin, double vertical_spin, uint abilityid);

    /// <summary>
    /// Before initialization this is false at once, without the log entry that Add writes.
    /// </summary>
    public bool AddShoot(UserShotCommand? command) => IsInitialized() && Add(shoots_, command);
    public bool ToDNA(out dna.ingame.Replay.Shot shot) => ToDNA(shoots_, out shot);

    public override bool InitialState()
    {
        shoots_?.Clear();
        return true;
    }

    /// <summary>
    /// A null list or command is logged and refused; nothing is added.
    /// </summary>
    internal static bool Add(List<ShootData>? shoots, UserShotCommand? command)
    {
        if (shoots == null || command == null)
        {
            kx.Log.Error(dna.LogChannel.kCOM, shoots == null ? "not initialized" : "invalid variables");
            return false;
        }
        shoots.Add(new(
            command.turn, command.userid, command.direction, command.power_ratio,
                command.horizontal_spin, command.vertical_spin, command.ability_id));
        return true;
    }

    internal static bool ToDNA(List<ShootData>? shoots, out dna.ingame.Replay.Shot shot)
    {
        shot = default;
        if (shoots == null)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "not initialized");
            return false;
        }
        // The arrays run in parallel: index i describes the same shot in each. Two shots give a
        // capacity of 2 and seven arrays of length 2.
        shot.turn_capacity = shoots.Count;
        shot.turn = [.. shoots.Select(s => s.turn)];
        // The id is narrowed from long, so it has to fit an int.
        shot.userid = [.. shoots.Select(s => (int)s.shot_userid)];
        shot.direction = [.. shoots.Select(s => s.direction)];
        shot.power_ratio = [.. shoots.Select(s => (float)s.power_ratio)];
        shot.horizontal_spin = [.. shoots.Select(s => (float)s.horizontal_spin)];
        shot.vertical_spin = [.. shoots.Select(s => (float)s.vertical_spin)];
        shot.abilityid = [.. shoots.Select(s => s.abilityid)];
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, CreateShootPhase);
    protected override void Shutdown() => shoots_ = null;

    bool CreateShootPhase(double time_step, out bool completed)
    {
        shoots_ = [];
        return completed = true;
    }
}
