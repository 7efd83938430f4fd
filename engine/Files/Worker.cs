namespace Zarvo.Engine;

/// <summary>Work on files, one piece after the other, in the order in which it was asked for.</summary>
static class Worker
{
    static readonly Lock gate = new();
    static Task last = Task.CompletedTask;

    /// <summary>
    /// For a clock moved by hand: work is done inside the call, so its answer stands in phase 1 of the next step in every run.
    /// </summary>
    public static bool IsImmediate { get; set; }

    public static void Run(Action work)
    {
        if (IsImmediate) Do(work);
        else lock (gate) last = last.ContinueWith(_ => Do(work), TaskScheduler.Default);
    }

    /// <summary>Waits for everything asked for so far; at the end of the program.</summary>
    public static void Finish() => last.Wait();

    static void Do(Action work)
    {
        try { work(); }
        catch (Exception e) { Guard.Report(e, call: "Work on a file"); }
    }
}
