namespace apinetwork.logic;

/// <summary>Replaces the player's tables with the server's.</summary>
public sealed class UserDataUpdate
{
    const int kAsyncProcessMax = 3;

    FinishedDelegate? onDone_;

    public delegate void FinishedDelegate(bool success);

    public void RequestNewUserData(FinishedDelegate onDone)
    {
        onDone_ = onDone;
        new APIUserDatanameGet().Send(
            new(), names => DownloadQueue.Run(MasterUpdate.KnownTables(names.tableNameSet), kAsyncProcessMax, Download, CallBackFinish),
            _ => CallBackFinish(false));
    }

    /// <summary>Replaces only what a battle changes. The server settles one even when this player reports nothing, as after a forfeit.</summary>
    public static void RequestBattleData(Action<bool> onDone) =>
        DownloadQueue.Run(["i_user_money", "i_user_battle_mode_record", "i_user_battle_total_record"], kAsyncProcessMax, Download, onDone);

    /// <summary>Reports to the waiting caller, once.</summary>
    public void CallBackFinish(bool success) => Interlocked.Exchange(ref onDone_, null)?.Invoke(success);

    static void Download(string name, Action<bool> report) => new APIUserDataGet().Send(new() { tableName = name }, table =>
    {
        // Rows that could not be saved still count, and the next log-in brings them again.
        database.Manager.GetInstance().GetDBDataDynamic(name)!.WriteNetworkData(table);
        report(true);
    }, _ => report(false));
}
