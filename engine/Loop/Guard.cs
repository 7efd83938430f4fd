using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

/// <summary>
/// One faulty call must not stop the others. So every hook, listener and completion is called on its own; what it throws is
/// logged, and the step goes on.
/// </summary>
public static class Guard
{
    static readonly Dictionary<(Type, string), int> counts = [];

    /// <summary>Each line that is logged for an exception. Tests fail on it.</summary>
    internal static event Action<string>? Swallowed;

    /// <summary>Logs the same exception from the same place at its 1st, 10th, 100th ... time.</summary>
    /// <param name="source">The node or behaviour whose call it was, when there is one.</param>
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

    // Calls all listeners of an event, one by one, as the list was when the call began. False when one of them threw.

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

    /// <summary>For other kinds of delegates; <paramref name="call"/> should be static, so that nothing is allocated.</summary>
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
