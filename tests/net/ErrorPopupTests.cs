using apinetwork.enums;
using com.error;
using com.hud.popup;
using kx.gameplay.apinetwork;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.net;

public sealed class ErrorPopupTests
{
    const string Oops = "Something went wrong";

    static Handler Errors => Handler.Current!;

    [Fact]
    public void Failures_of_one_status_share_a_popup_and_others_wait()
    {
        using var player = Start();
        List<int> handled = [];
        foreach (var status in new[] { 20001, 20002, 20001 })
            Assert.True(Errors.NotifyAPIError(Failure(status, messageId: status == 20001 ? 102 : 105), () => handled.Add(status)));

        player.Sees(Oops);
        Assert.Empty(handled);
        player.Key(KeyCode.Escape);
        player.Sees("check your connection");
        Assert.Equal([20001, 20001], handled);
        player.Key(KeyCode.Escape);
        player.Until(() => handled.Count == 3);
    }

    [Theory]
    [InlineData(0), InlineData(2), InlineData(60)]
    public void A_change_of_scene_neither_loses_a_failure_nor_blocks_the_next(int steps)
    {
        using var player = Start();
        var handled = 0;
        Errors.NotifyAPIError(Failure(20001), () => handled++);
        player.Step(steps);
        kernel.SceneManager.RequestReplaceScene(IDs.kMaintenance);
        player.Reaches(IDs.kMaintenance);
        Errors.NotifyAPIError(Failure(20001), () => handled++);
        player.Tap("CancelButton");
        player.Until(() => handled == 2);
    }

    [Fact]
    public void A_friends_server_that_is_gone_leaves_a_way_to_the_title_which_names_it_and_stays()
    {
        const string silence = "https://friend.example:7840 doesn't answer";
        using Line line = new();
        using var player = Journey.Start(() =>
        {
            line.PlugIn();
            apinetwork.Define.JoinedServer = "https://friend.example:7840";
            Journey.OpenTitle();
        });
        player.GoesHomeFromTitle();
        player.ExpectAllButExceptions();
        line.Disturb = _ => Online.Unreachable;
        player.Tap("News");
        player.Sees(silence);
        Assert.False(player.IsShown(Oops));
        player.Wait(1);
        player.Photograph("silent server");
        player.Tap("Try again");
        player.SeesNo(silence);
        player.Sees(silence);
        player.Tap("To the title");

        player.Reaches(IDs.kTitle);
        for (var i = 0; i < 2; i++)
        {
            player.Tap("Click to tee off!");
            player.Sees(silence);
            player.Wait(1);
            player.Photograph("silent server at the title");
            player.Tap("CancelButton");
        }
        line.Disturb = null;
        player.Tap("Click to tee off!");
        player.Reaches(IDs.kHome);
    }

    [Fact]
    public void Who_has_tried_too_many_transfer_codes_is_told_so_and_may_go_on_later()
    {
        using Line line = new();
        using var player = Journey.Start(() =>
        {
            line.PlugIn();
            apinetwork.Define.JoinedServer = "https://friend.example:7840";
            Journey.OpenTitle();
        });
        player.Expect("responseParam is null");
        line.Disturb = call => call.Path == apinetwork.Define.kAPIAccountlinkCodePut ? new([], 429) : null;
        player.Tap("AccountBtn");
        player.Tap("BtnInputTakeOver");
        player.Tap("AdministerSentCode");
        player.Type("ABCD");
        player.Key(KeyCode.Enter);
        player.Type("secret word");
        player.Key(KeyCode.Enter);
        player.Sees("Too many tries.");
        player.Tap("CancelButton");
        player.SeesNo("Too many tries.");
        line.Disturb = null;
        player.Tap("Sign in");
        player.Sees("The code or the password is wrong.");
    }

    [Fact]
    public void A_fatal_error_restarts_after_its_popup()
    {
        using var player = Start();
        var session = kernel.Global.statesystem;
        var isHandled = false;
        Errors.NotifyAPIFatalError(Failure(10002), () => isHandled = true);
        player.Sees(Oops);
        Assert.Same(session, kernel.Global.statesystem);
        player.Key(KeyCode.Escape);
        player.Until(() => isHandled && kernel.Global.statesystem is { } next && next != session);
    }

    [Fact]
    public void A_player_whom_the_server_does_not_know_may_begin_anew()
    {
        using var player = Start();
        var session = kernel.Global.statesystem!;
        session.userAuth.SetData(new() { userId = 77 });
        Errors.NotifyAPIFatalError(Failure((int)StatusDefines.StatusCodeType.AUTH_NO_SUCH_USER_AUTH), () => { });
        player.Sees("start anew");
        player.Tap("Yes");
        player.Until(() => kernel.Global.statesystem is { } next && next != session);
        Assert.NotEqual(77, state.User.GetUserId());
    }

    [Fact]
    public void A_closed_function_leads_home_and_is_explained_there()
    {
        using var player = Start();
        var failure = Failure(HttpParam.MAINTENANCE_FUNCTION_ERROR);
        failure.statusCodeMapping![failure.Status] = new(false, Options.MaintenanceFunction | Options.MaintenanceFunctionAfterTransitionHandling);
        Errors.NotifyAPIError(failure, () => { });
        player.Reaches(IDs.kHome);
        Assert.True(Errors.NotifyTransitionToHome());
        player.Sees("We'll be back at about");
        player.Wait(1);
        player.Photograph("closed function");
        Assert.False(Errors.NotifyTransitionToHome());
    }

    [Fact]
    public void A_total_maintenance_is_remembered_until_it_is_cleared()
    {
        using var player = Start();
        Errors.NotifyAPIError(Failure(HttpParam.MAINTENANCE_ALL_ERROR), () => Assert.Fail("No request reports any more."));
        player.Reaches(IDs.kMaintenance);

        player.StartAgain(() => PlainScene.Open(IDs.kMaintenance));
        player.Reaches(IDs.kMaintenance);
        Assert.True(Errors.GetMaintenanceInformation(out var info));
        kernel.Popup.RequestPlayIn<TotalMaintenanceBoard>(FrameType.Separate, HeaderType.Separate, (_, board) =>
        {
            board.SetMaintenance(info);
            board.ClickRefreshButtonEvent = () => Errors.NotifyOpenMaintenance();
        });
        player.Tap("Look again");
        player.Reaches(IDs.kStartingLogo);
        Assert.False(Errors.CheckTotalMaintenance());
    }

    [Theory]
    [InlineData(AppVersionStatusType.OptionalUpdate)]
    [InlineData(AppVersionStatusType.ForceUpdate)]
    public void Only_an_optional_update_can_be_put_off(AppVersionStatusType type)
    {
        using var player = Start();
        // From here the back key would lead home.
        kernel.SceneManager.RequestReplaceScene(IDs.kSingleAreaSelect);
        player.Reaches(IDs.kSingleAreaSelect);
        SetStorePage("https://store.zarvo.example");
        var goesOn = false;
        Errors.NotifyCheckUpdate(new((int)type, ""), () => goesOn = true);
        player.Tap("Update");
        player.Key(KeyCode.Escape);
        player.Wait(1);
        player.Reaches(IDs.kSingleAreaSelect);
        player.Sees(type == AppVersionStatusType.OptionalUpdate ? "A new version is here" : "The older one needs an update.");
        Assert.Equal(type == AppVersionStatusType.OptionalUpdate, player.IsShown("Continue"));
        if (type == AppVersionStatusType.OptionalUpdate) player.Tap("Continue");
        Assert.Equal(type == AppVersionStatusType.OptionalUpdate, goesOn);
    }

    [Fact]
    public void A_forced_update_without_a_safe_store_page_ends_the_program()
    {
        using var player = Start();
        SetStorePage("file:///etc/passwd");
        Errors.NotifyCheckUpdate(new((int)AppVersionStatusType.ForceUpdate, ""), null);
        player.Tap("OK");
        Assert.Equal(0, player.Ends());
    }

    static void SetStorePage(string address)
    {
        database.table.MConfigData.GetMConfigData()
            .WriteData(new() { configKeyType = dna.ConfigKey.kStoreUrlForAndroid, clientUseFlg = true, value = address });
        Assert.True(kernel.COM.TryGetCOM<com.config.Manager>(rna.GlobalCOM.Type.ConfigManager, out var config) && config.Reload());
    }

    static Journey Start([System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var player = PlainScene.Start(IDs.kTitle, name);
        player.Reaches(IDs.kTitle);
        return player;
    }

    static HttpParam Failure(int status, int messageId = 102) => new()
    {
        responseParam = new()
        {
            common = new()
            {
                status = status, titleTextId = 101, messageTextId = messageId,
                maintenanceInfo = new() { outlineTextId = 101, descriptionTextId = 104, endDatetime = 1_800_000_000 },
            },
        },
    };
}
