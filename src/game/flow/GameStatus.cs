using Rules = rna.tessarunvald.GameplayParameter.Rules;

namespace com.tessarunvald.game;

/// <summary>Notes on the device how far the play has come, so that the next start can resume it or send its result.</summary>
public class Status : COM
{
    bool _writeReallyPlaying;
    /// <summary>Turns until a win is noted; 0 when none waits for that.</summary>
    int _turnsToWin;

    /// <summary>The server keeps the rooms of battles, and the green on which a lesson practises belongs to no stage.</summary>
    bool IsNoted => gameplay_parameter.rule is Rules.SingleTour or Rules.EventTour;

    public void NotifyCompletedStartATurn() => CheckWriteReallyPlaying();

    public void CheckWriteReallyPlaying()
    {
        // A play with a lesson is not saved turn by turn, so after an interruption it begins anew.
        if (!_writeReallyPlaying && IsNoted && !gameplay_parameter.IsTutorialPlay()) RunningPlay.Begin();
        _writeReallyPlaying = true;
    }

    /// <summary>The win is noted in the next turn: a log that ended earlier would lack the turn of the cup, and the replay its end.</summary>
    public void NotifyCupIn() => _turnsToWin = 2;

    /// <summary>The player has lost or given up.</summary>
    public void NotifyGameOver() => NoteResult(success: false);

    public void NotifyCompletedGame()
    {
        if (IsNoted && kernel.Tessarunvald.GetDNAResult(out var record)) kernel.UserConfig.SetUserStateAsCompleted(record);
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
        if (!IsNoted || !coms.TryGet(COMs.GameResult, out Result? result) || !result.CreateDNAResult(success, capture: false, out var record)) return;
        kernel.UserConfig.SetUserStateAsCompleted(record);
        if (coms.TryGet(COMs.GameContinue, out Continue? offer)) offer.NotifySavedLives();
    }
}
