using System.Text.RegularExpressions;
using com.hud.popup;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

// How the explorer sees a screen, and what it can do there.
sealed partial class Explorer
{
    const string Scroll = "scroll";

    /// <summary>Buttons that are not pressed, with the reason.</summary>
    static readonly Dictionary<string, string> exceptions = new()
    {
        ["CellRoot/CellTemplate(Clone)/CellButton"] = "in another language the whole journey would begin anew",
        ["StageBtnContainer/stage_btn_root_#/stage_btn Next"] = "the stage of a tour that comes next is chosen already",
        ["CanvasGroupRoot/AnimatorFavoriteButton/ButtonFavorite"] = "the only friend of a new player is the favourite already",
        ["/FacebookService/SelectButton"] = "a picture that doesn't move has only this kind, which is chosen already",
    };

    /// <summary>Pressed last, so that a screen is done before it is left.</summary>
    static readonly string[] waysOut = ["Back", "back", "Home", "Cancel", "Negative", "close", "_no "];

    /// <summary>The headings of pages that arrows turn. The same buttons do something else on each page.</summary>
    static readonly string[] headings = ["TitleTxt", "TextCharacterName"];

    int shots;

    /// <summary>What the player can do now, by names that stay the same when the screen is seen again.</summary>
    IEnumerable<(string Name, Action Act)> Options()
    {
        // The arrows beside a friend belong to the carousel, and are no buttons of their own.
        foreach (var arrow in new[] { "ButtonArrowLeft", "ButtonArrowRight" })
            if (player.CanPress(arrow)) yield return (arrow, () => player.Tap(arrow));
        // The first shots count as buttons of their own, so that a hole is won and another one lost.
        if (shots < 15 && player.CanPress(Journey.Ball)) yield return ($"shot {shots}", Shoot);
        foreach (var (name, point, control) in player.Choices())
        {
            if (control == null) continue;
            // Numbers are left out, so that one row of a list stands for all.
            var words = control.Node.All<Text>(activeOnly: true).Select(text => text.Content);
            var label = Number().Replace($"{name} {string.Join(' ', words)}", "#");
            if (exceptions.Keys.Any(label.StartsWith)) continue;
            yield return control switch
            {
                Slider slider => (label, () => player.Drag(point, point + new Vec2(slider.Normalized < 0.5f ? 60 : -60, 0))),
                TextField => (label, () => Fill(point)),
                _ => (label, () => player.Tap(point)),
            };
        }
        foreach (var list in World.All<ScrollView>(activeOnly: true).Where(list => list is { Vertical: true, Content: not null }))
        {
            var window = (RectNode)(list.Window ?? list.Node);
            var hidden = list.Content!.Area.Height - window.Area.Height;
            var below = list.Normalized.Y;
            var isInFront = player.App.Layout.Top(Journey.MiddleOf(window)) is { } top && top.Node.Path.StartsWith(window.Path);
            if (hidden < 1 || below < 0.01f || !isInFront) continue;
            var next = Math.Max(0, below - window.Area.Height / hidden);
            yield return ($"{Scroll} {list.Node.Name} from {below:0.00}", () => list.Normalized = new(0, next));
        }
    }

    /// <summary>What can be seen, except for the time that clocks show.</summary>
    HashSet<(string Path, Vec2 Place, object? Content)> Seen() =>
        [.. player.Look().Select(seen => seen.Content is string text ? seen with { Content = Clock().Replace(text, "") } : seen)];

    void Shoot()
    {
        player.Pull(degrees: 0, power: 0.6f);
        shots++;
    }

    void Fill(Vec2 field)
    {
        player.Tap(field);
        player.Type("12345");
    }

    /// <summary>Waits until the screen has settled and offers something to press.</summary>
    View Arrives()
    {
        View? view = null;
        for (var left = 60 * Time.Rate; left > 0; left -= Pause)
        {
            var before = view;
            player.Step(Pause);
            // A screen that waits for the relay takes no touches, and the relay needs real time.
            if (!Pointer.Enabled) Thread.Sleep(20);
            view = Pointer.Enabled && kernel.Global.scenemanager is { } scenes && scenes.GetBusyReason() == null ? Look() : null;
            if (view is { Buttons.Count: > 0 } && view == before) return view;
        }
        player.Fail("There is nothing to press.");
        return null;
    }

    View Look()
    {
        var titles = kernel.Popup.HasOpenPopup
            ? World.All<PopupHeader>(activeOnly: true).Select(header => header.TitleText.Get<Text>())
            : World.All<Text>(activeOnly: true).Where(text => headings.Contains(text.Node.Name));
        var scene = $"{kernel.Global.scenemanager!.active_scene_id}";
        var screen = string.Join(" > ", titles.Select(text => text.Content).Prepend(scene)) + kernel.Popup.Top?.Content?.GetType().Name;
        List<string> buttons = [.. Options().Select(option => option.Name).Distinct().OrderBy(name => Array.Exists(waysOut, name.Contains))];
        var key = $"{screen}: {string.Join(", ", buttons.Order())}";
        if (!views.TryGetValue(key, out var view)) views[key] = view = new(screen, kernel.Popup.HasOpenPopup ? screen : scene, buttons);
        return view;
    }

    [GeneratedRegex(@"\d+(:\d\d)+")]
    private static partial Regex Clock();

    [GeneratedRegex(@"\d[\d,.:]*")]
    private static partial Regex Number();
}
