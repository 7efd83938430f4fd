namespace com.backkey;

/// <summary>Somebody who may take the back key.</summary>
public interface IHandler
{
    /// <summary>Smaller numbers are asked first.</summary>
    int GetBackKeyHandlerPriority();

    /// <summary>Offers the key to the handler. False when it cannot decide; then nobody else is asked.</summary>
    bool HandleBackKey(out bool handled);
}

/// <summary>Offers the back key to its handlers by priority until one takes it. Among equals the newest is asked first.</summary>
public class Manager : Component
{
    List<IHandler>? handlers_;

    /// <summary>False for a handler that is registered already.</summary>
    public bool AddHandler(IHandler handler)
    {
        if (handlers_ == null || handlers_.Contains(handler)) return false;
        handlers_ = [.. handlers_.Prepend(handler).OrderBy(each => each.GetBackKeyHandlerPriority())];
        return true;
    }

    /// <summary>True also for a handler that is not registered.</summary>
    public bool RemoveHandler(IHandler handler)
    {
        handlers_?.Remove(handler);
        return handlers_ != null;
    }

    /// <summary>Offers the key to the handlers; true when one of them took it.</summary>
    public bool ApplyRule()
    {
        // A copy: handlers come and go while they are asked.
        foreach (var handler in handlers_?.ToArray() ?? [])
        {
            if (!handler.HandleBackKey(out var handled)) return false;
            if (handled) return true;
        }
        return false;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializeHandlers);

    protected override void Term() => handlers_ = null;

    bool InitializeHandlers(float time_step, out bool completed)
    {
        handlers_ = [];
        return completed = true;
    }
}
