using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

/// <summary>
/// A player who presses every button of every screen once, and notes each that does not keep its promise. It knows no screen beforehand: it
/// remembers where each button has led, and goes that way again to the buttons that are left.
/// </summary>
sealed partial class Explorer(Journey player)
{
    /// <summary>A part of a second in which nothing may change before a screen counts as settled, in steps.</summary>
    const int Pause = 10;

    /// <summary>How many presses may be spent on the way to one button. Some, such as those of opened gifts, are gone when one comes back.</summary>
    const int Detour = 8;

    /// <summary>What no button may lead to while the server answers.</summary>
    static readonly string[] excuses = ["Oops!", "Something is missing", "Let's start again", "No answer", "try again later"];

    /// <summary>What a screen offers at the same time.</summary>
    /// <param name="Screen">The scene, and the popups or the heading of its page.</param>
    /// <param name="Book">The same for all pages of a screen.</param>
    sealed record View(string Screen, string Book, List<string> Buttons);

    readonly Dictionary<string, View> views = [];
    readonly HashSet<string> pressed = [], useful = [];
    /// <summary>Buttons that have led to another screen while there was a connection.</summary>
    readonly HashSet<string> openers = [];
    readonly Dictionary<string, int> sought = [], silent = [], changes = [];
    readonly Dictionary<string, View> ledTo = [];
    View? home;

    public List<string> Faults { get; } = [];
    public int Screens => views.Values.DistinctBy(view => view.Screen).Count();
    public int Buttons => pressed.Count;

    /// <summary>Called with false before a new button is pressed, and with true before the way to the next one.</summary>
    public Action<bool>? Connects { get; set; }

    /// <summary>Begins and ends at home. Called again, it presses everything once more, and knows the ways by then.</summary>
    public void PressesEverything(int most)
    {
        player.ExpectAllButExceptions();
        pressed.Clear();
        sought.Clear();
        silent.Clear();
        useful.Clear();
        var here = Arrives();
        home ??= here;
        while (pressed.Count < most)
        {
            if (FindWay(here, view => NewButton(view) != null) is var (goal, first))
            {
                var wanted = NewButton(goal)!;
                sought[Key(goal, wanted)] = sought.GetValueOrDefault(Key(goal, wanted)) + 1;
                here = Presses(here, first ?? wanted);
                continue;
            }
            // A ball may be rolling, or a replay running.
            var before = here;
            player.Wait(10);
            here = Arrives();
            if (here != before) continue;
            if (FindWay(here, view => view.Screen == home.Screen) == null) player.Fail($"There is no way back from {here.Screen}.");
            Faults.AddRange(silent.Keys.Select(key => $"{key}: nothing happens"));
            return;
        }
    }

    /// <summary>A button of this view that has not been pressed, unless it was looked for too often.</summary>
    string? NewButton(View view) => view.Buttons.Find(button =>
    {
        var key = Key(view, button);
        var tries = sought.GetValueOrDefault(key);
        if (!pressed.Contains(key)) return tries < Detour;
        // The tab that is open does nothing, until another one has been opened.
        return tries < 4 && silent.TryGetValue($"{view.Book}: {button}", out var then) && changes.GetValueOrDefault(view.Book) > then;
    });

    /// <summary>The nearest such view, and the button that begins the way there. Null without a known way.</summary>
    (View Goal, string? First)? FindWay(View from, Predicate<View> isGoal)
    {
        Queue<(View View, string? First)> ways = new([(from, null)]);
        HashSet<View> met = [from];
        while (ways.TryDequeue(out var way))
        {
            if (isGoal(way.View)) return way;
            foreach (var button in way.View.Buttons)
                if (ledTo.TryGetValue(Key(way.View, button), out var next) && met.Add(next)) ways.Enqueue((next, way.First ?? button));
        }
        return null;
    }

    View Presses(View here, string button)
    {
        var key = Key(here, button);
        var isNew = pressed.Add(key);
        Connects?.Invoke(!isNew);
        var before = Seen();
        player.Step(Pause);
        var calm = Seen();
        // Clocks and other things that move by themselves say nothing about the button.
        var restless = before.Except(calm).Union(calm.Except(before)).Select(seen => seen.Path).ToHashSet();
        var lines = player.Lines.Count;
        var rows = Options().Where(option => option.Name == button).ToList();
        if (rows.Count == 0) return Arrives();
        // When a row does nothing, because it is chosen already, the next attempt takes another one.
        rows[sought.GetValueOrDefault(key) % rows.Count].Act();
        var there = Arrives();
        var logged = player.Lines.Skip(lines).ToList();
        var hasNoticed = there.Screen != here.Screen || HasChanged() || logged.Exists(line => line.Contains("Opens "));
        // What a button does without a connection says nothing about the way.
        if (isNew && Connects != null) ledTo.TryAdd(key, there);
        else ledTo[key] = there;
        // A button counts for all pages of its screen: the friend who is chosen can't be chosen on her own page.
        var kind = $"{here.Book}: {button}";
        if (Connects == null && there.Screen != here.Screen) openers.Add(kind);
        if (hasNoticed)
        {
            useful.Add(kind);
            silent.Remove(kind);
            changes[here.Book] = changes.GetValueOrDefault(here.Book) + 1;
        }
        // Without a connection a tab may stay as it is, and "Try again" brings the same message again. What opens a screen has to answer.
        else if (!useful.Contains(kind) && !button.StartsWith(Scroll) && (Connects == null || openers.Contains(kind)))
            silent[kind] = changes.GetValueOrDefault(here.Book);
        if (!isNew || Connects != null) return there;
        if (Array.Find(excuses, player.IsShown) is { } excuse) Note($"\"{excuse}\"");
        foreach (var line in logged.Where(line => line.StartsWith("Warning") || line.StartsWith("Error"))) Note(line);
        return there;

        bool HasChanged()
        {
            var now = Seen();
            return now.Except(calm).Concat(calm.Except(now)).Any(seen => !restless.Contains(seen.Path));
        }

        void Note(string fault) => Faults.Add($"{key}: {fault}");
    }

    static string Key(View view, string button) => $"{view.Screen}: {button}";
}
