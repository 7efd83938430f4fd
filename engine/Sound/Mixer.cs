namespace Zarvo.Engine;

/// <summary>Adds up all sources. Its output is the sound device, or silence that lets time pass.</summary>
sealed class Mixer : IDisposable
{
    /// <summary>Once a step; moves the silent clock.</summary>
    public void Step() { }

    public void Dispose() { }
}
