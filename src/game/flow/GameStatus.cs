using dna.ingame;

namespace com.tessarunvald.game;

/// <summary>Notes on the device how far the play has come, so that the next start can resume it or send its result.</summary>
public class Status : COM
{
    bool _writeReallyPlaying;

    /// <summary>Battles are not noted: the server keeps their rooms, and their results belong to no stage.</summary>
    bool IsBattle => gameplay_parameter.IsBattle();

    public void NotifyCompletedStartATurn() => CheckWriteReallyPlaying();

    public void CheckWriteReallyPlaying()
    {
        if (!_writeReallyPlaying && !IsBattle) kernel.Global.statesystem?.config.SetUserPlayState(UserPlayState.ReallyPlaying);
        _writeReallyPlaying = true;
    }

    public void NotifyCompletedGame()
    {
        if (!IsBattle && kernel.Tessarunvald.GetDNAResult(out var record)) kernel.UserConfig.SetUserStateAsCompleted(record);
    }

    /// <summary>A retry is a new play, and is noted again.</summary>
    public override bool InitialState()
    {
        _writeReallyPlaying = false;
        return true;
    }

    protected override bool SetupPhase() => true;
}
