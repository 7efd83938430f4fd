using apinetwork;
using apinetwork.logic;
using Zarvo.Engine;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.core.Path.PathType;

namespace sample;

/// <summary>Keeps logins under names, and switches to one of them. A login is a secret, so it stays enciphered on this machine.</summary>
public sealed class BackupUser : Behaviour
{
    public const string kWebDirectoryName = "backupuser/", kSuffix = ".bytes";

    public TextField? nameField;

    public static string CreateFileName(string name) => name + kSuffix;
    public static string CreateUrl(string name) => kx.core.Path.GetRootPath(ePersistentData) + kWebDirectoryName + CreateFileName(name);

    public void StartDownload() => WithName(StartDownload);
    public void StartUpload() => WithName(StartUpload);

    /// <summary>The present login stays unless the server accepts the kept one.</summary>
    public static void StartDownload(string name)
    {
        Log.Info($"Start Download:{CreateUrl(name)}");
        if (file.MsgPack.LoadFileAndDeserialize<dna.UserAuth>(kWebDirectoryName + name, ePersistentData, true) is not { } kept)
        {
            Log.Error($"There is no such backup {CreateUrl(name)}");
            End(false, 0);
            return;
        }
        Log.Info($"End Download:{CreateUrl(name)}");
        new LoginTrial().Send(new() { userUuid = kept.userUuId, signature = kept.signature }, _ => Install(kept), _ => End(false, 0));
    }

    public static void StartUpload(string name)
    {
        var login = ActiveSession.Auth.GetData();
        if (ActiveSession.Auth.IsNeedRegistUser())
        {
            Log.Warning("There is no login to keep.");
            End(false, 0);
            return;
        }
        file.MsgPack.SaveAndSerializeFile(login, kWebDirectoryName + name, ePersistentData, true);
        Log.Info($"gcsFilePath : {kWebDirectoryName}{CreateFileName(name)}");
        Log.Info("Uploads are not available: it stays on this machine.");
        End(true, login.userId);
    }

    public static void ShowPop(bool success, int userId) => Log.Info($"{(success ? "Success" : "Failure")}!! : {userId}");

    protected override void OnCreated() => Node.BindButtons(StartUpload, StartDownload);

    static void Install(dna.UserAuth kept)
    {
        var old = ActiveSession.Auth.GetData();
        ActiveSession.Auth.SetData(kept);
        ActiveSession.Auth.ResetSession();
        new GameStart().GameStartCheck(status =>
        {
            if (status == GameStart.GameStartStatus.eSuccess)
            {
                Log.Info("ユーザデータDL！");
                kernel.SceneManager.RequestReplaceScene(scene.IDs.kHome);
                End(true, kept.userId);
                return;
            }
            ActiveSession.Auth.SetData(old);
            End(false, 0);
        });
    }

    static void End(bool success, int userId)
    {
        ShowPop(success, userId);
        indicator.OSIndicator.Stop();
    }

    void WithName(Action<string> operation)
    {
        if (nameField is not { Content: { Length: > 0 } name }) return;
        if (!ToolSupport.IsPlainName(name))
        {
            Log.Warning("A name has only letters, digits, \"-\" and \"_\".");
            return;
        }
        ToolSupport.ShowBusySign();
        operation(name);
    }

    /// <summary>Authenticates without saving the session, and without the dialog that offers to begin anew when that fails.</summary>
    sealed class LoginTrial() : Endpoint<APIUserAuthRequest, APIUserAuthResponse>(
        Define.kAPIUserAuth, kx.gameplay.apinetwork.TokenControlType.Refresh, Traits.NeedsNoSession,
        Quiet(AUTH_BAD_UUID), Quiet(AUTH_BAD_SIGNATURE), Quiet(AUTH_NO_SUCH_USER_AUTH));
}
