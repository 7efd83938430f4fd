using kx.core.math;
using kx.resource;
using Zarvo.Engine;

namespace kx.lowlevelrender;

/// <summary>Plays all particle systems of a tree as one effect.</summary>
public sealed class Effect
{
    float playback_speed_ = 1;
    Node? root_;
    List<ParticleSystem>? emitters_, default_emitters_;

    public Node? root => root_;
    public IReadOnlyList<ParticleSystem>? emitters => emitters_;
    /// <summary>The particle systems of the template.</summary>
    public IReadOnlyList<ParticleSystem>? default_emitters => default_emitters_;

    /// <summary>Makes a copy of a template, which is destroyed by <see cref="Dispose"/>.</summary>
    public bool Create(Instance<Node>? resource)
    {
        Morsk.Assert(resource != null, "Invalid variables");
        AssertEmpty();
        var template = resource.resource_object?.asset as Node;
        Morsk.Assert(template != null, "Invalid asset");
        root_ = World.Add(new Node("effect"));
        Adopt(template.Copy(root_), "Not found particle system.");
        default_emitters_ = [];
        Morsk.Assert(Collect(template, default_emitters_), "Not found default particle system.");
        return true;
    }

    /// <summary>Plays a tree that belongs to the caller. End with <see cref="Release"/>, which leaves the tree alone.</summary>
    public bool Create(Node? effect_root)
    {
        Morsk.Assert(effect_root != null, "Invalid variable.");
        AssertEmpty();
        default_emitters_ = [];
        Adopt(effect_root, "Not found particle system.");
        root_ = effect_root;
        return true;
    }

    public void Play()
    {
        foreach (var emitter in Emitters()) emitter.Play();
    }

    public void Stop()
    {
        foreach (var emitter in Emitters()) emitter.Stop();
    }

    /// <summary>A speed of 0 pauses, and <see cref="Resume"/> goes on at the speed before it.</summary>
    public void SetPlaybackSpeed(float speed)
    {
        speed = MathF.Max(0, speed);
        foreach (var emitter in Emitters()) emitter.Speed = speed;
        if (!Scalar.FuzzyZero(speed)) playback_speed_ = speed;
    }

    public void Pause() => SetPlaybackSpeed(0);
    public void Resume() => SetPlaybackSpeed(playback_speed_);

    public bool TryGetTime(out float time)
    {
        var first = emitters_?.FirstOrDefault();
        time = first?.Time ?? 0;
        return first != null;
    }

    /// <summary>False when there is no effect. Whether all its particles have ended is in <paramref name="is_stopped"/>.</summary>
    public bool IsAlive(out bool is_stopped)
    {
        is_stopped = emitters_ != null && !emitters_.Exists(emitter => emitter.IsAlive());
        return emitters_ != null;
    }

    public void Dispose()
    {
        Api.BehaviourDestroy(root_);
        Release();
    }

    public void Release()
    {
        root_ = null;
        emitters_ = null;
        default_emitters_ = null;
    }

    void AssertEmpty() => Morsk.Assert(root_ == null && emitters_ == null && default_emitters_ == null, "Do already initialized");

    List<ParticleSystem> Emitters()
    {
        Morsk.Assert(emitters_ != null, "Not initialized");
        return emitters_;
    }

    void Adopt(Node node, string message)
    {
        emitters_ = [];
        Morsk.Assert(Collect(node, emitters_), message);
        Stop();
        playback_speed_ = 1;
    }

    /// <summary>Collects the first particle system on each branch. It moves those below it.</summary>
    static bool Collect(Node node, List<ParticleSystem> emitters)
    {
        if (node.TryGet<ParticleSystem>(out var emitter)) emitters.Add(emitter);
        else foreach (var child in node.Children) Collect(child, emitters);
        return emitters.Count > 0;
    }
}
