/*
 * Takes a player through the title: accepting the texts, logging in, and the tools in its corners.
 * Journey starts the game and can start it again, which shows what has been remembered from the
 * earlier run. Where the log-in must fail, a Line stands between the game and its server and swaps
 * the answers. Journey.Ends gives the exit code when the game is expected to close.
 */
using apinetwork;
using kx.gameplay.apinetwork;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using static apinetwork.enums.StatusDefines.StatusCodeType;

namespace Zarvo.Tests.outgame;

public class TitleTests
{
    [Fact]
    public void Each_text_is_asked_for_until_it_is_accepted_and_never_again()
    {
        using var player = Journey.Start();
        player.Reaches(IDs.kTitle);
        player.Tap("Click to tee off!");
        player.Sees("Play fair");
        player.Tap("Accept");
        player.Sees("Privacy");
        // Refusing the second text goes back to the title. The next tap asks for that text only,
        // because the first acceptance has already been kept.
        player.Tap("NotAccept");

        player.Tap("Click to tee off!");
        player.Sees("Privacy");
        player.Tap("Accept");
        player.Reaches(IDs.kHome);
        player.Tap("CancelButton");
        var id = state.User.GetUserId();
        player.Tap("HomeArrowR");
        player.Wait(1);
        player.Sees("Same holes");

        player.StartAgain(Journey.OpenTitle);
        player.Sees($"{id}");
        // No text may come up now. The tap alone starts the log-in, which has to be running while
        // the title is still the active scene.
        player.Tap("Click to tee off!");
        // The log-in does not wait for the change of scene.
        player.Until(() => kx.gameplay.apinetwork.Manager.GetInstance().IsRequesting(out var isRequesting) && isRequesting);
        Assert.Equal(IDs.kTitle, kernel.Global.scenemanager!.active_scene_id);
        player.Reaches(IDs.kHome);

        // Players may send the log to the support, so it must not hold any secrets.
        var login = kernel.Global.statesystem!.userAuth.GetData();
        Assert.All([login.token, login.sessionId, login.signature], secret => Assert.DoesNotContain(player.Lines, line => line.Contains(secret)));
    }

    /// <summary>
    /// A null scene means that the button ends the game, as an old version cannot go on. After a
    /// lost connection the button leads on to the home screen; the other two cases go back to the
    /// title.
    /// </summary>
    [Theory]
    [InlineData(0, "Something went wrong", "CancelButton", IDs.kHome)]
    [InlineData((int)INVALID_PARAMETER, "Something went wrong", "CancelButton", IDs.kTitle)]
    [InlineData((int)MAINTENANCE_ALL, "We'll be back", "Look again", IDs.kTitle)]
    [InlineData((int)APP_UPDATE_REQUIRED, "The older one needs an update", "OK", null)]
    public void A_log_in_that_fails_while_the_title_leaves_is_explained_and_leaves_a_way_on(int status, string message, string button, IDs? next)
    {
        using Line line = new();
        using var player = Journey.Start(Start);
        player.ExpectAllButExceptions();
        // The first run accepts the texts and reaches home. After the second start a tap on the
        // title therefore goes straight to the log-in, which is the call that shall fail.
        player.GoesHomeFromTitle();
        player.StartAgain(Start);
        player.Reaches(IDs.kTitle);
        // Status 0 stands for a server that is gone.
        var failure = status == 0 ? Online.Unreachable : new(PackInterface.PackRequest(new ResponseBase
        {
            common = new()
            {
                status = status, titleTextId = 101, messageTextId = 102,
                maintenanceInfo = new() { outlineTextId = 101, descriptionTextId = 104, endDatetime = 1_800_000_000 },
            },
        })!);
        // The status check is let through, because the title needs its answer before the log-in.
        line.Disturb = call => call.Path == Define.kAPIServerStatus ? null : failure;
        player.Tap("Click to tee off!");
        player.Sees(message);
        // It must outlast the change of scene.
        player.Wait(2);
        player.Sees(message);
        // The server must answer again before the button is tapped, or the way on would fail as
        // well.
        line.Disturb = null;
        player.Tap(button);
        if (next is { } scene) player.Reaches(scene);
        else Assert.Equal(0, player.Ends());

        void Start()
        {
            // Each start needs the line plugged in again, before the title makes its first call.
            line.PlugIn();
            Journey.OpenTitle();
        }
    }

    [Fact]
    public void The_tools_of_the_title_return_to_it_and_the_back_key_ends_the_game()
    {
        using var player = Journey.Start(Journey.OpenTitle);
        player.Sees($"ver{Platform.Version}");
        Assert.False(player.IsShown("()"));
        player.Tap("Tidy up");
        player.Tap("Yes");
        player.Sees("All tidy!");
        player.Key(KeyCode.Escape);
        Assert.Equal(state.ServerVersion.kAllDownloadVer, kernel.Global.statesystem!.serverVer.GetData().masterVersion);

        player.Tap("Support");
        player.Sees("No mail can be written from here.");
        player.Tap("Yes");
        player.Logs("Opens file://");
        // Whoever reads the log there finds the times of his own clock.
        var zone = DateTimeOffset.UnixEpoch.ToOffset(TimeZoneInfo.Local.BaseUtcOffset);
        // The first line of the log holds the offset from UTC without summer time, for example "
        // +01:00" and a tab.
        Assert.Contains($"{zone: zzz}\t", File.ReadLines(Vyl.Logger.LoggerManager.GetLogFileList(needSort: false, isAsc: false)![0]).First());
        player.Tap("Backup");
        player.Sees(player.DataFolder);
        player.Tap("Close");
        player.Tap("English");
        player.Tap("OK");
        player.GoesHomeFromTitle();

        // At home the back key leads to the title; only there does it end the game. Both ask
        // first.
        player.Key(KeyCode.Escape);
        player.Tap("Yes");
        player.Reaches(IDs.kTitle);
        player.Key(KeyCode.Escape);
        player.Tap("Yes");
        Assert.Equal(0, player.Ends());
    }
}
