using System.Numerics;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class LayerTests
{
    static readonly string[] Names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "Game", "Player", "Water", "UI", "ShadowMap", "OffScreen", "Overlay", "UIOrtho", "OutGame00", "OutGame01",
    ];

    [Fact]
    public void Main_cameras_show_all_but_the_overlay_and_the_off_screen_layer()
    {
        try
        {
            Layers.Define(Names);
            gpu.Layers.Init();
            Assert.Equal(11, BitOperations.PopCount((uint)gpu.Layers.defaultlayers));
            Assert.Equal(0, gpu.Layers.defaultlayers & Layers.Mask("Overlay", "OffScreen"));
            Layers.Define(Names.Except(["Player"]).ToArray());
            gpu.Layers.Init();
            Assert.Equal((-1, true), (gpu.Layers.player, gpu.Layers.defaultlayers < 0));
        }
        finally
        {
            Layers.Define("Default");
            gpu.Layers.Init();
        }
    }
}
