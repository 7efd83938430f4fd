namespace ZarvoLib.Thread;

/// <summary>A mutex of the operating system. Until it is created, it can be neither locked nor unlocked.</summary>
public sealed class Mutex
{
    System.Threading.Mutex? mutex;

    public bool Create()
    {
        Morsk.Assert(mutex == null);
        mutex = new();
        return true;
    }

    /// <summary>Forgets the mutex without releasing it.</summary>
    public void Dispose() => mutex = null;

    public bool Lock() => mutex?.WaitOne() ?? false;

    public bool Unlock()
    {
        mutex?.ReleaseMutex();
        return mutex != null;
    }
}
