using System.Globalization;

namespace Zarvo.Engine;

/// <summary>What every program understands on its command line.</summary>
public sealed record StartOptions
{
    public string Title { get; init; } = "Zarvo";
    /// <summary>--touches FILE: scripted touches, see <see cref="TouchScript"/>.</summary>
    public string? Touches { get; init; }
    /// <summary>--png DIR: where pictures are written.</summary>
    public string? Pictures { get; init; }
    /// <summary>--data DIR: holds all saved files.</summary>
    public string? Data { get; init; }
    /// <summary>--fast: the clock is moved by hand, as fast as the machine allows.</summary>
    public bool Fast { get; init; }
    /// <summary>--hidden: draws, but shows no window.</summary>
    public bool Hidden { get; init; }
    /// <summary>--samples N: smooth edges, where the driver has them. Without it four, and one on a software renderer.</summary>
    public int? Samples { get; init; }
    /// <summary>--trust FILE: one more certificate to trust.</summary>
    public string? Trust { get; init; }
    /// <summary>What is left of the command line.</summary>
    public IReadOnlyList<string> Rest { get; init; } = [];

    /// <summary>Takes an option that only some programs know out of <see cref="Rest"/>; its value is null when it is not there.</summary>
    public StartOptions Take(string option, out string? value)
    {
        var rest = Rest.ToList();
        var at = rest.IndexOf(option);
        value = at < 0 ? null : rest.ElementAtOrDefault(at + 1) ?? throw new ArgumentException($"{option} needs a value.");
        if (at >= 0) rest.RemoveRange(at, 2);
        return this with { Rest = rest };
    }

    /// <summary>Throws <see cref="ArgumentException"/> when an option lacks its value.</summary>
    public static StartOptions Parse(IReadOnlyList<string> args)
    {
        var options = new StartOptions();
        var rest = new List<string>();
        for (var i = 0; i < args.Count; i++)
        {
            options = args[i] switch
            {
                "--touches" => options with { Touches = Value() },
                "--png" => options with { Pictures = Value() },
                "--data" => options with { Data = Value() },
                "--trust" => options with { Trust = Value() },
                "--samples" => options with { Samples = Number() },
                "--fast" => options with { Fast = true },
                "--hidden" => options with { Hidden = true },
                _ => Left(args[i]),
            };

            string Value() => i + 1 < args.Count ? args[++i] : throw new ArgumentException($"{args[i]} needs a value.");

            int Number() => int.TryParse(Value(), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                ? number : throw new ArgumentException($"{args[i - 1]} needs a number.");

            StartOptions Left(string arg)
            {
                rest.Add(arg);
                return options;
            }
        }
        return options with { Rest = rest };
    }
}
