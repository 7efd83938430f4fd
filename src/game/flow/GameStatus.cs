using dna.ingame;

namespace com.tessarunvald.game;

/// <summary>Notes on the device how far the play has come, so that the next start can resume it or send its result.</summary>
public class Status : COM
{
    bool _writeReallyPlaying;
    /// <summary>Turns until a win is noted; 0 when none waits for that.</summary>
    int _turnsToWin;

    /// <summary>Battles are not noted: the server keeps their rooms, and their results belong to no stage.</summary>
    bool IsBattle => gameplay_parameter.IsBattle();

    public void NotifyCompletedStartATurn() => CheckWriteReallyPlaying();

    public void CheckWriteReallyPlaying()
    {
        if (!_writeReallyPlaying && !IsBattle) kernel.Global.statesystem?.config.SetUserPlayState(UserPlayState.ReallyPlaying);
        _writeReallyPlaying = true;
    }

    /// <summary>The win is noted in the next turn: a log that ended earlier would lack the turn of the cup, and the replay its end.</summary>
    public void NotifyCupIn() => _turnsToWin = 2;

    /// <summary>The player has lost or given up.</summary>
    public void NotifyGameOver() => NoteResult(success: false);

    public void NotifyCompletedGame()
    {
        if (!IsBattle && kernel.Tessarunvald.GetDNAResult(out var record)) kernel.UserConfig.SetUserStateAsCompleted(record);
    }

    /// <summary>A retry is a new play, and is noted again.</summary>
    public override bool InitialState()
    {
        _writeReallyPlaying = false;
        _turnsToWin = 0;
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, NoteWinPhase);

    bool NoteWinPhase(double time_step, out bool completed)
    {
        if (_turnsToWin > 0 && --_turnsToWin == 0) NoteResult(success: true);
        return completed = true;
    }

    /// <summary>Notes what the screen says already. The result that is built at the end of the game takes its place.</summary>
    void NoteResult(bool success)
    {
        if (!IsBattle && coms.TryGet(COMs.GameResult, out Result? result) && result.CreateDNAResult(success, capture: false, out var record))
            kernel.UserConfig.SetUserStateAsCompleted(record);
    }
}
