using kx.resource;
using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>Makes a resource manager that does its work in each step of the running app.</summary>
sealed class Loading : Behaviour, IDisposable
{
    public static Loading Start(int objects = 512)
    {
        Manager.CreateResourceManager(objects);
        return World.Add(new Node("loading")).Add<Loading>();
    }

    protected override void Update() => Manager.GetInstance()!.Process();

    public void Dispose()
    {
        Manager.DisposeResourceManager();
        Destroy();
    }
}
