/*
 * Plays a cut-in of two pictures inside the running home scene, turns its pages forward, back and
 * forward again, and closes it by a tap on the picture.
 */
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.game;

public class PagedCutInTests
{
    [Fact]
    public void The_pages_are_turned_both_ways_and_given_back_after_the_last()
    {
        using var player = PlainScene.Start(scene.IDs.kHome);
        player.Reaches(scene.IDs.kHome);
        var cutIn = new com.cutin.Simple();
        var turned = new List<int>();
        var isDone = false;
        Assert.True(cutIn.InitializeComponent() && cutIn.InitializeOrder(100));
        cutIn.ChangedPageCallback = turned.Add;
        cutIn.CompletedCallback = () => isDone = true;
        player.Until(() =>
        {
            // The condition does the work too: each check processes the cut-in by one step until
            // it is initialized.
            cutIn.Process(Time.Step);
            return cutIn.IsInitialized();
        });
        var album = new Node("album").WithChildren(Kit.Treasure("one", "heart", 300), Kit.Treasure("two", "gem", 300));

        Assert.True(cutIn.Play([.. album.Children]));
        player.Tap("arrow_R");
        player.Until(() => !cutIn.IsPlayPaging());
        Assert.True(cutIn.RequestReturnPage());
        player.Until(() => !cutIn.IsPlayPaging());
        player.Tap("arrow_R");
        player.Until(() => !cutIn.IsPlayPaging());
        player.Tap("pic_position/btn");

        // The first page is reported as well, hence the leading 0. Both pictures must be children
        // of the album again.
        Assert.Equal([0, 1, 0, 1], turned);
        Assert.Equal((true, 2), (isDone, album.Children.Count));
        cutIn.Shutdown();
    }
}
