/*
 * Checks single widgets and helpers of the interface: lookups by name, animation events, touch
 * areas, text effects, counters, tweens, repeated tiles and the tap ring. Each case gets its own
 * App with the game's content, ended by Dispose. Most tests put a widget on the screen, step the
 * App or call the widget's own update, and compare positions, colours or counts. Those on meshes
 * and figures call the method directly, with Letters supplying the vertices.
 */
using com.gui;
using com.hud;
using kx.frontend.gui;
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Tests.engine.Ui;

namespace Zarvo.Tests.ui;

public sealed class WidgetBehaviourTests : IDisposable
{
    readonly App app = App.WithoutWindow(GameContent.Add);

    public void Dispose() => app.Dispose();

    [Fact]
    public void A_name_that_a_template_lacks_is_one_line_with_template_and_name()
    {
        using var log = new LogLines();
        var root = World.Add(Kit.ScreenRoot(Kit.PushButton("play", "Play", Tone.Green).Hidden()));
        root.Name = "home";
        var hud = new com.hud.Canvas();
        Assert.True(hud.Initialize(root, null));
        Assert.NotNull(hud.SetupButton("play", null));
        Assert.False(hud.HasSetupError());

        // Four lookups miss, through four different ways in, and each must log exactly one line.
        // The play_text entry is found and adds none.
        root.Get<RootCanvasBase>().SetText("lost", "");
        root.Get<RootCanvasBase>().GetButton("lost");
        GuiUtility.SetTexts(root, new Dictionary<string, string> { ["lost"] = "", ["play_text"] = "Go" });
        hud.SetupImage("lost");
        // The earlier check was false after a successful setup, so it is the missing image that
        // raises this flag.
        Assert.True(hud.HasSetupError());
        Assert.Equal(4, log.Count);
        Assert.All(log, line => Assert.EndsWith("lost (in home)", line));
    }

    [Fact]
    public void The_end_of_a_state_reaches_each_of_its_listeners_once()
    {
        var root = World.Add(Kit.ScreenRoot());
        var hud = new com.hud.Canvas();
        hud.Initialize(root, null);
        List<string> heard = [];
        root.Get<RootCanvasBase>().AddStateExitEvent("ui_in", () => heard.Add("canvas"));
        // Has the same state name but another layer prefix, so it must stay silent when the base
        // layer's state ends.
        root.Get<RootCanvasBase>().AddStateExitEvent("ui_in", () => heard.Add("other layer"), "Other.");
        hud.SetFinishedPlayingAnimationEvent("ui_in", () => heard.Add("hud"));
        hud.PlayAnimation("ui_in");
        // The state is current directly after the call, before any step, and answers to its short
        // name and to the one with the layer.
        Assert.True(hud.animator!.IsState("ui_in") && hud.animator.IsState("Base Layer.ui_in"));
        app.Step(30);
        Assert.Equal(["canvas", "hud"], heard);
    }

    [Fact]
    public void A_small_button_takes_touches_beside_its_drawing_and_a_round_one_only_within_its_radius()
    {
        var round = Box("round", y: 300, width: 200, height: 200);
        Screenful(Kit.RoundButton("small", "x", 40), round);
        GuiUtility.SetCircleCollision(round.Get<Image>(), 50);
        // The small button takes a touch at 43 from its centre but not at 45. The round one,
        // centred at y 300, stops between 49 and 51 because of its radius of 50, though its box
        // reaches 100.
        Vec2[] points = [new(43, 0), new(45, 0), new(49, 300), new(51, 300)];
        Assert.Equal([1, 0, 1, 0], points.Select(point => Pointer.HitAll(Middle + point).Count));
    }

    [Fact]
    public void Four_outline_copies_stand_around_the_text_which_comes_last()
    {
        var triangles = Letters(0);
        new CustomOutline { outlineCount = 4, effectDistance = new(2, 2) }.ModifyMesh(triangles);
        // A letter is six vertices, so each chunk is one copy. They go up, right, down and left by
        // the distance of 2, and the unmoved text follows. Rounding removes float noise.
        Assert.Equal([(0, 2), (2, 0), (0, -2), (-2, 0), (0, 0)],
            triangles.Chunk(6).Select(quad => ((int)MathF.Round(quad[0].Position.X), (int)MathF.Round(quad[0].Position.Y))));
    }

    /// <summary>
    /// A rate of 50 halves the gaps 10, 20 and 30 to 5, 10 and 15. Left holds the first letter at 0
    /// and Right the last at 60. Center holds the point 20, midway between the two middle letters,
    /// which move from 10 and 30 to 15 and 25.
    /// </summary>
    [Theory]
    [InlineData(CustomOutline.BeginKerning.Left, new[] { 0f, 5, 15, 30 })]
    [InlineData(CustomOutline.BeginKerning.Right, new[] { 30f, 35, 45, 60 })]
    [InlineData(CustomOutline.BeginKerning.Center, new[] { 10f, 15, 25, 40 })]
    public void Kerning_shortens_every_gap_and_keeps_its_fixed_point(CustomOutline.BeginKerning fixedPoint, float[] expected)
    {
        var triangles = Letters(0, 10, 30, 60);
        new CustomOutline { outlineCount = 0, kerningRate = 50, beginKerning = fixedPoint }.ModifyMesh(triangles);
        Assert.Equal(expected, triangles.Chunk(6).Select(quad => quad[0].Position.X));
    }

    /// <summary>
    /// With all vertices at one x there is no width to divide by when placing a vertex between the
    /// left and right colours.
    /// </summary>
    [Fact]
    public void A_text_without_width_takes_the_left_colour()
    {
        var triangles = Letters(0);
        new CustomOutline { outlineCount = 0, leftProperty = Palette.Go }.ModifyMesh(triangles);
        Assert.All(triangles, vertex => Assert.Equal(Palette.Go, vertex.Colour));
    }

    [Fact]
    public void The_corners_of_an_image_are_tinted_and_slanted_from_the_bottom_left_clockwise()
    {
        var box = Box("box", width: 20, height: 20)
            .With(new CustomColorImage { Vertex1 = Colour.Black }, new UIImageModification { TargetSide = UIImageModification.Side.Top, Offset = 5 });
        Screenful(box);
        app.Step();
        // Only the top corners move, by 5, to -5 and 15. Counting from 0 at the bottom left,
        // Vertex1 is the top left, hence the red value 0 there. Distinct merges the corners that
        // the two triangles share.
        Assert.Equal([(-10, -10, 1), (-5, 10, 0), (10, -10, 1), (15, 10, 1)],
            box.Get<Image>().Triangles.ToArray().Select(vertex => (vertex.Position.X, vertex.Position.Y, vertex.Colour.R)).Distinct().Order());
    }

    [Fact]
    public void A_text_is_revealed_one_letter_a_step()
    {
        var text = new Text();
        var reveal = new COMGuiTextMessage();
        var ends = 0;
        Screenful(new RectNode().With(text, reveal));
        reveal.CompletedMessageEvent = () => ends++;
        reveal.Play("Zarvo");
        app.Step(4);
        // Six vertices a letter: after four steps four of the five letters are visible and the end
        // is not yet reported. The further steps show that it comes only once.
        Assert.Equal((0, 4 * 6), (ends, text.Triangles.ToArray().Count(vertex => vertex.Colour.A > 0)));
        app.Step(5);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void The_safe_area_draws_the_anchors_in_until_it_is_switched_off()
    {
        var area = Kit.SafeArea("safe");
        Screenful(area);
        // The area lacks a tenth of the height 1136, which is shared by top and bottom as 0.05
        // each.
        area.Get<SafeAreaCoordinateTransformer>().Fit(new(640, 1136 * 0.9f));
        Assert.Equal(0.05, area.AnchorMin.Y, 0.0001);
        Assert.Equal(0.95, area.AnchorMax.Y, 0.0001);
        area.Active = false;
        Assert.Equal(Vec2.One, area.AnchorMax);
    }

    /// <summary>
    /// Half the time gives half of 100, and time beyond the end is held at 100. A duration of 0 is
    /// done at once, with no division by it.
    /// </summary>
    [Theory, InlineData(1, 0.5f, 50, false), InlineData(1, 1.2f, 100, true), InlineData(0, 0, 100, true)]
    public void A_figure_counts_up_to_its_target(float seconds, float time, int expected, bool isDone) =>
        Assert.Equal((isDone, expected), (new CountUP { target_cnt_ = 100, time_ = seconds }.GetCount(time, out var count), count));

    [Fact]
    public void A_tween_of_twelve_frames_ends_in_the_twelfth()
    {
        var tween = new Tween();
        List<float> progress = [];
        tween.Start01(0.4f, progress.Add, tween.CancelAll);
        // Twenty updates run past the end, so a tween that went on after its twelfth call would be
        // caught.
        for (var i = 0; i < 20; i++) tween.UpdateCOM();
        Assert.Equal((12, 1), (progress.Count, progress[^1]));
    }

    [Fact]
    public void Repeats_cover_the_design_size()
    {
        var row = new RectNode().With(new RepeatUI { direction_ = RepeatUI.Direction.Right }).WithChildren(Box("tile", width: 200));
        var grid = new RectNode().With(new ScrollRepeatUI
        {
            position_ = ScrollRepeatUI.Position.TopLeft, reserve_h_ = 1, reserve_v_ = 1, scroll_direction_ = new(-100, 0),
        }).WithChildren(Box("tile", width: 320, height: 568));
        Screenful(row, grid);
        app.Step(5);
        // Six tiles of 200 reach 1200, beyond even the longer design side of 1136.
        Assert.Equal([0, 200, 400, 600, 800, 1000], row.Children.Select(tile => tile.Position.X));
        // Two tiles of 320 by 568 fill each direction of 640 by 1136, and one in reserve makes it
        // 3 * 3 = 9.
        Assert.Equal((9, -80), (grid.Children.Count, grid.Children[0].Position.X));
    }

    [Fact]
    public void A_button_built_in_code_gets_its_sprite_and_the_indicator_lights_one_image_at_a_time()
    {
        using var loading = Loading.Start();
        var screen = Screenful();
        var button = new kx.frontend.gui.dynamic.ButtonBase();
        var indicator = new Indicator();
        Assert.True(button.Create(screen));
        // A second Create is refused because the button already exists.
        Assert.False(button.Create(screen));
        indicator.SetParent(screen);
        indicator.Start();
        for (var step = 0; step < 12; step++, app.Step()) indicator.UpdateCOM();
        Assert.Equal(10, button.game_object!.Get<Image>().Sprite!.Border.Left);
        Assert.Equal(["dynamic_button", "indicator4"], screen.All<Image>().Where(image => image.Enabled).Select(image => image.Node.Name));
    }

    [Fact]
    public void A_ring_marks_the_landing_of_a_finger_but_of_none_that_the_mouse_makes_up()
    {
        using var loading = Loading.Start();
        TapEffect effect = new();
        // The run without a press gives the effect time to build its container, which the count
        // below needs, and shows that no ring plays by itself.
        Assert.Equal(0, RingsAfter(() => { }));
        Assert.Equal(0, RingsAfter(() => app.Touches.Put(TouchInput.Right, TouchPhase.Began, Middle)));
        Assert.Equal(1, RingsAfter(() => app.Touch(0, TouchPhase.Began, Middle)));

        int RingsAfter(Action press)
        {
            press();
            for (var step = 0; step < 5; step++)
            {
                app.Step();
                effect.UpdateCOM();
            }
            return World.Find("tap_effect_container")!.All<Animator>().Count(ring => ring.State().Is("play"));
        }
    }

    /// <summary>The vertices of letters without a width at these places.</summary>
    static List<UiVertex> Letters(params float[] places) =>
        [.. places.SelectMany(x => Enumerable.Repeat(new UiVertex(new(x, 0, 0), Colour.White, default), 6))];
}
