namespace Zarvo.Engine;

/// <summary>What draws: OpenGL, or nothing at all. Nothing else calls OpenGL.</summary>
abstract class GraphicsDevice(int samples) : IDisposable
{
    /// <summary>For each pixel of the screen.</summary>
    public int Samples { get; protected set; } = samples;

    public virtual void Dispose() { }
}

/// <summary>Accepts every call and does nothing.</summary>
sealed class NoDevice(int samples = 4) : GraphicsDevice(samples);
