using apinetwork;
using apinetwork.logic;
using apinetwork.serverstatus.v1;
using kx.gameplay.apinetwork;
using kx.gameplay.language;
using scene;
using Zarvo.Engine;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.net;

public sealed class LogInTests
{
    [Fact]
    public void Requests_at_the_first_start_share_one_registration_and_the_next_start_keeps_the_player()
    {
        using var game = new Online(logsIn: false);
        var answers = 0;
        for (var i = 0; i < 3; i++) new APIUserHomeGet().Send(new(), _ => answers++);
        game.Player.Until(() => answers == 3);
        var id = state.User.GetUserId();
        Assert.NotNull(state.UserInfo.GetIUser(id));

        game.StartAgain();
        game.LogIn();
        Assert.Equal((id, 1, 2), (state.User.GetUserId(), game.CallsOf(Define.kAPIUserRegister), game.CallsOf(Define.kAPIUserAuth)));
    }

    [Fact]
    public void A_session_that_the_server_has_ended_is_renewed_unseen()
    {
        using var game = new Online();
        ActiveSession.ChangeLogin(login => login.sessionId = "gone");
        game.Await<APIUserHomeGetResponse>(done => new APIUserHomeGet().Send(new(), done));
        Assert.Equal(2, game.CallsOf(Define.kAPIUserAuth));
    }

    [Fact]
    public void Without_a_connection_the_player_is_told_and_the_request_goes_again_afterwards_before_any_other()
    {
        using var game = new Online();
        game.Player.Expect("responseParam is null");
        var before = game.CallsOf(Define.kAPIUserHomeGet);
        List<string> answers = [];
        game.Disturb = _ => Online.Unreachable;
        new APIUserHomeGet().Send(new(), _ => answers.Add("first"));
        game.Player.Sees("Oops!");
        game.Player.Wait(5);
        Assert.Equal(3, game.CallsOf(Define.kAPIUserHomeGet) - before);

        game.Disturb = null;
        new APIUserHomeGet().Send(new(), _ => answers.Add("second"));
        game.Player.Wait(1);
        Assert.Empty(answers);
        game.Player.Key(KeyCode.Escape);
        game.Player.Until(() => answers.Count == 2);
        Assert.Equal(["first", "second"], answers);
    }

    [Fact]
    public void A_player_whom_the_server_has_lost_registers_anew()
    {
        using var game = new Online();
        game.StartAgain();
        var session = kernel.Global.statesystem;
        game.Disturb = _ => Reply.Common((int)AUTH_NO_SUCH_USER_AUTH);
        new APIUserHomeGet().Send(new(), null);
        game.Player.Sees("start anew");
        game.Disturb = null;
        game.Player.Wait(1);
        game.Player.Tap("Yes");
        game.Player.Until(() => kernel.Global.statesystem is { } next && next != session);
        game.Player.Reaches(IDs.kTitle);
        game.Player.Wait(1);
        game.LogIn();
        Assert.Equal(2, game.CallsOf(Define.kAPIUserRegister));
    }

    [Theory]
    [InlineData(Define.kAPIUserGameStart)]
    [InlineData(Define.kAPIUserDataGet)]
    [InlineData(Define.kAPIUserHomeGet)]
    public void Loading_the_home_data_ends_once_whichever_step_is_closed(string path)
    {
        using var game = new Online(logsIn: false);
        game.Player.Expect("GameStartCheck Error");
        game.Disturb = call => call.Path == path ? Reply.Common((int)MAINTENANCE_FUNCTION) : null;
        List<bool> reports = [];
        new com.data.HomeStore().RequestHomeData(skipGameStart: false, home => reports.Add(home != null));
        game.Player.Tap("CancelButton");
        game.Player.Until(() => reports.Count > 0);
        game.Player.Wait(1);
        Assert.Equal([path != Define.kAPIUserHomeGet], reports);
    }

    [Fact]
    public void Tables_that_the_disk_refuses_keep_nobody_from_home()
    {
        using var game = new Online();
        game.Player.Expect("could not be written");
        var tables = kx.core.Path.GetRootPath(kx.core.Path.PathType.eTemporaryCache) + "db";
        Directory.Delete(tables, recursive: true);
        File.WriteAllText(tables, "a file where a folder should be");
        ActiveSession.System.serverVer.SetData(new() { masterVersion = state.ServerVersion.kAllDownloadVer });
        game.StartAgain();
        game.LogIn();
        Assert.Equal(state.ServerVersion.kAllDownloadVer, ActiveSession.System.serverVer.GetData().masterVersion);
    }

    [Fact]
    public void Newer_texts_are_downloaded_and_kept_and_their_version_counts_only_when_all_have_come()
    {
        using var game = new Online();
        var language = AppText.GetLanguage();
        var list = PackInterface.PackRequest(new APILanguageVersionUpListResponse
        {
            common = new() { latestLanguageVersion = 7 }, updateTextTypeList = [(int)e_Common, (int)e_Item, (int)e_Error],
        })!;
        var text = PackInterface.PackRequest(new APILanguageDownloadResponse
        {
            common = new(), languageId = language, textType = (int)e_Error, textDataList = [new() { textId = 101, text = "Fore!" }],
        })!;
        var third = Reply.Common((int)MAINTENANCE_FUNCTION);
        game.Disturb = call => call.Path == Define.kAPILanguageVersionUpList ? new(list)
            : game.CallsOf(Define.kAPILanguageDownload) % 3 == 0 ? third : null;

        bool? success = null;
        new LanguageUpdate().VersionCheck(language, 7, result => success = result);
        game.Player.Tap("CancelButton");
        game.Player.Until(() => success == false);
        Assert.NotEqual(7, ActiveSession.System.langageVer.GetVersion(language));

        third = new(text);
        Assert.True(game.Await<bool>(done => new LanguageUpdate().VersionCheck(language, 7, done.Invoke)));
        game.StartAgain();
        Assert.Equal((7, "Fore!"), (ActiveSession.System.langageVer.GetVersion(language), AppText.GetText(TypeError.e_ErrorTitle)));
    }

    [Fact]
    public void Going_home_pings_except_from_the_title()
    {
        using var game = new Online();
        Assert.Equal([1, 1, 2], new[] { IDs.kHome, IDs.kSingleAreaSelect, IDs.kHome }.Select(next =>
        {
            kernel.SceneManager.RequestReplaceScene(next);
            game.Player.Reaches(next);
            return game.CallsOf(Define.kAPIUserRegularly);
        }));
    }

    [Theory]
    [InlineData("real", true, 1)]
    [InlineData("review", true, 2)]
    [InlineData("gone", false, 1)]
    public void The_status_check_switches_to_the_review_host_once_and_does_not_repeat_an_error(string server, bool completes, int calls)
    {
        using var game = new Online(logsIn: false);
        game.Player.Expect("Request error");
        game.Disturb = _ => server switch
        {
            "review" => new(PackInterface.PackRequest(new apinetwork.serverstatus.v1.Response { reviewFlag = true })!),
            "gone" => Online.Unreachable,
            _ => null,
        };
        var check = kernel.COM.Add<ServerStatus>(rna.GlobalCOM.Type.PopupSmall, true)!;
        game.Player.Until(check.IsInitialized);
        Assert.Equal(completes, game.Await<bool>(done =>
        {
            check.CompletedEvent += _ => done(true);
            check.FailedEvent += () => done(false);
            check.RequestGetStatus();
        }));
        Assert.Equal(calls, game.CallsOf(Define.kAPIServerStatus));
    }
}
