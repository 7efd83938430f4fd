namespace com.tessarunvald.game;

/// <summary>Keeps the replay file of the game that ended last, for the editor, if it was won.</summary>
public class BackupReplay : COM
{
    byte[]? _backupReplay;

    public void NotifyRequestSaveGame()
    {
        _backupReplay = null;
        if (kernel.Tessarunvald.GetDNAResult(out var result) && result.clearFlg && coms.TryGet(COMs.GameTurnbase, out Turnbase? turnbase))
            turnbase.CreatePlayData(out _backupReplay);
    }

    public bool GetBackupReplayBinary([NotNullWhen(true)] out byte[]? binary) => (binary = _backupReplay) != null;

    public void Clear() => _backupReplay = null;

    protected override bool SetupPhase() => true;
    protected override void Shutdown() => _backupReplay = null;
}
