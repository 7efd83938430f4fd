namespace Zarvo.Engine;

/// <summary>What draws: OpenGL, or nothing at all. Nothing else calls OpenGL.</summary>
abstract class GraphicsDevice : IDisposable
{
    public virtual void Dispose() { }
}

/// <summary>Accepts every call and does nothing.</summary>
sealed class NoDevice : GraphicsDevice;
