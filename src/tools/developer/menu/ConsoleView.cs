using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Zarvo.Engine;

namespace sample;

/// <summary>Shows the newest lines of the log in the texts below it.</summary>
public sealed partial class ConsoleView : Behaviour
{
    const int kLettersInLine = 48;

    /// <summary>Any thread may log.</summary>
    readonly ConcurrentQueue<(LogLevel Level, string Text)> arrived_ = [];

    public Text[] Line { get; set; } = [];

    /// <summary>Empties it, and lets it listen to the log or not.</summary>
    public void Restart(bool listens)
    {
        Log.Written -= Take;
        arrived_.Clear();
        foreach (var line in Line) line.Content = "";
        if (listens) Log.Written += Take;
    }

    protected override void Update()
    {
        while (arrived_.TryDequeue(out var entry))
            foreach (var text in ColourTag().Replace(entry.Text, "").Split('\n').SelectMany(line => line.Chunk(kLettersInLine)))
                Append(new(text), entry.Level switch { LogLevel.Error => "#FF9B99", LogLevel.Warning => "#FFC233", _ => Colour.White });
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();

    void Take(LogLevel level, string text) => arrived_.Enqueue((level, text));

    void Append(string text, Colour colour)
    {
        for (var i = 1; i < Line.Length; i++)
        {
            Line[i - 1].Content = Line[i].Content;
            Line[i - 1].Colour = Line[i].Colour;
        }
        Line[^1].Content = text;
        Line[^1].Colour = colour;
    }
}
