using scene;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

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
        player.Tap("Click to tee off!");
        // The log-in does not wait for the change of scene.
        player.Until(() => kx.gameplay.apinetwork.Manager.GetInstance().IsRequesting(out var isRequesting) && isRequesting);
        Assert.Equal(IDs.kTitle, kernel.Global.scenemanager!.active_scene_id);
        player.Reaches(IDs.kHome);

        // Players may send the log to the support, so it must not hold any secrets.
        var login = kernel.Global.statesystem!.userAuth.GetData();
        Assert.All([login.token, login.sessionId, login.signature], secret => Assert.DoesNotContain(player.Lines, line => line.Contains(secret)));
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
        player.Tap("Backup");
        player.Sees(player.DataFolder);
        player.Tap("Close");
        player.Tap("English");
        player.Tap("OK");
        player.GoesHomeFromTitle();

        player.Key(KeyCode.Escape);
        player.Tap("Yes");
        player.Reaches(IDs.kTitle);
        player.Key(KeyCode.Escape);
        player.Tap("Yes");
        Assert.Equal(0, player.Ends());
    }
}
