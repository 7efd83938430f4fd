using Zarvo.Content;

namespace Zarvo.Gallery;

/// <summary>One visible thing on its own: to look at, to play with, to develop in.</summary>
/// <param name="Build">Places it in an empty world.</param>
/// <param name="PictureStep">The step that "./play gallery all" writes as the scene's picture.</param>
/// <param name="Touches">A file with the fingers that such a picture needs.</param>
public sealed record Scene(string Name, Action Build, int PictureStep = 30, string? Touches = null)
{
    public void Start()
    {
        GameContent.Add();
        gpu.Layers.Init();
        Build();
    }
}
