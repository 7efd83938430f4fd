namespace Zarvo.Engine;

// One step, in this order:
//  1 finished loads, file and web work, posted actions    6 animators with their callbacks; particles
//  2 touches and keys, then pointer events                7 LateStep
//  3 Update                                               8 animators once more, with 0 seconds
//  4 FixedStep                                            9 what was destroyed leaves
//  5 routines                                            10 layout, then drawing

/// <summary>The running program: its loop, world, assets and devices. One at a time.</summary>
public sealed class App : IDisposable
{
    /// <summary>Opens the window and runs until <see cref="Quit"/>; the result is the exit code.</summary>
    public static int Run(StartOptions options, Action start) => throw new NotImplementedException();

    /// <summary>The same loop, blind and silent, with a clock moved by hand.</summary>
    public static App WithoutWindow(Action? start = null, StartOptions? options = null) => throw new NotImplementedException();

    /// <summary>Runs an action in phase 1 of the next step; from any thread.</summary>
    public static void Post(Action action) => throw new NotImplementedException();

    /// <summary>Ends the program after this step.</summary>
    public static void Quit(int exitCode = 0) => throw new NotImplementedException();

    /// <summary>Moves the clock and steps.</summary>
    public void Step(int steps = 1) => throw new NotImplementedException();

    /// <summary>Loads a template, places it, and returns the first behaviour of this class in it.</summary>
    public T Create<T>(string path) where T : Behaviour => throw new NotImplementedException();

    /// <summary>A finger on the middle of a widget, by name or path: down in one step, up in the next.</summary>
    public void Tap(string widget) => throw new NotImplementedException();

    public void Touch(int finger, TouchPhase phase, Vec2 position) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
