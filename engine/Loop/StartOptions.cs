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
    /// <summary>--samples N: smooth edges, where the driver has them.</summary>
    public int Samples { get; init; } = 4;
    /// <summary>--trust FILE: one more certificate to trust.</summary>
    public string? Trust { get; init; }
    /// <summary>What is left of the command line.</summary>
    public IReadOnlyList<string> Rest { get; init; } = [];

    public static StartOptions Parse(IReadOnlyList<string> args) => throw new NotImplementedException();
}
