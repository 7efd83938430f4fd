/*
 * Covers what decides where and in which order things are drawn: layer masks, the overlay camera,
 * particles and shared materials. Tests that depend on layer numbers hold a Layered, and those
 * with nodes run an App without a window, whose Step carries changes through.
 */
using System.Numerics;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class LayerTests
{
    [Fact]
    public void Main_cameras_show_all_but_the_overlay_and_the_off_screen_layer()
    {
        using (new Layered())
        {
            // Layered defines 13 names, and two of them are left out of the mask.
            Assert.Equal(11, BitOperations.PopCount((uint)gpu.Layers.defaultlayers));
            Assert.Equal(0, gpu.Layers.defaultlayers & Layers.Mask("Overlay", "OffScreen"));
        }
        using (new Layered(Layered.Names.Except(["Player"]).ToArray()))
            Assert.Equal((-1, true), (gpu.Layers.player, gpu.Layers.defaultlayers < 0));
    }

    [Fact]
    public void The_overlay_without_perspective_takes_its_layer_from_the_cameras_that_exist()
    {
        using var layers = new Layered();
        using var app = App.WithoutWindow();
        var main = World.Add(new Node("main") { Position = new(1, 2, 3), Angles = new(20, 30, 0) }).Add(new Camera { Depth = 4 });
        var overlay = new com.ortho.System();
        Assert.True(overlay.Init(null) && overlay.SetMainCamera(main));
        // Added after SetMainCamera, so it keeps the overlay's layer in its mask while the main
        // camera has lost it.
        var later = World.Add(new Node("later")).Add<Camera>();
        var layer = 1 << gpu.Layers.uiortho;
        Assert.Equal((0, layer, layer), (main.LayerMask & layer, later.LayerMask & layer, overlay.ortho_camera!.LayerMask));
        overlay.UpdateCamera();
        // The overlay is drawn one level above the main camera, 4 + 1 = 5, and looks the same way.
        Assert.Equal((5, true), (overlay.ortho_camera.Depth, Vec3.Distance(main.Node.Forward, overlay.ortho_camera.Node.Forward) < 1e-4f));
        var node = new Node("wind").WithChildren(new Node("arrow"));
        Assert.True(overlay.AddGameObject(node) && node.Children[0].Layer == gpu.Layers.uiortho);
        overlay.Shutdown();
        Assert.Null(World.Find("OrthoRenderSystem"));
    }

    /// <summary>
    /// The last part of the text names the particles and the parts before it are commands, carried
    /// out from left to right: "e-s" ends and then starts them, "s-e" leaves them stopped. An
    /// unknown command, a missing one or an unknown name changes nothing.
    /// </summary>
    [Theory]
    [InlineData("s-sparks", true)]
    [InlineData("e-s-sparks", true)]
    [InlineData("s-e-sparks", false)]
    [InlineData("x-sparks", false)]
    [InlineData("sparks", false)]
    [InlineData("s-rain", false)]
    [InlineData("", false)]
    public void The_text_of_an_event_starts_and_ends_particles(string text, bool plays)
    {
        using var app = App.WithoutWindow();
        ParticleSystem particles = new() { PlayOnStart = false };
        // The name matches despite "(Clone)", and the particles are found on a child of the named
        // node.
        World.Add(new Node("sparks(Clone)").WithChildren(new Node("a").With(particles)));
        new particle2d.EventBase().TargetPrefab(text);
        Assert.Equal(plays, particles.IsPlaying);
    }

    [Fact]
    public void Particles_stay_in_front_of_their_camera()
    {
        using var app = App.WithoutWindow();
        var camera = World.Add(new Node("camera"));
        var places = camera.Add<particle2d.Particle2DCameraBase>();
        var sparks = World.Add(new Node("sparks")
            .With(new particle2d.Particle2DSystemBase { offset_position = new(0, 1, 0), sorting_order = 7 }, new ParticleSystem()));
        Assert.True(places.SetParticle(sparks) && !places.SetParticle(null));
        camera.Position = new(5, 0, 0);
        app.Step();
        // The camera gives x = 5, the offset y = 1, and z = 2 is the distance at which the
        // particles are kept in front of the camera.
        Assert.Equal((new Vec3(5, 1, 2), 7), (sparks.Position, sparks.Get<ParticleSystem>().Order));
        places.ResetParticle();
        camera.Position = Vec3.Zero;
        app.Step();
        // After the reset the particles stay where they were, although the camera has gone back to
        // zero.
        Assert.Equal(5, sparks.Position.X);
    }

    [Fact]
    public void Materials_are_shared_but_keys_with_one_path_have_copies_of_their_own()
    {
        using var app = App.WithoutWindow();
        using var loading = Loading.Start();
        Assets.Add("Material/tessarunvald/gimmick_tile", () => new Material(Shader.Flat));
        Assets.Add("Material/character/fix/ball_skin", () => new Material(Shader.Flat));
        using var log = new LogLines();
        var materials = new com.render.Material();
        materials.InitializeComponent();
        Assert.False(materials.GetMaterial(com.render.Materials.BallSkin, out _));
        // Loading spreads over several rounds: UpdateCOM and the app's step have to alternate
        // before the materials are there.
        for (var i = 0; i < 6; i++)
        {
            materials.UpdateCOM();
            app.Step();
        }
        Assert.True(materials.GetMaterial(com.render.Materials.GimmickHighForTile, out var high));
        Assert.True(materials.GetMaterial(com.render.Materials.GimmickNonHighForTile, out var low));
        // Both keys load the one gimmick_tile asset, but a change to one material must not show in
        // the other.
        Assert.NotSame(high, low);
        Assert.True(materials.GetMaterial(com.render.Materials.BallSkin, out var skin)
            && materials.GetMaterial(com.render.Materials.BallSkin, out var same) && skin == same);
        // GetMaterial hands out the same object each time, so a caller that wants to alter it for
        // itself needs a clone.
        Assert.True(materials.CloneMaterial(com.render.Materials.BallSkin, out var clone) && clone != skin);
        Assert.False(materials.GetMaterial(com.render.Materials.Max, out _));
        materials.Shutdown();
        Assert.False(materials.GetMaterial(com.render.Materials.BallSkin, out _));
    }
}
