using System.Diagnostics;

namespace Zarvo.Engine;

// One step, in this order:
//  1 finished loads, file and web work, posted actions    6 animators with their callbacks; particles
//  2 touches and keys, then pointer events                7 LateStep
//  3 Update                                               8 animators once more, with 0 seconds
//  4 FixedStep                                            9 what was destroyed leaves; web requests are sent
//  5 routines                                            10 layout, then drawing
//
// Answers from the web are delivered as soon as they arrive, even while the program waits for its next step. Otherwise a screen that
// sends one request after the other would lose a step with each.

/// <summary>The running program: its loop, world, assets and devices. There is only one at a time.</summary>
public sealed class App : IDisposable
{
    /// <summary>How many steps without a picture may follow each other to catch up with the clock. Any time beyond that is dropped.</summary>
    const int MostUndrawn = 4;

    static App? current;

    readonly bool byHand;
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly PictureFolder pictures;
    int? exitCode;

    App(StartOptions options, bool hasWindow)
    {
        if (current is not null) throw new InvalidOperationException("An app is running already.");
        Folders.Open(options.Data, hasWindow);
        current = this;
        Options = options;
        byHand = options.Fast || !hasWindow;
        pictures = new(options.Pictures);
        Guard.Forget();
        Worker.IsImmediate = byHand;
        WebRequest.Trust(options.Trust);
        Screen.Reset();
        try
        {
            Window = hasWindow ? new(options) : null;
            Graphics.Device = Window is null
                ? new GraphicsDevice(options.Samples ?? GraphicsDevice.UsualSamples)
                : new OpenGlDevice(Window.FindFunction, options.Samples, isShown: !options.Hidden);
        }
        catch
        {
            Window?.Dispose();
            Folders.Close();
            current = null;
            throw;
        }
        Touches = new();
        Pointer = new();
        Animators = new();
        Particles = new();
        Layout = new();
        Renderer = new();
        Mixer = new(hasDevice: !byHand && !options.Hidden);
    }

    internal static App Current => current ?? throw new InvalidOperationException("No app is running.");
    internal static bool IsRunning => current is not null;
    internal static long StepsNow => current?.Steps ?? 0;

    internal StartOptions Options { get; }
    internal long Steps { get; private set; }
    internal double Clock => byHand ? Steps * (double)Time.Step : watch.Elapsed.TotalSeconds;
    internal int? ExitCode => exitCode;

    internal Inbox Inbox { get; } = new();
    /// <summary>Answers from the web. They are delivered as soon as they arrive.</summary>
    internal Inbox Answers { get; } = new();
    /// <summary>Requests that are sent after the logic of a step, so that they travel while the picture is drawn.</summary>
    internal Inbox Outbox { get; } = new();
    internal Tree Tree { get; } = new();
    internal Routines Routines { get; } = new();
    internal AssetStore Assets { get; } = new(isWhole: true);

    /// <summary>Null without a window.</summary>
    internal Window? Window { get; }
    internal TouchInput Touches { get; }
    internal PointerInput Pointer { get; }
    internal AnimatorRounds Animators { get; }
    internal ParticleRounds Particles { get; }
    internal UiLayout Layout { get; }
    internal Renderer Renderer { get; }
    internal Mixer Mixer { get; }

    /// <summary>Opens the window and runs until <see cref="Quit"/>. Returns the exit code, which is 1 when the program cannot start.</summary>
    public static int Run(StartOptions options, Action start)
    {
        App app;
        Terminal.Close();
        try { app = new(options, hasWindow: true); }
        catch (Exception e) when (e is PlatformNotSupportedException || SafeFile.IsDiskError(e))
        {
            Log.Error(e.Message);
            if (Terminal.IsMissing) Window.ShowError(options.Title, e.Message);
            return 1;
        }
        using (app)
        {
            start();
            return app.Loop();
        }
    }

    /// <summary>Starts a program without window and sound, whose clock is moved by <see cref="Step"/>.</summary>
    public static App WithoutWindow(Action? start = null, StartOptions? options = null) => Started(new(options ?? new(), hasWindow: false), start);

    /// <summary>Starts a program that draws, and whose clock is moved by <see cref="Step"/>.</summary>
    internal static App InWindow(Action start, StartOptions options) => Started(new(options with { Fast = true }, hasWindow: true), start);

    static App Started(App app, Action? start)
    {
        try
        {
            start?.Invoke();
            return app;
        }
        catch
        {
            app.Dispose();
            throw;
        }
    }

    /// <summary>Runs an action in phase 1 of the next step. May be called from any thread.</summary>
    public static void Post(Action action) => Current.Inbox.Post(action);

    /// <summary>
    /// Runs a long computation beside the main thread; it must leave nodes and assets alone. Afterwards, even if it has failed,
    /// <paramref name="done"/> is called in phase 1 of a later step.
    /// </summary>
    public static void RunInBackground(Action work, Action done)
    {
        // Should this program end meanwhile, the next one must not get the answer.
        var inbox = Current.Inbox;
        if (Worker.IsImmediate) Do();
        else Task.Run(Do);

        void Do()
        {
            try { work(); }
            catch (Exception e) { Guard.Report(e, call: "Work beside the game"); }
            inbox.Post(done);
        }
    }

    /// <summary>Ends the program after this step.</summary>
    public static void Quit(int exitCode = 0) => Current.exitCode ??= exitCode;

    /// <summary>Writes the picture of this step as NAME.png to the folder of <see cref="StartOptions.Pictures"/>.</summary>
    public static void SavePicture(string name) => Current.pictures.Add(name);

    /// <summary>Moves the clock by so many steps, and runs them.</summary>
    public void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++) DoStep(isDrawn: true);
    }

    /// <summary>Loads a template, places it, and returns the behaviour of this class on its root.</summary>
    public T Create<T>(string path) where T : Behaviour
    {
        var request = Assets.Load<T>(path);
        while (!request.Done) Step();
        return request.Value!.Copy();
    }

    /// <summary>Taps the middle of a widget, given by name or path. This takes two steps: the finger lands in one and lifts in the other.</summary>
    public void Tap(string widget)
    {
        Touches.Tap(widget);
        Step(2);
    }

    public void Touch(int finger, TouchPhase phase, Vec2 position) => Touches.Put(finger, phase, position);

    public void Dispose()
    {
        if (current != this) return;
        Platform.NotifyQuit();
        Tree.Clear();
        FinishFiles();
        SafeFile.WriteHeld(triesAgain: AsksToSaveAgain);
        Platform.Forget();
        Overlay.Forget();
        Folders.Close();
        Mixer.Dispose();
        Graphics.Device.Dispose();
        Window?.Dispose();
        current = null;
    }

    /// <summary>Asks the user, who is closing the program on a full disk, to make some room. False when the program is to end all the same.</summary>
    bool AsksToSaveAgain()
    {
        if (byHand || Window!.IsHidden || Platform.AskWhenUnsaved is not { } ask) return false;
        var savesAgain = true;
        ask(() => Quit(), EndAnyway);
        // What has gone may have left it switched off.
        Pointer.IsEnabled = true;
        exitCode = null;
        Loop();
        Tree.Clear();
        return savesAgain;

        void EndAnyway()
        {
            savesAgain = false;
            Quit();
        }
    }

    /// <summary>Finishes all waiting writes, and the further ones that their answers ask for.</summary>
    void FinishFiles()
    {
        for (var round = 0; round < 8; round++)
        {
            Answers.Deliver();
            Outbox.Deliver();
            Worker.Finish();
            if (Inbox.IsEmpty) return;
            Inbox.Deliver();
        }
    }

    int Loop()
    {
        // Dropped time, in seconds: it is not caught up with.
        var dropped = 0.0;
        if (!byHand) Window!.WhileHeld = CatchUp;
        while (exitCode is null)
        {
            if (!Window!.Poll() && Platform.MayClose?.Invoke() != false) Quit();
            foreach (var e in Window.Events)
            {
                if (e.Kind == WindowEventKind.LowMemory) Platform.RaiseLowMemory();
                else if (e.Kind is WindowEventKind.Minimized or WindowEventKind.Restored) Platform.NotifyPaused(e.Kind == WindowEventKind.Minimized);
                else Touches.Take(e);
            }
            if (byHand)
            {
                DoStep(isDrawn: true);
                continue;
            }
            CatchUp();
            WaitForNextStep();
        }
        return exitCode.Value;

        // Answers that come in the meantime are delivered at once.
        void WaitForNextStep()
        {
            while (true)
            {
                var left = (Steps + 1) / (double)Time.Rate + dropped - watch.Elapsed.TotalSeconds;
                if (left <= 0) return;
                var hasAnswer = Answers.Await(milliseconds: (int)(left * 1000) + 1);
                if (!hasAnswer) return;
                Answers.Deliver();
                Outbox.Deliver();
            }
        }

        void CatchUp()
        {
            var due = (int)((watch.Elapsed.TotalSeconds - dropped) * Time.Rate - Steps);
            if (due > MostUndrawn + 1)
            {
                dropped += (due - MostUndrawn - 1) / (double)Time.Rate;
                due = MostUndrawn + 1;
            }
            for (; due > 0 && exitCode is null; due--) DoStep(isDrawn: due == 1 && !Window!.IsMinimized);
        }
    }

    internal void DoStep(bool isDrawn)
    {
        Steps++;
        Inbox.Deliver();
        Answers.Deliver();
        Touches.Step();
        Pointer.Step();
        Tree.Update();
        Tree.FixedStep();
        Routines.Step();
        Animators.Step();
        Particles.Step();
        Tree.LateStep();
        Animators.Settle();
        Tree.Leave();
        Assets.EndStep();
        Outbox.Deliver();
        Layout.Settle();
        // A program that is late skips the pictures of some steps, but not one that is to be saved.
        if (isDrawn || pictures.AreWanted)
        {
            Renderer.Draw();
            pictures.Write();
            Window?.Present();
        }
        Mixer.Step();
    }
}
