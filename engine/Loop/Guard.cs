using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

/// <summary>
/// Keeps one faulty call from stopping the others: each hook, listener and callback is called on its own, and when one throws, that is
/// logged and the step goes on.
/// </summary>
public static class Guard
{
    static readonly Dictionary<(Type, string), int> counts = [];

    /// <summary>Raised for each exception that is logged, with its text. A running test then fails.</summary>
    internal static event Action<string>? Swallowed;

    /// <summary>Logs an exception. When the same one comes again from the same place, only its 10th, 100th ... time is logged.</summary>
    /// <param name="source">The node or behaviour that was called, if there is one.</param>
    public static void Report(Exception exception, object? source = null, [CallerMemberName] string call = "")
    {
        int count;
        lock (counts)
        {
            var place = (exception.GetType(), exception.StackTrace ?? call);
            count = counts[place] = counts.GetValueOrDefault(place) + 1;
        }
        if (!IsPowerOfTen(count)) return;
        var where = source is null ? "" : $" of {source}";
        var times = count == 1 ? "" : $" for the {count}th time";
        var line = $"{call}{where} failed in step {App.StepsNow}{times}: {exception}";
        Log.Error(line);
        Swallowed?.Invoke(line);
    }

    internal static void Forget()
    {
        lock (counts) counts.Clear();
    }

    static bool IsPowerOfTen(int count)
    {
        while (count % 10 == 0) count /= 10;
        return count == 1;
    }

    // These call all listeners of an event one by one, as they were when the call began. False when one of them threw.

    internal static bool Raise(Action? listeners, object? source = null, [CallerArgumentExpression(nameof(listeners))] string name = "")
    {
        var succeeded = true;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e)
            {
                succeeded = false;
                Report(e, source, name);
            }
        }
        return succeeded;
    }

    internal static bool Raise<T>(
        Action<T>? listeners, T value, object? source = null, [CallerArgumentExpression(nameof(listeners))] string name = "")
    {
        var succeeded = true;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(value); }
            catch (Exception e)
            {
                succeeded = false;
                Report(e, source, name);
            }
        }
        return succeeded;
    }

    /// <summary>Calls listeners of any other type. <paramref name="call"/> should be static, so that nothing is allocated.</summary>
    internal static void Raise<TDelegate, TState>(
        TDelegate? listeners, TState state, Action<TDelegate, TState> call, object? source = null,
        [CallerArgumentExpression(nameof(listeners))] string name = "") where TDelegate : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { call(listener, state); }
            catch (Exception e) { Report(e, source, name); }
        }
    }
}
