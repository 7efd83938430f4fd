/*
 * Walks through the sample pages of the developer menu as a user would, by taps, drags and keys,
 * and checks what appears, what disappears and what must stay unchanged. Each test runs one
 * journey through several pages and leaves a page before it opens the next. Waits are mostly on a
 * visible condition or a log line, because loading and animation take several steps. Some checks
 * compare against a value read before the taps, such as the volume, the camera position or the
 * item table.
 */
using com.outgame.battle;
using sample;
using sample.soundtest;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using static dna.localdata.TutorialDefine;

namespace Zarvo.Tests.tools;

public class SampleTests
{
    [Fact]
    public void Popups_open_and_close()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Canvas popup");
        developer.Tap("Open");
        developer.Tap("content_button");
        developer.SeesNo("popup_close");
        developer.Tap("Release");
        developer.Tap("Open");
        // After Release the popup must not open again. The wait gives it time to appear, since its
        // absence straight after the tap would prove nothing.
        developer.Wait(1.2f);
        Assert.False(developer.IsShown("popup_close"));
        developer.LeavesTool();

        developer.OpensTool("Popup manager");
        developer.Tap("OpenButton");
        developer.Sees("A simple content.");
        developer.Tap("CloseButton");
        developer.SeesNo("A simple content.");
        developer.LeavesTool();

        developer.OpensTool("Small tools");
        developer.Tap("Debug popup");
        developer.Sees("needs no manager");
        developer.Tap("OK");
        developer.Tap("Popup with a long text");
        // The text is searched by its beginning among active nodes, as the whole of it is long.
        developer.Until(() => World.All<Text>(activeOnly: true).Exists(text => text.Content.StartsWith("UserRegister\n")));
        developer.Key(KeyCode.Escape);
        developer.Sees("MsgPack");
    }

    [Fact]
    public void Particles_lists_previews_and_pictures_answer()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Particles");
        developer.Tap("button_back");
        // The back button removes the back particles and must leave the front ones alive.
        developer.Until(() => World.Find("back_particle(Clone)") == null && World.Find("front_particle(Clone)") != null);
        developer.LeavesTool();

        developer.OpensTool("Particle events");
        developer.Until(() => World.Find("test_particle2d(Clone)")?.Get<ParticleSystem>().IsPlaying == true);
        developer.Tap("test_button");
        // One tap has two effects to wait for: the button is destroyed and the particle system,
        // still present, stops playing.
        developer.Until(() => World.Find("test_button") == null && !World.Find("test_particle2d(Clone)")!.Get<ParticleSystem>().IsPlaying);
        developer.LeavesTool();

        developer.OpensTool("Recycled lists");
        developer.Drag("Row 2", new(0, 600));
        developer.Drag("Tile 2", new(-600, 0));
        developer.Until(() => !developer.IsShown("Row 0") && !developer.IsShown("Tile 0"));
        developer.Photograph("scrolled");
        // Both lists together keep between 8 and 20 cells after scrolling, because cells that
        // leave the view are used again for new rows.
        Assert.InRange(World.All<sample.scroll.SampleCell>().Count, 8, 20);
        developer.LeavesTool();

        developer.OpensTool("Stage previews");
        foreach (var button in (string[])["Next stage", "Next stage", "Clear", "Next stage"])
        {
            // The position is taken before the tap, so the camera has to move away from it for
            // each next stage. Clear promises no move and is not waited for.
            var place = ToolSupport.MainCamera!.Node.Position;
            developer.Tap(button);
            if (button != "Clear") developer.Until(() => ToolSupport.MainCamera.Node.Position != place);
        }
        developer.LeavesTool();

        developer.OpensTool("Character icons");
        developer.Until(() => World.All<TextureImage>().Count(image => image.Texture is RenderTarget) == 6);
        developer.Photograph("icons");
        developer.LeavesTool();

        developer.OpensTool("Off-screen picture");
        var picture = World.Find("raw_image")!.Get<TextureImage>();
        developer.Key(KeyCode.Space);
        developer.Until(() => picture is { Enabled: true, Texture: not null });
        developer.Photograph("cube");
        developer.Key(KeyCode.D);
        // Checked without a wait: the key must hide the picture at once.
        Assert.False(picture.Enabled);
        developer.LeavesTool();

        developer.OpensTool("Web view");
        developer.Tap("From the top");
        var page = (RectNode)World.Find("webview_parent")!;
        // Asks for a slide from the left while the one from the top is still running. X stays 0
        // and Y stays above 0, so the second request must not disturb the first.
        World.All<SampleWebviewMain>()[0].OnWebviewInLeft();
        Assert.True(page.Anchored is { X: 0, Y: > 0 });
        developer.Until(() => page.Anchored == Vec2.Zero);
        developer.Tap("Close");
        Assert.False(page.Active);
    }

    [Fact]
    public void Every_button_of_the_sound_test_works_and_the_volumes_come_back()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Sound");
        var music = kernel.Global.soundmanager!.BGM;
        // Read before any operation, because leaving the page has to bring back exactly this
        // volume.
        var volume = music.GetMasterVolume();
        developer.Tap("BGM1Play");
        developer.Until(() => kx.gameplay.sound.SoundSystem.GetInstance()!.BGMContain("bgm_selectstage"));
        // While the sound system is disposed, taps still try to play their sounds.
        developer.Expect("system_ is null");
        // The buttons carry the method names of the operations, so this list also finds their
        // labels.
        foreach (var operation in SoundTest.Operations) developer.ScrollsToAndTaps(operation.Method.Name);
        developer.ScrollsToAndTaps("BGMVolumeMin");
        Assert.Equal(0, music.GetMasterVolume());
        developer.ScrollsToAndTaps("JinglePlay");
        developer.Wait(0.2f);
        // The jingle is paused in the middle of playing. Leaving the page must still remove it
        // from the playing sounds, which the last check on the sound effects confirms.
        developer.ScrollsToAndTaps("SEPause");
        developer.LeavesTool();
        Assert.Equal(volume, music.GetMasterVolume());
        Assert.DoesNotContain("jingle_cutin_clear_stage",
            kx.gameplay.sound.SoundSystem.GetInstance()!.GetPlayingSoundList((int)kx.gameplay.sound.Settings.CategoryId.eSE));

        developer.OpensTool("Movies");
        developer.Tap("Play");
        developer.Logs("PlayMovie Start");
        developer.Wait(1);
        developer.Photograph("movie");
        developer.Logs("PlayMovie End");
    }

    [Fact]
    public void The_small_tools_change_what_they_should_and_no_more()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Tutorials");
        // The four calls build on each other. Finished goes from FlyShot to both, then to Golo,
        // then to none. The value for the HUD stays at FlyShot when Golo is added, moves to Golo
        // when FlyShot is taken away, and ends at eBase rather than eNone.
        Switch("eFlyShot", OutGameTypes.eFlyShot, OutGameTypes.eFlyShot);
        Switch("eGoloHorizontally", OutGameTypes.eFlyShot | OutGameTypes.eGoloHorizontally, OutGameTypes.eFlyShot);
        Switch("eFlyShot", OutGameTypes.eGoloHorizontally, OutGameTypes.eGoloHorizontally);
        Switch("eGoloHorizontally", OutGameTypes.eNone, OutGameTypes.eBase);
        // The table names movies with another extension, which is replaced by .webp before the
        // file is looked up in the package.
        Assert.All(MovieUrlDict.Values, path => Assert.True(File.Exists(Path.Combine(Folders.Package, Path.ChangeExtension(path, ".webp"))), path));
        developer.Tap("eFire/Playbutton");
        developer.Until(() => World.All<kx.gameplay.movie.VideoPlay>() is [{ State: kx.gameplay.movie.VideoPlay.PlayState.Playing }]);
        // The player must remove itself when the movie ends.
        developer.Until(() => World.All<kx.gameplay.movie.VideoPlay>() is []);
        developer.LeavesTool();

        developer.OpensTool("Ability and item");
        foreach (var label in (string[])["No ability", "Chara Ability 1", "Chara Ability 2", "Chara Ability 3", "No item", "Item On"])
            developer.Tap(label);
        // The last taps chose ability 3 and an item, yet the values read here are 0 and false.
        Assert.Equal((0, false), (SampleDebugSelectNewInGameAbilityAndItem.GetCharacterAbility(), SampleDebugSelectNewInGameAbilityAndItem.IsItem()));
        developer.LeavesTool();

        developer.OpensTool("Small tools");
        developer.Expect("Test Start");
        var items = Items();
        developer.Tap("Item table test");
        developer.Logs("info.nameTextId : 9999999");
        // The test logs a changed name id, 9999999, but the table must read the same afterwards.
        Assert.Equal(items, Items());
        // There are not enough gems for all purchases, and no dialog may wait for an answer.
        kernel.COM.Delete(rna.GlobalCOM.Type.ErrorHandler);
        // These lines are announced before the tap because the purchases log them while they run.
        foreach (var line in (string[])["error handler not initialized", "APIItemShopPurchaseResponse is null", "complete!!!"])
            developer.Expect(line);
        developer.Tap("Buy every item");
        developer.Logs("complete!!!");

        // Joins the name ids of all rows into one string, so a change in any row or in their order
        // shows up.
        static string Items() => string.Join(' ', database.table.MItemData.GetMItemData().GetDNAInfoDict().Values.Select(row => row.nameTextId));

        void Switch(string cell, OutGameTypes finished, OutGameTypes forHud)
        {
            developer.Tap(cell + "/Toggle");
            // Loads the data anew after the tap, so the check covers what was saved and not just
            // what the page shows.
            var saved = new rna.localdata.Tutorial().LoadData();
            Assert.Equal(((int)finished, (int)forHud), (saved.OutGameTypes, saved.OutGameTypesForUITypes));
        }
    }

    [Fact]
    public void The_matching_test_joins_a_room_and_leaves_it_also_with_its_page()
    {
        using var developer = Journey.StartAsDeveloper();
        Join();
        developer.LeavesTool();
        // The first visit ends by closing the page, which has to leave the room too. The second
        // ends with the page's own button.
        Assert.Null(kernel.Global.multiplayer!.GetLobby());
        Join();
        developer.Tap("退室");
        Sees("ログアウト完了");

        void Join()
        {
            developer.OpensTool("Matching");
            // A player can only join when the battle modes are known.
            developer.Until(() => Multiplay.GetBattleInfo() != null);
            developer.Wait(1);
            developer.Tap("ランダム参加");
            Sees("参加人数 : 1");
        }

        // The relay answers in real time, so steps have to wait for it.
        void Sees(string text) => developer.Until(() =>
        {
            // Each check sleeps 15 ms of real time, which gives the relay a chance to answer
            // between steps.
            Thread.Sleep(15);
            return developer.IsShown(text);
        }, text);
    }
}
