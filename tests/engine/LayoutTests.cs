/*
 * Checks how rectangles, canvases, columns, text and scroll views get their places and sizes. The
 * plain rectangle test and the two on Text.Measure work on their objects alone. The others first
 * open App.WithoutWindow and then put nodes into World, and the app is disposed of at the end.
 * There a step or Canvas.LayoutNow does the layout before it is read, except where a test calls
 * Build itself or wants an answer without a step. The expected numbers follow from the sizes in
 * the test and a screen of 640 × 1136, unless it is resized.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class LayoutTests
{
    [Fact]
    public void A_rectangle_hangs_on_its_parent()
    {
        var parent = new RectNode("parent", 200, 100);
        var child = new RectNode("child") { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, OffsetMin = new(10, 20), OffsetMax = new(-30, -40) };
        parent.WithChildren(child);
        // The anchors span the whole parent, so the width is 200 - 10 - 30 = 160 and the height
        // 100 - 20 - 40 = 40. Area is measured from the child's own pivot in its middle, hence the
        // corner at (-80, -20).
        Assert.Equal(new Rectangle(-80, -20, 160, 40), child.Area);
        // Seen from the parent's middle, the child reaches from -90 to 70 across and from -30 to
        // 10 upwards. The middle of both is -10.
        Assert.Equal(new Vec3(-10, -10, 0), child.Position);

        // The offsets stay the same when the parent grows and when the anchors move.
        parent.Size = new(300, 100);
        Assert.Equal(260, child.Area.Width);
        child.AnchorMin = new(0.5f, 0);
        // The anchors now span 150 of the 300, and 150 - 40 = 110.
        Assert.Equal((110, new Vec2(10, 20)), (child.Area.Width, child.OffsetMin));
        // Anchors that have changed sides span the same area.
        child.AnchorMin = new(1, 0);
        child.AnchorMax = new(0, 1);
        // For a child, Size is what is added to the span of the anchors, so zero leaves just that
        // span.
        child.Size = Vec2.Zero;
        Assert.Equal(new Vec2(300, 100), child.Area.Size);

        var corners = new Vec3[4];
        child.WorldCorners(corners);
        var at = child.WorldPosition;
        // The order is lower left, upper left, upper right, lower right.
        Assert.Equal([at + new Vec3(-150, -50, 0), at + new Vec3(-150, 50, 0), at + new Vec3(150, 50, 0), at + new Vec3(150, -50, 0)], corners);

        child.Position = new(5, 6, 7);
        // Anchored counts from the middle of the anchors. That is the parent's middle here, so it
        // equals x and y of Position.
        Assert.Equal((new Vec3(5, 6, 7), new Vec2(5, 6)), (child.Position, child.Anchored));
        var copy = (RectNode)parent.Copy().Children[0];
        Assert.Equal((child.Area, child.Position), (copy.Area, copy.Position));
    }

    /// <summary>
    /// The canvas is designed for 640 × 1136 and the screen is 1136 × 640. The width asks for a
    /// scale of 1136 / 640 = 1.775, the height for 640 / 1136 = 0.5634. Expand takes the smaller
    /// one, while Match takes the width's at 0 and the height's at 1. The canvas is as wide as the
    /// screen divided by the scale: 1136 / 0.5634 = 2016.4.
    /// </summary>
    [Theory]
    [InlineData(CanvasScale.Expand, 0, 0.5634, 2016.4)]
    [InlineData(CanvasScale.Match, 0, 1.775, 640)]
    [InlineData(CanvasScale.Match, 1, 0.5634, 2016.4)]
    [InlineData(CanvasScale.Constant, 0, 1, 1136)]
    public void A_canvas_fits_the_turned_screen(CanvasScale scaling, float match, double scale, double width)
    {
        using var app = App.WithoutWindow();
        var corner = new RectNode("corner") { AnchorMin = Vec2.One, AnchorMax = Vec2.One };
        var canvas = World.Add(new RectNode("screen").With(new Canvas { Scaling = scaling, Match = match }).WithChildren(corner)).Get<Canvas>();
        Screen.AutoRotates = true;
        Screen.Resize(1136, 640);
        app.Step();
        Assert.Equal(scale, canvas.Scale, 0.0001);
        Assert.Equal(width, ((RectNode)canvas.Node).Area.Width, 0.1);
        // World units are pixels in this mode, so the upper right corner lands at the screen's
        // size whatever the scale is.
        Assert.Equal(new Vec3(1136, 640, 0), corner.WorldPosition with { Z = 0 });
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_camera_canvas_fills_the_view(bool isParallel, bool hasOwnMatrix)
    {
        using var app = App.WithoutWindow();
        var camera = World.Add(new Node("eye") { Position = new(3, 4, 5), Angles = new(20, 30, 10) }).Add(new Camera { IsParallel = isParallel });
        // A projection whose centre is not in the middle, as for a split screen.
        if (hasOwnMatrix) camera.SetProjection(Matrix.Perspective(40, 640f / 1136, 0.3f, 100) with { M02 = 0.2f, M12 = -0.3f });
        // With its pivot in the upper right corner it covers x from 440 to 640 and y from 936 to
        // 1136. So (500, 1000) lies inside and (400, 1000) outside.
        var corner = new RectNode("corner", 200, 200) { AnchorMin = Vec2.One, AnchorMax = Vec2.One, Pivot = Vec2.One };
        var canvas = new Canvas { Mode = CanvasMode.Camera, Camera = camera, Distance = 12 };
        var screen = World.Add(new RectNode("screen").With(canvas).WithChildren(corner.With(new Image())));
        app.Step();
        Assert.Equal(new Vec2(640, 1136), Rounded(screen.Area.Size));
        Assert.Equal(new Vec2(640, 1136), Rounded(camera.WorldToScreen(corner.WorldPosition).Xy));
        // The distance counts along the view direction, so it must also hold for the turned camera
        // and the shifted projection.
        Assert.Equal(12, Vec3.Dot(screen.WorldPosition - camera.Node.WorldPosition, camera.Node.Forward), 0.001);

        // Touches use the same camera and follow it at once. The picture was not drawn again.
        Assert.Equal("corner", Hit(new(500, 1000)));
        Assert.Equal("", Hit(new(400, 1000)));
        var version = canvas.Picture.Version;
        camera.Node.Position = new(-50, 0, 0);
        app.Step();
        Assert.Equal(version, canvas.Picture.Version);
        Assert.Equal("corner", Hit(new(500, 1000)));
        // A viewport with half the size has half as many units.
        if (!hasOwnMatrix)
        {
            camera.Viewport = new(0, 0.5f, 1, 0.5f);
            // 568 units on 568 pixels keep the scale at 1, so the corner covers the same pixels as
            // before. No step comes in between: the hit test itself must use the new viewport.
            Assert.Equal("corner", Hit(new(500, 1000)));
            Assert.Equal(568, screen.Area.Height, 0.1);
        }
        canvas.Camera = null;
        Assert.Equal("", Hit(new(500, 1000)));
        // When the canvas is switched to the world, every camera that draws its layer sees it.
        canvas.Mode = CanvasMode.World;
        if (!hasOwnMatrix) Assert.Equal("corner", Hit(new(500, 1000)));
        // Mask 2 has only bit 1 set, which leaves out the layer of the canvas.
        camera.LayerMask = 2;
        Assert.Equal("", Hit(new(500, 1000)));

        // The expected sizes are compared exactly, so rounding to tenths takes away the float
        // error.
        static Vec2 Rounded(Vec2 v) => new(MathF.Round(v.X, 1), MathF.Round(v.Y, 1));
        static string Hit(Vec2 point) => Pointer.HitAll(point).FirstOrDefault()?.Node.Name ?? "";
    }

    [Fact]
    public void A_column_stacks_and_grows()
    {
        using var app = App.WithoutWindow();
        var text = new Text { Content = "one\ntwo", Size = 20 };
        var column = World.Add(new RectNode("column", 200, 10)
        {
            Pivot = new(0.5f, 1),
        }.With(new Column { Padding = new(0, 7, 0, 5), Spacing = 10 }, new FitHeight()).WithChildren(
            new RectNode("a", 100, 30),
            new RectNode("text", 100, 1).With(text, new FitHeight()),
            new RectNode("ignored", 100, 500).With(new LayoutItem { Ignored = true }),
            new RectNode("b", 100, 30).With(new LayoutItem { MinHeight = 50 })));
        column.SetParent(World.Add(new RectNode("screen").With(new Canvas())));
        Canvas.LayoutNow();
        var lines = MathF.Ceiling(text.Needed.Y);
        // FitHeight replaces the given heights of 1 and 10. The ignored child adds neither height
        // nor spacing, and MinHeight raises b from 30 to 50. The sum is 112 plus the text.
        Assert.Equal(5 + 30 + 10 + lines + 10 + 50 + 7, column.Area.Height);
        var b = (RectNode)column.Child("b")!;
        // The column's pivot is on its upper edge, so the upper edge of b lies at minus all that
        // is above it. This also shows that the padding of 5 is at the top and the 7 at the
        // bottom.
        Assert.Equal(-(5 + 30 + 10 + lines + 10), b.Position.Y + b.Area.Max.Y, 0.01);
    }

    [Fact]
    public void Text_has_six_vertices_for_each_letter_and_none_for_a_line_feed()
    {
        using var app = App.WithoutWindow();
        var text = new Text { Content = "A b" };
        var screen = World.Add(new RectNode("screen").With(new Canvas(), text));
        List<UiVertex> triangles = [];
        text.Build(triangles);
        // Three characters with two triangles each make 18 vertices, the blank included.
        Assert.Equal(18, triangles.Count);
        // The letters begin at the top left. The blank has no height.
        Assert.True(triangles[0].Position.X < triangles[1].Position.X && triangles[1].Position.Y > triangles[2].Position.Y);
        Assert.All(triangles[6..12], v => Assert.Equal(triangles[6].Position.Y, v.Position.Y));
        triangles.Clear();
        text.Content = "日\n本";
        text.Build(triangles);
        Assert.Equal(12, triangles.Count);
    }

    /// <summary>
    /// The line holds seven letters. A break after が at 6 or 4 is taken when two lines are still
    /// enough. In the fourth case it would leave more than seven letters and need a third line, so
    /// the line is filled instead. Without が the second case also fills its line. A digit goes to
    /// the next line with the sign after it.
    /// </summary>
    [Theory]
    [InlineData("あああああが山山山", 6)]
    [InlineData("ああああああ山山", 7)]
    [InlineData("あああが山山山山", 4)]
    [InlineData("あああが山山山山山山山山山山", 7)]
    [InlineData("ああああああ1山", 6)]
    public void A_japanese_line_ends_with_a_phrase_if_that_fills_it_or_needs_no_more_lines(string text, int firstLine)
    {
        var letter = Text.Measure("あ", new(Size: 30)).X;
        // Measure gives the width of the widest line. In these cases no later line is wider than
        // the first.
        Assert.Equal(firstLine * letter, Text.Measure(text, new(Size: 30, Width: letter * 7)).X, 0.01);
    }

    /// <summary>
    /// A width of 0 means no limit, so only a line feed breaks there. A word that is too long is
    /// cut, and seven Japanese letters at two a line need four lines.
    /// </summary>
    [Theory]
    [InlineData("aaa aaa", 1, 2)]
    [InlineData("aaaaaaaa", 1, 2)]
    [InlineData("aa\naa", 0, 2)]
    [InlineData("あああああああ", 0, 1)]
    [InlineData("あああああああ", 1, 4)]
    [InlineData("ああ。ああ", 1, 3)]
    [InlineData("a --bbb", 1.3f, 2)]
    public void Lines_break_where_they_may(string text, float part, int lines)
    {
        // As wide as four Latin letters, which is the width of two Japanese ones.
        var width = Text.Measure("aaaa", new(Size: 30)).X * part;
        var height = Text.Measure("a", new(Size: 30)).Y;
        Assert.Equal(lines, Text.Measure(text, new(Size: 30, Width: width)).Y / height, 0.001);
    }

    [Fact]
    public void A_list_tells_who_moved_it_in_the_same_step()
    {
        using var app = App.WithoutWindow();
        // The content hangs by its upper edge, so Anchored.Y tells how far it has been scrolled:
        // from 0 to 1000 - 400 = 600.
        var content = new RectNode("content", 200, 1000) { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
        var view = new ScrollView { Content = content };
        World.Add(new RectNode("screen").With(new Canvas()).WithChildren(new RectNode("list", 200, 400).With(view).WithChildren(content)));
        var told = new List<(long, float)>();
        view.Scrolled += part => told.Add((Time.Steps, part.Y));
        app.Step(3);
        Assert.Empty(told);
        Assert.Equal(1, view.Normalized.Y);
        App.Post(() => content.Anchored = new(0, 300));
        app.Step(3);
        // Normalized is 1 at the top and 0 at the end, so 300 of 600 gives 0.5. The posted call
        // runs in step 4, and the move is told once, in that same step.
        Assert.Equal([(4, 0.5f)], told);

        // When it is pulled past its end, it comes back.
        content.Anchored = new(0, 700);
        app.Step(40);
        Assert.Equal(600, content.Anchored.Y, 0.5);
        view.Normalized = new(0, 1);
        Assert.Equal(0, content.Anchored.Y, 0.01);
    }
}
