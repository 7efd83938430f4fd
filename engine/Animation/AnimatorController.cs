using System.Collections;

namespace Zarvo.Engine;

/// <summary>
/// The layers and states that an <see cref="Animator"/> can play, and which state follows which. A trigger with the name of a state enters
/// it from every other state, at once and without blending.
/// </summary>
public sealed class AnimatorController : Asset
{
    public List<AnimatorLayer> Layers { get; init; } = [];

    /// <summary>The clips of all states, by name. A clip without a name is listed under that of its state.</summary>
    public IReadOnlyDictionary<string, Clip> Clips
    {
        get
        {
            var clips = new Dictionary<string, Clip>();
            foreach (var layer in Layers)
                foreach (var state in layer)
                    if (state.Clip is { } clip) clips.TryAdd(clip.Name == "" ? state.Name : clip.Name, clip);
            return clips;
        }
    }

    /// <summary>Copies the layers and states; the clips are shared.</summary>
    public AnimatorController Copy() => new() { Name = Name, IsStandIn = IsStandIn, Layers = [.. Layers.Select(layer => layer.Copy())] };
}

/// <param name="start">The state in which the layer starts; the first one added, unless named.</param>
public sealed class AnimatorLayer(string name = "Base Layer", string? start = null) : IEnumerable<AnimatorState>
{
    readonly List<AnimatorState> states = [];
    readonly Dictionary<int, AnimatorState> byTrigger = [];

    public string Name => name;
    public string Start => start ?? states[0].Name;
    public IReadOnlyList<AnimatorState> States => states;

    internal int Hash { get; } = Animator.Hash(name);

    public void Add(AnimatorState state)
    {
        if (FindState(state.Hash) is not null)
            throw new ArgumentException($"The layer \"{name}\" has a state \"{state.Name}\" already.", nameof(state));
        states.Add(state);
        byTrigger[state.Hash] = state;
        foreach (var trigger in state.Triggers) byTrigger.TryAdd(Animator.Hash(trigger), state);
    }

    internal AnimatorState? FindState(int hash) => byTrigger.TryGetValue(hash, out var state) && state.Hash == hash ? state : null;
    internal AnimatorState? FindTriggered(int hash) => byTrigger.GetValueOrDefault(hash);

    internal AnimatorLayer Copy()
    {
        var copy = new AnimatorLayer(name, start);
        foreach (var state in states) copy.Add(state.Copy());
        return copy;
    }

    public IEnumerator<AnimatorState> GetEnumerator() => states.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public sealed class AnimatorState
{
    /// <summary>The value of <see cref="Next"/> that leaves the state machine: this is reported, and the start state follows.</summary>
    public const string Exit = "(exit)";

    /// <param name="clip">Without one the state changes nothing and counts as 1 s long.</param>
    public AnimatorState(string name, Clip? clip = null)
    {
        if (name.Contains('.')) throw new ArgumentException($"\"{name}\": a point stands between layer and state.", nameof(name));
        Name = name;
        Hash = Animator.Hash(name);
        Clip = clip;
    }

    /// <summary>A state of a stand-in, of which only the hash is known.</summary>
    internal AnimatorState(int hash, Clip clip)
    {
        Name = "";
        Hash = hash;
        Clip = clip;
    }

    public string Name { get; }
    public Clip? Clip { get; }
    public float Speed { get; set; } = 1;
    public bool Loop { get; init; }
    /// <summary>The state that follows when this one has ended. Without one the last pose stays, and the time goes on past 1.</summary>
    public string? Next { get; init; }
    /// <summary>More triggers that enter this state.</summary>
    public string[] Triggers { get; init; } = [];

    internal int Hash { get; }
    internal bool IsStill => Clip is not { Length: > 0.0001f };
    /// <summary>How long the clip takes to play once, in seconds; 1 for a still state.</summary>
    internal double Seconds => IsStill ? 1 : Clip!.Length;

    internal AnimatorState Copy() => new(Name, Clip) { Speed = Speed, Loop = Loop, Next = Next, Triggers = Triggers };
}
