using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Zarvo.Engine;

namespace sample;

/// <summary>Shows the newest lines of the log in the texts below it, from the moment it is shown first.</summary>
public sealed partial class ConsoleView : Behaviour
{
    /// <summary>Any thread may log.</summary>
    readonly ConcurrentQueue<(LogLevel Level, string Text)> arrived_ = [];

    public Text[] Line { get; set; } = [];

    protected override void OnCreated() => Log.Written += Take;
    protected override void OnDestroyed() => Log.Written -= Take;

    protected override void Update()
    {
        while (arrived_.TryDequeue(out var entry))
            foreach (var text in ColourTag().Replace(entry.Text, "").Split('\n'))
                Append(text, entry.Level switch { LogLevel.Error => "#FF9B99", LogLevel.Warning => "#FFC233", _ => Colour.White });
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();

    void Take(LogLevel level, string text) => arrived_.Enqueue((level, text));

    void Append(string text, Colour colour)
    {
        for (var i = 1; i < Line.Length; i++) (Line[i - 1].Content, Line[i - 1].Colour) = (Line[i].Content, Line[i].Colour);
        (Line[^1].Content, Line[^1].Colour) = (text, colour);
    }
}
