using System.Globalization;

namespace Zarvo.Engine;

/// <summary>
/// Drives a program from a text file, one line for a step and a command:
/// <code>
/// wait hud(Clone)          # steps below count from the moment this node is active; 60 s at most, then exit code 1
/// 10     down 0 320 500    # finger, x, y; "right" is the mouse's right button, "pinned" its left one with Ctrl
/// 10-25  move 0 320 380    # evenly from step 10 to 25
/// 26     up 0
/// 30     wheel 2 320 500   # turns, x, y
/// 40     tap pause_button  # middle of a widget, by name or path
/// 45     key Escape
/// 60     png paused        # writes paused.png
/// 61-90  png roll          # one for each step: roll0000.png, roll0001.png and so on
/// 91     quit
/// </code>
/// </summary>
sealed class TouchScript
{
    const int LongestWait = 60 * Time.Rate;

    sealed record Command(int From, int To, string Verb, string[] Words)
    {
        public Vec2 Start;
    }

    /// <summary>The commands that follow a "wait" for a node, up to the next one.</summary>
    sealed record Section(string? Node, List<Command> Commands);

    readonly List<Section> sections = [new(null, [])];
    readonly Dictionary<string, Vec2> fingers = [];
    int section;
    long begin;
    bool waits;

    public static TouchScript Parse(string text)
    {
        var script = new TouchScript();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (words[0] == "wait" && words.Length > 1) script.sections.Add(new(string.Join(' ', words[1..]), []));
            else script.sections[^1].Commands.Add(Read(words) ?? throw new FormatException($"Line {number} of the touches: \"{line.Trim()}\"."));
        }
        return script;
    }

    /// <summary>Runs the commands of this step.</summary>
    public void Step(TouchInput input)
    {
        while (section < sections.Count)
        {
            var (node, commands) = sections[section];
            if (waits)
            {
                if (World.Find(node!) is null)
                {
                    if (Time.Steps - begin < LongestWait) return;
                    Log.Error($"The touches waited for \"{node}\" in vain.");
                    section = sections.Count;
                    App.Quit(1);
                    return;
                }
                waits = false;
                begin = Time.Steps;
            }
            var now = (int)(Time.Steps - begin);
            var isLeft = false;
            foreach (var command in commands)
            {
                if (now >= command.From && now <= command.To) Do(command, now, input);
                isLeft |= now < command.To;
            }
            if (isLeft) return;
            section++;
            waits = true;
            begin = Time.Steps;
        }
    }

    void Do(Command command, int now, TouchInput input)
    {
        var words = command.Words;
        switch (command.Verb)
        {
            case "down":
                {
                    fingers[words[0]] = Point(words);
                    input.Put(words[0], TouchPhase.Began, fingers[words[0]]);
                }
                break;
            case "move":
                if (now == command.From) command.Start = fingers.GetValueOrDefault(words[0]);
                var part = command.To == command.From ? 1 : (now - command.From) / (float)(command.To - command.From);
                {
                    fingers[words[0]] = Vec2.Lerp(command.Start, Point(words), part);
                    input.Put(words[0], TouchPhase.Moved, fingers[words[0]]);
                }
                break;
            case "up":
                input.Put(words[0], TouchPhase.Ended, fingers.GetValueOrDefault(words[0]));
                break;
            case "wheel":
                input.Turn(new(Number(words[1]), Number(words[2])), Number(words[0]));
                break;
            case "tap":
                try { input.Tap(string.Join(' ', words)); }
                catch (ArgumentException e)
                {
                    Log.Error($"Step {now} of the touches: {e.Message}");
                    App.Quit(1);
                }
                break;
            case "key":
                input.Keys.Put(Enum.Parse<KeyCode>(words[0]), true);
                input.Keys.Put(Enum.Parse<KeyCode>(words[0]), false);
                break;
            case "png":
                App.SavePicture(command.From == command.To ? words[0] : $"{words[0]}{now - command.From:0000}");
                break;
            case "quit":
                App.Quit();
                break;
        }
    }

    static Command? Read(string[] words)
    {
        var steps = words[0].Split('-');
        if (words.Length < 2 || steps.Length > 2 || !IsNumber(steps[0]) || !IsNumber(steps[^1])) return null;
        var arguments = words[2..];
        var isRight = words[1] switch
        {
            "down" or "move" => arguments.Length == 3 && IsFinger(arguments[0]) && arguments[1..].All(IsNumber),
            "up" => arguments.Length == 1 && IsFinger(arguments[0]),
            "wheel" => arguments.Length == 3 && arguments.All(IsNumber),
            "tap" => arguments.Length > 0,
            "key" => arguments.Length == 1 && Enum.IsDefined(typeof(KeyCode), arguments[0]),
            "png" => arguments.Length == 1,
            "quit" => arguments.Length == 0,
            _ => false,
        };
        return isRight ? new(Number(steps[0]), Number(steps[^1]), words[1], arguments) : null;

        static bool IsFinger(string word) => word is TouchInput.Right or TouchInput.WithControl || IsNumber(word);

        static bool IsNumber(string word) => int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _);
    }

    static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    static Vec2 Point(string[] words) => new(Number(words[1]), Number(words[2]));
}
