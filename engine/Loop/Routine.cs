using System.Collections;

namespace Zarvo.Engine;

/// <summary>
/// Work that is spread over several steps. It yields null to go on in the next step, or what it waits for: <see cref="Wait.Seconds"/>,
/// another routine or a request.
/// </summary>
public sealed class Routine : Request
{
    readonly IEnumerator parts;
    Request? awaited;
    long nextStep;
    bool isRunning;

    internal Routine(Behaviour host, IEnumerator parts)
    {
        Host = host;
        this.parts = parts;
    }

    internal Behaviour Host { get; }

    public void Stop()
    {
        if (Done) return;
        Done = true;
        if (!isRunning) Leave();
    }

    /// <summary>Does the next part if it is due. True when it did so, or when the routine has ended.</summary>
    internal bool GoOn()
    {
        if (Done) return true;
        if (Host.IsLeaving)
        {
            Stop();
            return true;
        }
        if (Time.Steps < nextStep || awaited is { Done: false }) return false;

        isRunning = true;
        try
        {
            if (parts.MoveNext()) Await(parts.Current);
            else Done = true;
        }
        catch (Exception e)
        {
            Failed = Done = true;
            Guard.Report(e, Host, "Routine");
        }
        isRunning = false;
        if (Done) Leave();
        return true;
    }

    void Await(object? what)
    {
        nextStep = Time.Steps + 1;
        awaited = what as Request;
        if (what is Wait wait) nextStep = Time.Steps + wait.Steps;
        else if (what is not null && awaited is null) throw new InvalidOperationException($"A routine cannot wait for a {what.GetType()}.");
    }

    // Runs the "finally" blocks of the parts.
    void Leave()
    {
        try { (parts as IDisposable)?.Dispose(); }
        catch (Exception e) { Guard.Report(e, Host, "Routine"); }
    }
}

public sealed class Wait
{
    Wait(long steps) => Steps = steps;

    internal long Steps { get; }

    /// <summary>Waits for this many seconds, but at least one step.</summary>
    public static Wait Seconds(float seconds) => new(Time.StepsIn(seconds));
}

/// <summary>Phase 5: runs the next part of each routine.</summary>
sealed class Routines
{
    readonly List<Routine> all = [];

    public Routine Start(Behaviour host, IEnumerator parts)
    {
        var routine = new Routine(host, parts);
        // It joins the list before its first part runs, so that routines started by that part come after it.
        all.Add(routine);
        routine.GoOn();
        return routine;
    }

    public void Step()
    {
        // A routine that waits for a later one in the list goes on in the same step, so the list is gone through again until nothing more
        // ends. No routine does two parts in one step, so this costs little.
        for (var wentOn = true; wentOn;)
        {
            wentOn = false;
            for (var i = 0; i < all.Count; i++) wentOn |= !all[i].Done && all[i].GoOn() && all[i].Done;
        }
        all.RemoveAll(static routine => routine.Done);
    }

    public void StopAll(Behaviour host)
    {
        for (var i = 0; i < all.Count; i++)
            if (all[i].Host == host) all[i].Stop();
    }
}
