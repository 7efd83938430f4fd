namespace Zarvo.Engine;

/// <summary>Does work on files on another thread, one piece after the other, in the order in which it was asked for.</summary>
static class Worker
{
    static readonly Lock gate = new();
    static Task last = Task.CompletedTask;

    /// <summary>
    /// Does the work within the call, for a clock that is moved by hand: so the answer arrives in phase 1 of the next step in every run.
    /// </summary>
    public static bool IsImmediate { get; set; }

    public static void Run(Action work)
    {
        if (IsImmediate) Do(work);
        else lock (gate) last = last.ContinueWith(_ => Do(work), TaskScheduler.Default);
    }

    /// <summary>Waits for everything that was asked for so far. Called at the end of the program.</summary>
    public static void Finish() => last.Wait();

    static void Do(Action work)
    {
        try { work(); }
        catch (Exception e) { Guard.Report(e, call: "Work on a file"); }
    }
}
