using Zarvo.Engine;
using static com.tutorial.EventHandler;
using static com.tutorial.Player;

namespace Zarvo.Content;

/// <summary>Builds the script of a tutorial: a template with one clip, which holds the events, each on a frame of its own.</summary>
public static class Lesson
{
    /// <param name="Frames">The number of frames until the next event.</param>
    public readonly record struct Line(string Name, string Value = "", int Frames = 1);

    /// <summary>An element of a screen that a script can point at.</summary>
    /// <param name="Template">The last part of the path of the template whose canvas holds the element.</param>
    public readonly record struct Spot(string Template, string Path)
    {
        public override string ToString() => $"canvas name:{Template}(Clone),object name:{Path}";
    }

    public static Line CloseTalk => new(kFunctionNameCloseTalk);
    public static Line LockFilter => new(kFunctionNameLockFilter);
    public static Line UnlockFilter => new(kFunctionNameUnlockFilter);

    public static Node Script(params Line[] lines)
    {
        var clip = new Clip(lines.Sum(line => line.Frames) / (float)Time.Rate);
        var frame = 0;
        foreach (var line in lines)
        {
            clip.AddEvent(frame / (float)Time.Rate, line.Name, line.Value);
            frame += line.Frames;
        }
        return new Node().With(new Animator { Controller = new() { Layers = { new AnimatorLayer { new("script", clip) } } } });
    }

    /// <summary>The node "pages" of a script, with the pictures of its cut-in.</summary>
    public static Node Pages(params Sprite[] pictures) =>
        new Node("pages").WithChildren([.. pictures.Select(page => Kit.Picture("", page, 520, 520))]);

    /// <summary>Waits for this many seconds before the next event.</summary>
    public static Line ThenWait(this Line line, float seconds) => line with { Frames = TimeToFrame(seconds) };

    /// <param name="texts">The numbers of the texts in texts/tutorial.txt, one for each page.</param>
    public static Line Talk(TalkLocales place, params int[] texts) => new(kFunctionNameTalk, $"{Texts(texts)},locale:{place}");

    /// <summary>Asks the player to do something. It does not wait for a click, so the next touch can already be what was asked for.</summary>
    public static Line Prompt(TalkLocales place, int text) => Talk(place, text) with { Name = kFunctionNamePromptTalk };

    /// <summary>Shows the script's <see cref="Pages"/>, and waits for their OK.</summary>
    public static Line Cutin(params int[] texts) => new(kFunctionNameCutin, $"cutin:pages,{Texts(texts)}");

    /// <summary>Calls a function of the scene or the game, and waits until that continues the script.</summary>
    public static Line Await(string call) => new(kFunctionNameLockGeneric, call);

    /// <summary>Lets only this button be pressed, and waits for the click. The next event removes the filter that blocks everything else.</summary>
    public static Line AwaitClick(Spot button) => new(kFunctionNameLockCanvasObject, $"{button}");

    public static Line InArrow(Spot spot) => new(kFunctionNameInArrow, $"{spot}");
    public static Line OutArrow(Spot spot) => new(kFunctionNameOutArrow, $"{spot}");

    /// <param name="gesture">"Tap", "Slide", "Rotation" or "Spin".</param>
    /// <param name="degrees">The direction, for a tap or a slide only.</param>
    public static Line InFinger(string gesture, Spot spot, int? degrees = null) =>
        new("InFinger" + gesture, degrees == null ? $"{spot}" : $"{spot},degree:{degrees}");

    public static Line OutFinger(string gesture) => new("OutFinger" + gesture);

    static string Texts(int[] ids) => string.Join(',', ids.Select((id, page) => $"type{page}:e_Tutorial,id{page}:{id}"));
}
