using Zarvo.Content;

namespace Zarvo.Gallery;

/// <summary>A small scene that shows one thing on its own, to look at it, to play with it, or to work on it.</summary>
/// <param name="Build">Builds the scene in an empty world.</param>
/// <param name="PictureStep">The step of which "./play gallery all" saves a picture.</param>
/// <param name="Touches">A script with the touches that are needed for that picture.</param>
public sealed record Scene(string Name, Action Build, int PictureStep = 30, string? Touches = null)
{
    public void Start()
    {
        GameContent.Add();
        gpu.Layers.Init();
        Build();
    }
}
