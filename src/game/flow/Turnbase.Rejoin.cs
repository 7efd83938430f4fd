using com.ingame.command;
using multiplay.turnmanager.fix.turnbased;

namespace com.tessarunvald.game;

// A game played alone is saved whenever the player is about to aim with something new: a turn, an item, a wind or a continue. A
// resumed game is restored from the snapshots in that file; its log is only carried on, so that the replay stays whole.

public partial class Turnbase
{
    readonly RejoinFile rejoin_file_ = new();
    bool valid_save_rejoin_ = true;

    // Neither a replay nor a tutorial is ever saved.
    public void NotifyPlayReplay() => valid_save_rejoin_ = false;
    public void NotifyPlayTutorial() => valid_save_rejoin_ = false;

    public void NotifyCompletedStartATurn() => SaveRejoinData();
    public void NotifyPlayWind() => SaveRejoinData();
    /// <summary>Returns whether the game has been saved with its new lives.</summary>
    public bool NotifyCompletedContinue() => SaveRejoinData();
    /// <summary>The chosen items have taken effect.</summary>
    public void NotifyPlayItem() => SaveRejoinData();

    /// <summary>Whether the counter is still inside the log that a resumed game has taken over.</summary>
    public bool IsRejoin(out bool rejoin)
    {
        rejoin = manager is Local local && local.IsRejoin();
        return manager is Local or Client;
    }

    /// <summary>Carries on the log of an interrupted game.</summary>
    public bool SetupRejoin(byte[]? binary_logger)
    {
        var saved = new Logger();
        var converter = new ingame.replay.CommandConverter();
        if (manager is not Local local || !saved.Init() || !saved.ImportBinary(binary_logger) || !local.SetupRejoin(saved)) return false;
        // The replay file lists the shots before the interruption too.
        return converter.Initialize(commandgen, saved) && converter.GetCommand<UserShotCommand>(out var shots)
            && shots.TrueForAll(game_shoot_!.AddShoot);
    }

    public bool CreateRejoinData(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && coms.TryGet(COMs.GameResult, out Result? game_result)
            && game_result.CreateDNAResult(false, false, out var so_far) &&
            new RejoinExporter().ToBinary(logger!, gameplay_parameter, coms, so_far, 1, out binary);
    }

    bool SaveRejoinData()
    {
        // A battle comes back through the relay, not from a file. What is tried in the editor must not replace an interrupted game.
        if (!IsInitialized() || !valid_save_rejoin_ || gameplay_parameter.IsEditMode() || manager is not Local local || local.IsRejoin())
            return false;
        local.ForceDispatchActiveClientCommands();
        if (CreateRejoinData(out var binary)) return rejoin_file_.Save(binary);
        kx.Log.Error(dna.LogChannel.kCOM, "The game could not be saved for resuming");
        return false;
    }
}
