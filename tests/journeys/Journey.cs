using System.Runtime.CompilerServices;
using Xunit.Sdk;
using Zarvo.Engine;

namespace Zarvo.Tests.journeys;

/// <summary>
/// A player for the tests. It starts the real program in an empty data folder, without a window and as fast as the machine allows,
/// and acts as a person does. Every action waits by itself until it is possible; when it gives up, it says what the screen shows
/// and who waits for whom. Any exception, and any warning or error that was not expected, fails the test in the step in which it is logged.
/// <code>
/// using var player = Journey.Start();
/// player.Tap("Click to tee off!");
/// player.Reaches(IDs.kHome);
/// player.Pull(degrees: 0, power: 0.6f);
/// player.Sees("Stage clear!");
/// </code>
/// With ZARVO_PICTURES=folder it draws, and saves a picture of every screen that it sees or taps, and of a failure.
/// With ZARVO_WATCH=1 it plays in a window at the speed of a person.
/// </summary>
sealed partial class Journey : IDisposable
{
    static readonly string? pictureRoot = Environment.GetEnvironmentVariable("ZARVO_PICTURES") is { Length: > 0 } folder ? folder : null;
    static readonly bool isWatched = Environment.GetEnvironmentVariable("ZARVO_WATCH") is { Length: > 0 };

    /// <summary>The data folder; null when the caller has provided one.</summary>
    readonly TemporaryFolder? data;
    readonly LogLines log = new();
    readonly List<string> history = [], expected = [], unexpected = [];
    readonly string name;
    App? app;
    int pictures;
    bool hasFailed, expectsComplaints;

    Journey(string name, string? folder)
    {
        this.name = name;
        DataFolder = folder ?? (data = new()).Path;
    }

    /// <summary>The certificate file of the server that is joined.</summary>
    public static string? Trust { get; set; }

    /// <summary>After how many seconds of game time an action gives up.</summary>
    public float Patience { get; set; } = 20;

    /// <summary>Called after every step.</summary>
    public Action? AfterStep { get; set; }

    /// <summary>The running program, for things that a player could not do or see.</summary>
    public App App => app ?? throw new InvalidOperationException("The program has ended.");

    /// <summary>Whether lessons are shown. A change counts from the next start on.</summary>
    public bool HasTutorials { get; set; }

    public string DataFolder { get; }

    /// <summary>Whether the player is looking for a battle, waiting for one, or playing it.</summary>
    public static bool IsOnRelay => kernel.Global.multiplayer?.GetLobby() is kx.multiplay.gamemanagement.lobby.RealtimeLobby;

    /// <summary>Everything logged so far, as "Error: text".</summary>
    public IReadOnlyList<string> Lines => history;

    /// <summary>Starts the program. The first action runs its first step.</summary>
    /// <param name="requestFirstScene">Asks for the scene that follows the start-up, instead of the logo.</param>
    /// <param name="name">The name of the folder for pictures.</param>
    /// <param name="hasTutorials">Without them the player counts as one who has seen all lessons.</param>
    public static Journey Start(Action? requestFirstScene = null, [CallerMemberName] string name = "", bool hasTutorials = false) =>
        StartIn(null, requestFirstScene, name, hasTutorials);

    /// <summary>Starts the program on an existing data folder, which is not deleted afterwards.</summary>
    public static Journey StartIn(string? folder, Action? requestFirstScene = null, [CallerMemberName] string name = "", bool hasTutorials = false)
    {
        var journey = new Journey(name, folder) { HasTutorials = hasTutorials };
        try { journey.StartAgain(requestFirstScene); }
        catch
        {
            journey.hasFailed = true;
            journey.Dispose();
            throw;
        }
        return journey;
    }

    /// <summary>Closes the window, if it is open, and starts the program on the same data folder.</summary>
    public void StartAgain(Action? requestFirstScene = null)
    {
        Quit();
        var trust = Trust == null ? null : StartOptions.Parse(["--trust", Trust]).Trust;
        var options = new StartOptions { Data = DataFolder, Fast = true, Hidden = !isWatched, Trust = trust };
        var start = () => Game.Start(requestFirstScene, HasTutorials);
        app = isWatched || pictureRoot != null ? App.InWindow(start, options) : App.WithoutWindow(start, options);
    }

    /// <summary>Closes the window.</summary>
    public void Quit()
    {
        app?.Dispose();
        app = null;
        // A new process would not have these objects.
        database.Manager.Dispose();
        kx.gameplay.apinetwork.Manager.Dispose();
        kx.gameplay.unixtime.Manager.Dispose();
        kx.gameplay.language.AppText.SetLanguage(0);
        kx.gameplay.language.AppText.SetLanguage((int)kx.gameplay.language.MessageDefine.LanguageDefine.e_eng);
        CheckLog();
    }

    /// <summary>Waits until the program ends by itself. Returns its exit code.</summary>
    public int Ends()
    {
        Until(() => App.ExitCode != null, "the end of the program");
        var code = App.ExitCode!.Value;
        Quit();
        return code;
    }

    /// <summary>From now on, warnings and errors that contain this text do not fail the test.</summary>
    public void Expect(string line) => expected.Add(line);

    /// <summary>From now on, only exceptions fail the test. This is for trials with input that the program has to complain about.</summary>
    public void ExpectAllButExceptions() => expectsComplaints = true;

    /// <summary>Waits for a line of the log that contains this text. The line does not fail the test.</summary>
    public void Logs(string line)
    {
        Expect(line);
        Until(() => history.Exists(logged => logged.Contains(line)), $"the line \"{line}\"");
    }

    public void Wait(float seconds) => Step((int)Time.StepsIn(seconds));

    public void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
        {
            if (App.ExitCode is { } code) Fail($"The program has ended with code {code}.");
            // Drawing is slow without a graphics card, so only every fifth step is drawn, as on a slow machine.
            App.DoStep(isDrawn: isWatched || App.Window == null || App.Steps % 5 == 0);
            if (isWatched && App.Window!.Poll()) Thread.Sleep(TimeSpan.FromSeconds(Time.Step));
            // Steps run as fast as they can, so the relay and the opponents need some time to keep up.
            if (IsOnRelay) Thread.Sleep(1);
            CheckLog();
            AfterStep?.Invoke();
        }
    }

    /// <summary>Steps until the condition holds.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Until(condition, () => what);

    /// <summary>Saves a picture of the screen as it is now, if pictures are wanted.</summary>
    public void Photograph(string title)
    {
        if (pictureRoot == null || app == null) return;
        var folder = Directory.CreateDirectory(Path.Combine(pictureRoot, name)).FullName;
        var file = string.Concat(title.Take(40).Select(letter => char.IsLetterOrDigit(letter) ? letter : '_'));
        app.Renderer.Draw();
        File.WriteAllBytes(Path.Combine(folder, $"{++pictures:00}-{file}.png"),
            Graphics.Read(new(0, 0, Screen.RealWidth, Screen.RealHeight)).ToPng());
    }

    /// <summary>Describes what the screen shows, who waits for whom, and the last lines of the log.</summary>
    public string Describe()
    {
        List<string> lines = [];
        if (app != null)
        {
            var widgets = ShownWidgets();
            lines.Add($"Step {app.Steps}. {kernel.Global.scenemanager?.Describe() ?? "There is no scene manager"}.");
            if (kernel.Global.scenemanager?.GetBusyReason() is { } reason) lines.Add($"Busy: {reason}.");
            Add("Loading", Assets.Pending);
            Add("Texts", widgets.OfType<Text>().Select(text => $"\"{text.Content}\""));
            Add("Buttons", widgets.Select(widget => ControlOf(widget.Node)).OfType<Control>()
                .Select(control => ObstacleTo(control.Node) is { } obstacle ? $"{control.Node.Name} ({obstacle})" : control.Node.Name));
        }
        lines.Add("The log ends with:");
        lines.AddRange(history.TakeLast(12).Select(line => "  " + line.Split('\n')[0]));
        return string.Join('\n', lines);

        void Add(string heading, IEnumerable<string> items)
        {
            if (string.Join(", ", items.Distinct()) is { Length: > 0 } list) lines.Add($"{heading}: {list}");
        }
    }

    public void Dispose()
    {
        using (data)
        using (log)
            Quit();
    }

    void Until(Func<bool> condition, Func<string> what)
    {
        for (var left = Time.StepsIn(Patience); !condition(); left--)
        {
            if (left == 0) Fail($"Waited {Patience} s in vain for {what()}.");
            Step();
        }
    }

    void CheckLog()
    {
        foreach (var line in log.Take())
        {
            history.Add(line);
            if (expectsComplaints && !line.Contains("\n   at ")) continue;
            if ((line.StartsWith("Warning") || line.StartsWith("Error")) && !expected.Any(line.Contains)) unexpected.Add(line);
        }
        // After a failure, later complaints would only hide it.
        if (unexpected.Count > 0 && !hasFailed) Fail($"The program logged:\n{string.Join('\n', unexpected)}");
    }

    /// <summary>Fails the test with this message and a description of the screen.</summary>
    [System.Diagnostics.CodeAnalysis.DoesNotReturn]
    public void Fail(string message)
    {
        hasFailed = true;
        Photograph("failure");
        throw new XunitException($"{message}\n{Describe()}");
    }
}
