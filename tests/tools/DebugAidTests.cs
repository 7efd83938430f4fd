/*
 * Tests the debug aids at two levels. The first tests build an aid by hand and feed it fixed input
 * through the two doubles at the end of the class: a clock set by hand and an overlay that records
 * text. The later ones start a developer journey and use the aids through their page or load real
 * assets. Score board values, the server address and the kernel globals are static, so the tests
 * depend on the order in which they set, read and restore them.
 */
using com.debug;
using debug;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Tests.tools;

public class DebugAidTests
{
    /// <summary>
    /// Five draws give three recorded texts: the draw before Init and the one after Shutdown add
    /// nothing.
    /// </summary>
    [Fact]
    public void The_score_board_makes_its_text_anew_only_when_a_value_has_changed()
    {
        var board = new MultiplayScoreBoard();
        var overlay = new TextOverlay();
        board.Draw(overlay);
        MultiplayScoreBoard.Init(1);
        board.Draw(overlay);
        board.Draw(overlay);
        MultiplayScoreBoard.team_has_cup![1] = true;
        MultiplayScoreBoard.user_name![0] = "Mayo";
        MultiplayScoreBoard.user_life![0] = 3;
        board.Draw(overlay);
        MultiplayScoreBoard.Shutdown();
        board.Draw(overlay);

        Assert.Equal(3, overlay.Drawn.Count);
        // Same compares references, so the second draw must hand out the very string of the first.
        // Equal text built anew would fail here.
        Assert.Same(overlay.Drawn[0].Text, overlay.Drawn[1].Text);
        Assert.Equal(("TEAM A: SCR=0 / CUP_SCR=0 / HAS CUP =  \nTEAM B: SCR = 0 / CUP_SCR = 0 / HAS CUP = *\n" +
            "USER[Mayo]: TEAM_ID = 0 / LIFE = 3 / ORDER = 0", 18), overlay.Drawn[2]);
    }

    [Fact]
    public void The_frame_rate_is_the_count_of_the_last_second()
    {
        var clock = new HandClock();
        var counter = new FrameRateCounter(clock);
        counter.Init();
        for (var frame = 1; frame <= 45; frame++)
        {
            // Integer division puts frame 29 at 966 ms and frame 30 at 1000 ms, so the rate stays
            // 0 until the first second is full. Frame 45 is at 1500 ms, before a second one ends,
            // so the rate must hold at 30.
            clock.Milliseconds = frame * 1000 / 30;
            counter.Process();
            Assert.Equal(frame < 30 ? 0 : 30, counter.frame_rate);
        }
    }

    [Fact]
    public void The_safe_area_gives_its_share_of_the_screen_as_anchors()
    {
        // The area starts at 102 and is 2136 high, so the anchors are 102 / 2340 = 0.0436 and (102
        // + 2136) / 2340 = 0.9564. The width fills the screen and gives 0 and 1.
        var (min, max) = SafeAreaVisualizer.GetAnchors(new(0, 102, 1080, 2136), new(1080, 2340));
        Assert.Equal((0, 0.0436f, 1, 0.9564f), (min.X, MathF.Round(min.Y, 4), max.X, MathF.Round(max.Y, 4)));
        Assert.False(new SafeAreaVisualizer().PlayToggle());
    }

    /// <summary>
    /// Ten updates with two buttons make 20 clicks, so each button is clicked once per update on
    /// average, the one under "above" included. A remote address or a disabled driver must give
    /// none.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:7840", true, 20)]
    [InlineData("http://127.0.0.1:7840", false, 0)]
    [InlineData("https://example.org:7840", true, 0)]
    public void Automatic_touches_click_covered_buttons_too_but_only_when_enabled_and_on_this_machine(string server, bool isEnabled, int expected)
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(GameContent.Add);
        var clicks = 0;
        var canvas = World.Add(Kit.CanvasRoot(
            Kit.Stretch("below").With(new Image(), new Button()), Kit.Stretch("above").With(new Image(), new Button())));
        canvas.All<Button>().ForEach(button => button.Clicked += () => clicks++);
        app.Step();
        var driver = new AutoHID();
        driver.InitializeComponent();
        driver.UpdateCOM();
        driver.parameter!.enabled = isEnabled;

        var usual = apinetwork.Define.ServerAddress;
        apinetwork.Define.ServerAddress = server;
        for (var i = 0; i < 10; i++) driver.Update();
        // The address is static and is put back before the assertion, so a wrong count does not
        // leave it changed for later tests.
        apinetwork.Define.ServerAddress = usual;

        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void The_page_switches_the_aids_and_a_click_ends_the_random_taps()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Debug aids");
        developer.Tap("Count resource paths");
        developer.Logs("asm: 368 paths");
        // The first pass switches both aids on, the second switches them off. The safe area node
        // exists in both and just its image is toggled, while the score board is itself added to
        // and removed from the world.
        foreach (var isOn in new[] { true, false })
        {
            developer.Tap("Score board");
            developer.Tap("Safe area");
            developer.Photograph("aids");
            Assert.Equal(isOn, World.Find("safe_area_visualizer")!.FindAny<Image>("image").Enabled);
            Assert.Equal(isOn ? 1 : 0, World.All<MultiplayScoreBoard>().Count);
        }

        developer.Tap("auto_touch");
        developer.Until(() => kernel.Global.scenemanager!.active_scene_id == scene.IDs.kTitle);
        developer.Step(2);
        Assert.Null(World.Find("safe_area_visualizer"));

        // A restart leads to the developer menu, where the taps that follow must not do anything.
        var session = kernel.Global.scenemanager;
        kernel.Global.entrypoint!.RequestRestart();
        // The title is already the active scene before the restart, so the scene id alone would
        // end the wait at once. A different scene manager shows that the restart has happened.
        developer.Until(() => kernel.Global.scenemanager is { active_scene_id: scene.IDs.kTitle } scenes && scenes != session);
        // The session of random taps outlives the restart. One tap near the corner then has to end
        // it.
        Assert.Single(World.All<AutoTouchSession>());
        developer.Tap(new Vec2(1, 1));
        Assert.Empty(World.All<AutoTouchSession>());
    }

    [Fact]
    public void The_resource_list_is_whole_and_what_the_tables_name_of_it_loads()
    {
        var list = new ResourcesDatabase();
        list.Init();
        Assert.Equal(489, list.files!.Distinct().Count());
        Assert.Equal(["model/gimmick/cup/cup.fbx", "asm/wind/breeze_mid.asm"], [list.files![3], list.files[488]]);

        using var developer = Journey.StartAsDeveloper();
        developer.Sees("Developer tools");
        var tables = kernel.Global.statesystem!.ingame_database;
        var gimmicks = tables.GetDatabase<rna.ingame.database.Gimmick>(DatabaseType.Gimmick)!;
        var characters = tables.GetDatabase<rna.ingame.database.Character>(DatabaseType.Character)!.character!.table!.Values;
        string?[] named =
        [
            .. gimmicks.targetmodel!.table!.Values.Select(row => row.filename),
            .. gimmicks.obstaclemodel!.table!.Values.Select(row => row.filename),
            .. tables.GetDatabase<rna.ingame.database.ASM>(DatabaseType.ASM)!.parameters!.table!.Values.Select(row => row.filepath),
            .. characters.SelectMany(row => new[] { row.GetModelFilepath(), row.GetThumbnailSceneFilepath() }),
        ];
        // Names are compared without extension, so "a/b.fbx" in the list matches "a/b" in a table.
        // Names found on just one side drop out of the intersection.
        var listed = list.files.Select(WithoutExtension).Intersect(named.Select(WithoutExtension)).ToList();
        // Assert.All passes on an empty list, so this makes sure that there is something to load.
        Assert.NotEmpty(listed);
        Assert.All(listed, path => Assert.False(Assets.LoadNow<Template>(path!).IsStandIn));

        static string? WithoutExtension(string? file) => Path.ChangeExtension(file, null);
    }

    sealed class HandClock : TimeProvider
    {
        public long Milliseconds { get; set; }
        /// <summary>
        /// With 1000 ticks per second one timestamp unit is one millisecond, so Milliseconds can be
        /// returned as the timestamp unchanged.
        /// </summary>
        public override long TimestampFrequency => 1000;
        public override long GetTimestamp() => Milliseconds;
    }

    /// <summary>
    /// Keeps text and size in drawing order and ignores position, colour, boxes and pictures, so a
    /// test sees exactly which texts were drawn.
    /// </summary>
    sealed class TextOverlay : IOverlay
    {
        public List<(string Text, float Size)> Drawn { get; } = [];

        public void Text(Rectangle area, string text, Colour colour, float size) => Drawn.Add((text, size));
        public void Box(Rectangle area, Colour colour) { }
        public void Picture(Rectangle area, Texture texture) { }
    }
}
