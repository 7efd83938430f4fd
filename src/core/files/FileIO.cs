using Path = kx.core.Path;

namespace com.file;

/// <summary>Writes files one after the other, in the order in which they were handed in.</summary>
public class FileIO : com.Component
{
    record Job(string FilePath, byte[] Data, Action? OnCompletedWrite);

    Queue<Job>? _queue;
    Job? _currentJob;

    /// <summary>False before the start. The data must not change until the answer, which also comes after a failure.</summary>
    public bool WriteAsync(string filePath, byte[] data, Action? onCompletedWrite)
    {
        if (_queue == null) return false;
        Morsk.Assert(filePath != null && data is { Length: > 0 }, "invalid variables");
        _queue.Enqueue(new(filePath, data, onCompletedWrite));
        return true;
    }

    public bool WriteAsync(Path.PathType pathType, string fileName, byte[] data, Action? onCompletedWrite) =>
        WriteAsync(global::file.Base.GetPath(fileName, pathType), data, onCompletedWrite);

    /// <summary>
    /// Tells whether writes are still waiting behind the current one. A single write does not count, so that it never holds up the back
    /// key.
    /// </summary>
    public bool IsWriting(out bool isWriting)
    {
        isWriting = _currentJob != null && _queue is { Count: > 0 };
        return _queue != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializePhase) && AddPhase(PhaseCategories.RealtimeUpdate, WritePhase);

    protected override void Term()
    {
        while (_queue != null && _queue.TryDequeue(out var job)) Start(job);
        _queue = null;
        _currentJob = null;
    }

    bool InitializePhase(float time_step, out bool completed)
    {
        _queue = new();
        return completed = true;
    }

    bool WritePhase(float time_step, out bool completed)
    {
        completed = false;
        if (_currentJob == null && _queue!.TryDequeue(out _currentJob)) Start(_currentJob);
        return true;
    }

    void Start(Job job) => new kx.platform.io.File().WriteAsync(job.FilePath, job.Data, () =>
    {
        if (_currentJob == job) _currentJob = null;
        job.OnCompletedWrite?.Invoke();
    });
}
