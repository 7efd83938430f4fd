using System.Runtime.InteropServices;
using Zarvo.Engine;

namespace Zarvo.Tools;

/// <summary>Runs a hidden program step by step. It saves the pictures as numbered PNG files and the sound as "sound.f32".</summary>
sealed class Recorder(string folder, Action start) : IDisposable
{
    readonly FileStream sound = File.Create(Path.Combine(Directory.CreateDirectory(folder).FullName, "sound.f32"));
    readonly App app = App.InWindow(start, new() { Hidden = true, Samples = 4, Data = Path.Combine(folder, "data") });
    int frames;

    /// <summary>Runs a step without recording it. Every tenth is drawn even so, because the game waits for its thumbnails.</summary>
    public void Skip() => app.DoStep(isDrawn: app.Steps % 10 == 0);

    public void FilmStep()
    {
        app.Mixer.Listener = samples => sound.Write(MemoryMarshal.AsBytes<float>(samples));
        app.DoStep(isDrawn: false);
        app.Mixer.Listener = null;
        app.Renderer.Draw();
        File.WriteAllBytes(Path.Combine(folder, $"{frames++:0000}.png"), Graphics.Read(new(0, 0, Screen.RealWidth, Screen.RealHeight)).ToPng());
    }

    public void Dispose()
    {
        sound.Dispose();
        app.Dispose();
    }
}
