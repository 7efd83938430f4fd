using System.Collections;

namespace Zarvo.Engine;

/// <summary>
/// Which motions there are and what follows what. A trigger named like a state enters it from every state, at once,
/// without blending.
/// </summary>
public sealed class AnimatorController : Asset
{
    public List<AnimatorLayer> Layers { get; init; } = [];

    /// <summary>The clips of all states, by name.</summary>
    public IReadOnlyDictionary<string, Clip> Clips => throw new NotImplementedException();

    public AnimatorController Copy() => throw new NotImplementedException();
}

/// <param name="start">The first state added, unless named.</param>
public sealed class AnimatorLayer(string name = "Base Layer", string? start = null) : IEnumerable<AnimatorState>
{
    readonly List<AnimatorState> states = [];

    public string Name => name;
    public string Start => start ?? states[0].Name;
    public IReadOnlyList<AnimatorState> States => states;

    public void Add(AnimatorState state) => states.Add(state);
    public IEnumerator<AnimatorState> GetEnumerator() => states.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <param name="clip">Without one the state changes nothing and counts as 1 s long.</param>
public sealed class AnimatorState(string name, Clip? clip = null)
{
    /// <summary>As <see cref="Next"/>: leaves the machine, reports it and returns to the start state.</summary>
    public const string Exit = "(exit)";

    public string Name => name;
    public Clip? Clip { get; set; } = clip;
    public float Speed { get; set; } = 1;
    public bool Loop { get; set; }
    /// <summary>The state that follows by itself. Without one the last pose holds and time goes on past 1.</summary>
    public string? Next { get; set; }
    /// <summary>More triggers that enter this state.</summary>
    public string[] Triggers { get; set; } = [];
}
