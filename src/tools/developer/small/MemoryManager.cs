/// <summary>Passes a platform's message that memory is low on to the active scene.</summary>
public sealed class MemoryManager : Zarvo.Engine.Behaviour
{
    public void OnMemoryWarning(string message) => kernel.SceneManager.NotifyLowMemoryWarning();
}
