namespace com.ingame;

/// <summary>Runs callbacks that hold for one occasion.</summary>
static class OneShot
{
    /// <summary>Clears the action and then runs it, so that it may set a new one.</summary>
    public static void Run(ref Action? action)
    {
        var taken = action;
        action = null;
        taken?.Invoke();
    }
}
