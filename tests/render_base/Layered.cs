/*
 * Layer names and the numbers in gpu.Layers are static, so Dispose must set both back, and Init
 * has to follow Define because it looks up the names defined by then.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

/// <summary>Defines the game's layers until it is disposed.</summary>
sealed class Layered : IDisposable
{
    public static readonly string[] Names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "Game", "Player", "Water", "UI", "ShadowMap", "OffScreen", "Overlay",
        "UIOrtho", "OutGame00", "OutGame01",
    ];

    public Layered(params string[] names)
    {
        Layers.Define(names.Length == 0 ? Names : names);
        gpu.Layers.Init();
    }

    public void Dispose()
    {
        Layers.Define("Default");
        gpu.Layers.Init();
    }
}
