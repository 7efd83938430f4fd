/*
 * Tests the sharing of a result or replay as a still or an animation. The first test plays a real
 * round and saves files to the picture folder. The others use Open, which puts a SizedShare on the
 * screen and hands it a Network: the first replaces the making of the animation by a byte array of
 * a chosen size, the second notes the posts and accepts or refuses them. Both can be set up per
 * test, and the outcome is read from the recorded posts and the number of times the share has
 * closed.
 */
using System.Reactive;
using System.Reactive.Linq;
using com.outgame.share;
using Qon.Library.Platform;
using Qon.Library.Platform.PostResult;
using Qon.Library.Platform.Service;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.net;
using Session = Qon.Library.Platform.Session.Session;

namespace Zarvo.Tests.outgame;

public class ShareTests
{
    const string Submit = "ButtonSubmit", Check = "/external/facebookUser/check";

    [Fact]
    public void A_cleared_stage_and_its_replay_are_saved_as_animations_where_no_network_is_set_up()
    {
        using var list = new StageList();
        var player = list.Player;
        list.ConnectToStorage();
        list.Open();
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kTessarunvald);
        // The data of this round is kept, because the second half of the test plays it back as a
        // replay.
        var replay = new Golfer(player).PlayToTheCup().replayData;
        player.Sees("Click to go on");
        SaveWith("base");
        player.Tap("Click to go on");
        player.Sees("Next stage");

        // In the battle before, this player was the second one.
        var session = kernel.Global.statesystem!.ingame_gameplay;
        // Leaves the session as a battle of two would, so the replay has to cope with these
        // remains when it starts.
        session.InitUser(2, 1);
        session.InitUser(1, 7, 1, 1, "second", 0, 1, mine: true);
        // The replay is handed over before the scene is requested, as that scene has to find it.
        kernel.Global.statesystem.replay.Set(replay);
        kernel.SceneManager.RequestReplaceScene(IDs.kTessarunvaldForReplay);
        player.Reaches(IDs.kTessarunvaldForReplay);
        player.Sees("ss_btn");
        player.Wait(8);
        SaveWith("ss_btn");

        // One file for each call of SaveWith. All must begin with the six-byte signature of a GIF,
        // so a still picture would fail here.
        var files = Directory.GetFiles(Folders.Pictures);
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.Equal("GIF89a"u8.ToArray(), File.ReadAllBytes(file)[..6]));

        void SaveWith(string button)
        {
            player.Tap(button);
            player.Sees("Save the picture");
            player.Wait(0.8f);
            player.Photograph("share");
            var preview = World.All<TextureImage>().Single(image => image.Node.Name == "RawImageShareThumbnail");
            // Remembers the current frame. The preview counts as moving once another texture has
            // taken its place.
            var shown = preview.Texture;
            player.Until(() => preview.Texture != shown, "the moving picture to move");
            player.Tap("GuardButton");
            player.Type(" Wow!");
            // Switches to the still and back, so the file written afterwards has to be an
            // animation again.
            player.Tap("Still picture");
            player.Tap("Moving picture");
            player.Tap(Submit);
            player.Sees("Saved!");
            // The caption goes to the clipboard, with the typed words at its end.
            Assert.EndsWith(" Wow!", Platform.Clipboard);
            player.Wait(0.5f);
            player.Photograph("saved");
            player.Tap("Show the folder");
            player.Logs("Opens file://");
        }
    }

    /// <summary>
    /// The limit itself is still allowed: an animation of exactly that many bytes is posted as it
    /// is, and one byte more turns it into a PNG.
    /// </summary>
    [Theory]
    [InlineData(ShareManager.kMaxTwitterBytes, PostDataType.AnimatedGif)]
    [InlineData(ShareManager.kMaxTwitterBytes + 1, PostDataType.Png)]
    public void Each_share_is_posted_once_and_an_animation_that_is_too_large_as_a_still(int bytes, PostDataType expected)
    {
        using var game = new Online();
        var network = new Network();
        var closed = 0;
        var share = Open(game, network, () => closed++);
        // The second share uses the same manager with a tiny animation. It must go out as a GIF
        // again, even if the first one had to fall back to a still.
        foreach (var size in (int[])[bytes, 10])
        {
            share.Bytes = size;
            share.OnPressedShare();
            game.Player.Tap(Submit);
            game.Player.Tap("OK");
            game.Player.Wait(1);
        }
        Assert.Equal([expected, PostDataType.AnimatedGif], network.Posts);
        Assert.Equal(2, closed);
    }

    [Fact]
    public void A_refused_post_is_not_reported_as_made_and_the_back_key_closes_the_share()
    {
        using var game = new Online();
        var closed = 0;
        var share = Open(game, new() { Accepts = false }, () => closed++);
        // Fails the test at once if the refused post is announced as done.
        share.OnPostShareExecuted = () => Assert.Fail("reported as posted");
        game.Player.Expect("post share data error!!");
        share.OnPressedShare();
        game.Player.Tap(Submit);
        game.Player.Sees("Oops!");
        // The key is pressed while the error message is open, and the share as a whole has to
        // close.
        game.Player.Key(KeyCode.Escape);
        game.Player.Until(() => closed == 1);
        Assert.False(share.IsPopupShareOpen());
    }

    [Fact]
    public void A_Facebook_sign_in_that_the_server_refuses_is_repeated_once_and_then_the_share_ends()
    {
        using var game = new Online();
        var network = new Network { SignIn = new Qon.Library.Platform.Session.Facebook(new("token")) };
        var closed = 0;
        game.Disturb = call => call.Path == Check ? ScriptedServer.Reply.Common(20602) : null;
        game.Player.Expect("");
        Open(game, network, () => closed++).OnPressedShare();
        game.Player.Tap("Still picture");
        game.Player.Tap(Submit);
        game.Player.Sees("can't reach Facebook");
        game.Player.Tap("OK");
        game.Player.Until(() => closed == 1);
        // One check for the first sign-in and one for the repetition. Since both are refused,
        // nothing may reach the network.
        Assert.Equal(2, game.CallsOf(Check));
        Assert.Empty(network.Posts);
    }

    static SizedShare Open(Online game, Network network, Action onClosed)
    {
        var share = kernel.COM.Add<SizedShare>(rna.GlobalCOM.Type.PopupSmall, true)!;
        // Initialize has to wait until the component has reached its Process state.
        game.Player.Until(() => share.condition == kx.gameplay.com.Component.Conditions.Process);
        share.Initialize(new ShareManager.ReplayShareParam("Ash", 1001, new Texture(4, 4), [], IsSupport: true));
        // Whatever service is asked for, the test's own network is returned, so nothing is really
        // posted.
        share.CreateService = _ => network;
        share.OnPostShareClose = onClosed;
        return share;
    }

    /// <summary>A manager whose animations have the size that the test needs.</summary>
    sealed class SizedShare : ShareManager
    {
        public int Bytes { get; set; } = 10;

        /// <summary>
        /// Completes before it returns, without looking at the frames. The bytes are all zero, as
        /// the tests depend on their number alone.
        /// </summary>
        protected override bool RequestCreateGifAnimation(RenderTarget[]? frames, Action<byte[]?> onCompleted)
        {
            onCompleted(new byte[Bytes]);
            return true;
        }
    }

    sealed class Network : ServiceBase
    {
        public bool Accepts { get; init; } = true;
        /// <summary>
        /// A Twitter session unless a test sets another one. Connect and Refresh both return it at
        /// once.
        /// </summary>
        public Session SignIn { get; init; } = new Qon.Library.Platform.Session.Twitter(new("1", "token", "secret"));
        public List<PostDataType> Posts { get; } = [];

        public override bool IsConfigured => true;
        public override bool HasConnected => true;

        public override IObservable<Session> Connect(Permission[] permissions) => Refresh();
        public override IObservable<Session> Refresh() => Observable.Return(SignIn);
        public override IObservable<Unit> Disconnect() => Observable.Return(Unit.Default);
        /// <summary>
        /// Ends without a result and records nothing, so a post without a picture would be missing
        /// from Posts.
        /// </summary>
        public override IObservable<IResult> PostMessage(string message) => Observable.Empty<IResult>();

        public override IObservable<IResult> PostData(PostDataType type, string message, byte[] bytes)
        {
            // Records the attempt before the result is known, so refused posts are listed as well.
            Posts.Add(type);
            return Observable.Return(new Qon.Library.Platform.PostResult.Twitter(Accepts, message));
        }
    }
}
