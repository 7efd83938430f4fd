using com.data.update;
using kx.gameplay.database;

namespace apinetwork.logic;

/// <summary>Brings the master tables up to a version, and lets the services that keep master data rebuild themselves.</summary>
public sealed class MasterUpdate
{
    const int kAsyncProcessMax = 3;

    public delegate void FinishedDelegate(bool success);

    /// <summary>Reports once. A failed download changes neither a table nor the saved version.</summary>
    /// <param name="newVersion">The version to reach; with 0 the server is asked, whatever version is saved.</param>
    public void CheckAndVersionUpMaster(int newVersion, FinishedDelegate onDone)
    {
        var savedVersion = ActiveSession.System.serverVer.GetData().masterVersion;
        if (newVersion != 0 && savedVersion >= newVersion) Finish(onDone);
        else new APIGetMasterName().Send(new() { queryVersion = savedVersion }, Download, _ => onDone(false));

        void Download(APIGetMasterNameResponse names)
        {
            var version = names.common!.latestMasterVersion is > 0 and var latest ? latest : newVersion;
            var tables = new List<CommonInfoForNetwork>();
            DownloadQueue.Run(KnownTables(names.tableNameSet), kAsyncProcessMax, (name, report) =>
                new APIMasterdataGet().Send(new() { tableName = name }, table =>
                {
                    tables.Add(table);
                    report(table.tableName == name);
                }, _ => report(false)),
                success =>
                {
                    if (success && database.Manager.GetInstance().WriteMasterData(tables, version)) Finish(onDone);
                    else onDone(false);
                });
        }
    }

    /// <summary>Leaves out tables that this program does not have: it could not read their answers.</summary>
    internal static IEnumerable<string>? KnownTables(List<string>? names) =>
        names?.Where(name => name != null && database.Define.GetType(name) != null).Distinct();

    static void Finish(FinishedDelegate onDone)
    {
        var isTaken = kernel.COM.TryGetCOM<VersionUpdateHandler>(rna.GlobalCOM.Type.VersionUpdateHandler, out var handler) &&
            handler.NotifyUpdateMasterVersion(onDone);
        if (!isTaken) onDone(true);
    }
}
