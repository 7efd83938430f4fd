namespace Zarvo.Engine;

/// <summary>
/// Plays the states of a controller on its node and the nodes below. Callbacks are never raised inside <see cref="Trigger(string)"/> or
/// <see cref="Play(string, int)"/>, but later, when the animators move (phases 6 and 8).
/// </summary>
public sealed class Animator : Behaviour
{
    readonly record struct Aim(string Path, Animated Property, string Value, Type? Behaviour);

    readonly Dictionary<Aim, Mover?> movers = [];
    readonly Dictionary<Clip, Motion> motions = [];
    AnimatorController? controller;
    PlayedLayer[] layers = [];

    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            if (value == controller) return;
            controller = value;
            motions.Clear();
            layers = value is null ? [] : [.. value.Layers.Select((layer, index) => new PlayedLayer(this, layer, index, value.IsStandIn))];
            Ask();
        }
    }

    public float Speed { get; set; } = 1;

    /// <summary>False until it runs for the first time.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The layers of the controller, in its order; they exist as soon as a controller is set.</summary>
    public IReadOnlyList<PlayedLayer> Layers => layers;
    /// <summary>The index of a layer; −1 for an unknown name.</summary>
    public int LayerOf(string name) => Array.FindIndex(layers, layer => layer.Name == name);

    /// <summary>
    /// Queues a trigger in each layer that knows it. A layer takes one trigger each time it is evaluated, the oldest first. On an inactive
    /// node the trigger is lost.
    /// </summary>
    public void Trigger(string name) => Trigger(Hash(name));

    public void Trigger(int hash)
    {
        if (Missing.Report(this) || !Node.ActiveInTree) return;
        foreach (var layer in layers) layer.Trigger(hash);
        Ask();
    }

    public void ResetTrigger(string name)
    {
        foreach (var layer in layers) layer.ResetTrigger(Hash(name));
    }

    /// <summary>Starts a state from its beginning. A state that is the current one already just goes on, even if it has ended.</summary>
    public void Play(string state, int layer = 0) => Play(Hash(state), layer, (float?)null);
    /// <summary>Plays a state from a normalised time (1 is its end), even when it is the current one.</summary>
    public void Play(string state, int layer, float time) => Play(Hash(state), layer, (float?)time);
    /// <summary>Plays the state with this <see cref="StateInfo.Hash"/>.</summary>
    public void Play(int state, int layer = 0) => Play(state, layer, (float?)null);
    public void Play(int state, int layer, float time) => Play(state, layer, (float?)time);

    void Play(int state, int layer, float? time)
    {
        if (Missing.Report(this) || (uint)layer >= layers.Length) return;
        layers[layer].Play(state, time);
        Ask();
    }

    /// <summary>The current state of a layer or, while triggers wait, the state to which the last of them leads.</summary>
    public StateInfo State(int layer = 0) => (uint)layer < layers.Length ? layers[layer].State : default;
    public bool Has(string state, int layer = 0) => (uint)layer < layers.Length && layers[layer].Has(Hash(state));

    /// <summary>Puts back the values that clips have moved, returns to the start states and drops all waiting triggers.</summary>
    public void Reset()
    {
        // In reverse order: a mover that was found later may have taken a moved value for the original one.
        foreach (var mover in movers.Values.Reverse()) mover?.Restore();
        // Nodes may have come and gone: the next clip looks for them anew.
        movers.Clear();
        motions.Clear();
        foreach (var layer in layers) layer.Reset();
        Ask();
    }

    /// <summary>
    /// The hash by which triggers, states and paths are compared; it is the same in every run. That of "layer.state" is made of the hashes
    /// of its two parts, so it can also be worked out for a state of which only the hash is known.
    /// </summary>
    public static int Hash(string text)
    {
        const uint start = 2166136261;
        int? before = null;
        var part = start;
        foreach (var letter in text)
        {
            if (letter == '.')
            {
                before = Join(before, (int)part);
                part = start;
            }
            else
            {
                part = (part ^ letter) * 16777619;
            }
        }
        return Join(before, (int)part);
    }

    internal static int Join(int? layer, int state) => layer is { } before ? unchecked(before * 31 + state) : state;

    /// <summary>Whether it needs another round in this step, for a trigger or a notice that waits.</summary>
    internal bool IsWaiting { get; private set; }
    internal int RunsSinceRound { get; private set; }

    private protected override void OnSwitched()
    {
        var rounds = App.Current.Animators;
        if (IsLeaving) rounds.Forget();
        if (!IsRunning) return;
        if (!IsReady) rounds.Add(this);
        IsReady = true;
        RunsSinceRound = rounds.Number;
        foreach (var layer in layers) layer.PoseAnew();
        Ask();
    }

    internal void Move(float seconds)
    {
        IsWaiting = false;
        var played = layers;
        foreach (var layer in played)
        {
            layer.Move(seconds);
            if (!IsRunning || played != layers) break;
        }
        foreach (var layer in layers)
            if (layer.IsWaiting) Ask();
    }

    internal void Ask()
    {
        IsWaiting = true;
        if (IsRunning) App.Current.Animators.Ask();
    }

    /// <summary>The clip with the values that it moves on these nodes.</summary>
    internal Motion MotionOf(Clip clip)
    {
        if (motions.TryGetValue(clip, out var motion)) return motion;
        List<(Curve, Mover)> parts = [];
        foreach (var curve in clip.Curves)
        {
            var aim = new Aim(curve.Path, curve.Property, curve.Value, curve.Behaviour);
            if (!movers.TryGetValue(aim, out var mover)) movers[aim] = mover = Mover.Find(Node, curve);
            if (mover is not null) parts.Add((curve, mover));
            else App.Current.Animators.ReportMissing($"{Node.Path} has no {curve.Property} at \"{curve.Path}\", which a clip wants to move.");
        }
        return motions[clip] = new([.. parts]);
    }

    /// <summary>Decides for each value which layer moves it: the last one that has it in its clip.</summary>
    internal void ShareOut()
    {
        if (layers.Length < 2) return;
        foreach (var layer in layers)
            foreach (var (_, mover) in layer.Motion.Parts) mover.Layer = layer.Index;
    }
}

/// <summary>A clip, bound to the nodes of one animator.</summary>
sealed record Motion((Curve Curve, Mover Mover)[] Parts)
{
    public static readonly Motion None = new([]);

    public void Pose(float time, int layer)
    {
        foreach (var (curve, mover) in Parts)
            if (mover.Layer <= layer) mover.Set(curve.At(time));
    }
}
