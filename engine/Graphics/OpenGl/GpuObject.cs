using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>Something on the graphics card. When nobody refers to it any more, it is deleted later on the main thread.</summary>
abstract class GpuObject(OpenGlDevice device)
{
    ~GpuObject() => device.Delete(this);

    public OpenGlDevice Device => device;

    public void Delete()
    {
        GC.SuppressFinalize(this);
        device.Delete(this);
    }

    internal abstract void Free(GL gl);
}
