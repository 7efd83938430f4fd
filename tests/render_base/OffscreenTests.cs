/*
 * Checks how nodes are drawn into textures away from the screen. The first test works with
 * RenderTextureBase directly, where one picture at a time has its turn and BeginRender tells
 * whether it was given. The second uses OffscreenRenderQueue on top of a running app: requests are
 * queued, Process is called in each update, and the answers gather in a list that is examined
 * after the app has quit.
 */
using kx.lowlevelrender.offscreen;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class OffscreenTests
{
    [Fact]
    public void Pictures_are_drawn_one_after_the_other_and_one_that_has_gone_holds_up_no_other()
    {
        using var layers = new Layered();
        using var app = App.WithoutWindow();
        var main = World.Add(new Node("main")).Add<Camera>();
        // The entries can be null because Clear takes one by reference and empties it.
        RenderTextureBase?[] icons = [RenderTextureBase.Create(), RenderTextureBase.Create(), RenderTextureBase.Create()];
        foreach (var icon in icons) Assert.True(icon!.CreateRenderTexture(64, 64, 16) && icon.CreateCamera());
        // The shift binds tighter than the &, so this tests the single bit of the offscreen layer:
        // the main camera must not see what is meant for pictures.
        Assert.Equal(0, main.LayerMask & 1 << gpu.Layers.offscreen);
        // The calls run in order while the sequence is compared, so the first picture takes the
        // turn and the others are refused.
        Assert.Equal([true, false, false], icons.Select(icon => icon!.BeginRender()));
        app.Step();
        // One step finishes the picture. It does not begin again, which leaves the turn to the
        // next.
        Assert.True(icons[0]!.render_finish && !icons[0]!.BeginRender());
        Assert.True(icons[1]!.BeginRender());
        // The second picture goes while it has the turn and before any step could finish it.
        // Unless Clear gave the turn back, the third could not begin below.
        RenderTextureBase.Clear(ref icons[1]);
        Assert.Null(icons[1]);
        Assert.True(icons[2]!.BeginRender());
        RenderTextureBase.AllClear();
    }

    [Fact]
    public void A_picture_shows_its_node_alone_in_the_size_that_was_asked_for()
    {
        using var layers = new Layered();
        List<(Texture? Picture, bool Success)> answers = [];
        App.Run(new() { Hidden = true, Fast = true }, () =>
        {
            World.Add(new Node("main")).Add<Camera>();
            var quad = new Mesh { Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)] };
            quad.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
            Node Card(string name, Colour colour, float z) => World.Add(
                new Node(name) { Position = new(0, 0, z) }.With(
                    new MeshDrawer { Mesh = quad, Material = new(Shader.Flat) { Colour = colour, Cull = Cull.None } }));
            var red = Card("red", new(1, 0, 0), 0);
            // Blue stands at z = -1, between red and the camera at z = -10, so it would cover red
            // in a picture that did not show its node alone.
            var blue = Card("blue", new(0, 0, 1), -1);
            var queue = new gpu.OffscreenRenderQueue();
            Assert.True(queue.Init(1));
            World.Add(new Node("step")).Add(new Each(() =>
            {
                queue.Process();
                // Three requests are accepted, and each is answered once, also the one whose node
                // is gone.
                if (answers.Count == 3) App.Quit();
            }));
            Take(red, 128, 64);
            Take(blue, 32, 32);
            // The node goes while its request is waiting. That must give an answer without a
            // picture and let the request behind it through.
            blue.Destroy();
            Take(red, 200, 256);
            // A missing node is refused at once and adds no answer, or the count of three would be
            // reached too early.
            Assert.False(Take(null, 1, 1));

            bool Take(Node? node, int width, int height) => queue.RequestCreatingTexture(
                node, new(0, 0, -10), Quaternion.Identity, width, height, 2.5f, 200, 18, (picture, success) => answers.Add((picture, success)));
        });
        Assert.Equal([(128, 64, true), (0, 0, false), (200, 256, true)],
            answers.Select(a => (a.Picture?.Width ?? 0, a.Picture?.Height ?? 0, a.Success)));
        var picture = answers[0].Picture!;
        // Pixels lie row by row, so 32 * 128 + 64 is column 64 of row 32, the middle of 128 × 64.
        // The corner at index 0 lies outside the card and stays clear.
        Assert.Equal(new(1, 0, 0), picture[32 * 128 + 64]);
        Assert.Equal(Colour.Clear, picture[0]);
    }

    sealed class Each(Action action) : Behaviour
    {
        protected override void Update() => action();
    }
}
