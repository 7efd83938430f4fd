namespace Zarvo.Engine;

public enum ParticleStart
{
    /// <summary>In all directions, from one point.</summary>
    Point,
    /// <summary>In all directions, from within a sphere with the radius StartExtent.X.</summary>
    Sphere,
    /// <summary>Along +z and up to ConeAngle away from it, from within a circle with the radius StartExtent.X.</summary>
    Cone,
    /// <summary>Along +z, from within a box of the size StartExtent.</summary>
    Box,
}

public readonly record struct Burst(float Time, int Count);

/// <summary>Two limits. Each particle gets a random value between them.</summary>
public readonly record struct Range(float From, float To)
{
    public static implicit operator Range(float value) => new(value, value);
    public static implicit operator Range((float From, float To) range) => new(range.From, range.To);
}

/// <summary>Emits small pictures or meshes that fly and fade.</summary>
public sealed partial class ParticleSystem : Behaviour
{
    float time, owed;
    int burstsDone;
    bool isEmitting;

    public float Rate { get; set; }
    public Burst[] Bursts { get; set; } = [];
    public Range LifeTime { get; set; } = 1;
    public Range StartSpeed { get; set; } = 1;
    public Range StartSize { get; set; } = 1;
    /// <summary>The rotation with which a particle starts, in degrees.</summary>
    public Range StartRotation { get; set; }
    /// <summary>How fast a particle rotates, in degrees a second.</summary>
    public Range Spin { get; set; }
    public Colour StartColour { get; set; } = Colour.White;
    /// <summary>Factors for the size of a particle, spread evenly over its life.</summary>
    public float[] SizeOverLife { get; set; } = [1];
    public Colour[] ColourOverLife { get; set; } = [Colour.White];
    /// <summary>How strongly gravity pulls: 1 is as on Earth, 0 is not at all.</summary>
    public float Gravity { get; set; }
    /// <summary>The fraction of its speed that a particle loses in a second.</summary>
    public float Drag { get; set; }

    public ParticleStart Start { get; set; }
    public Vec3 StartExtent { get; set; }
    public float ConeAngle { get; set; } = 25;

    /// <summary>The shape of a particle; null is a square that faces the camera.</summary>
    public Mesh? Mesh { get; set; }
    public Material? Material { get; set; }
    public bool InWorldSpace { get; set; }
    public float Duration { get; set; } = 5;
    public float Delay { get; set; }
    public bool Loop { get; set; } = true;
    public bool PlayOnStart { get; set; } = true;
    public int MaxParticles { get; set; } = 1000;

    /// <summary>The order of drawing, as in <see cref="MeshDrawer.Order"/>.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            Turn = Renderer.NextTurn();
        }
    }

    internal long Turn { get; private set; } = Renderer.NextTurn();

    /// <summary>How fast time passes for the system; 0 pauses it.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds since the start of this round. Setting it restarts the system and plays it up to there.</summary>
    [NotCopied]
    public float Time
    {
        get => Math.Max(0, time);
        set
        {
            Count = 0;
            Restart();
            Emit();
            for (var left = value - time; left > 0; left -= Engine.Time.Step) Advance(Math.Min(left, Engine.Time.Step));
        }
    }

    public int Count { get; private set; }
    public bool IsPlaying => isEmitting;

    /// <summary>Whether it still emits, or has particles left.</summary>
    public bool IsAlive(bool withChildren = true) => isEmitting || Count > 0 || withChildren && AnyBelow(Node);

    /// <summary>Starts to emit. A burst at second 0 comes at once.</summary>
    public void Play(bool withChildren = true)
    {
        if (!isEmitting) Restart();
        Emit();
        if (withChildren) Below(Node, static system => system.Play(withChildren: false));
    }

    /// <summary>Stops emitting. Particles that are already there live on.</summary>
    public void Stop(bool withChildren = true)
    {
        isEmitting = false;
        if (withChildren) Below(Node, static system => system.Stop(withChildren: false));
    }

    public void Clear(bool withChildren = true)
    {
        Count = 0;
        if (withChildren) Below(Node, static system => system.Clear(withChildren: false));
    }

    internal void Advance(float seconds)
    {
        if (seconds <= 0) return;
        Move(seconds);
        if (!isEmitting) return;
        time += seconds;
        if (time >= Duration && !Loop)
        {
            Emit();
            isEmitting = false;
        }
        else
        {
            if (time > 0) owed += Rate * Math.Min(seconds, time);
            Emit();
            if (time < Duration) return;
            time -= Duration;
            burstsDone = 0;
            Emit();
        }
    }

    private protected override void OnSwitched()
    {
        var all = App.Current.Particles.Systems;
        if (!IsRunning)
        {
            all.Remove(this);
            isEmitting = false;
            Count = 0;
            return;
        }
        all.Add(this);
        // The first particles come when the particles next move, so code that has just made an effect can still stop it.
        if (PlayOnStart && !isEmitting) Restart();
    }

    void Restart()
    {
        if (random == 0) random = App.Current.Particles.NextSeed();
        isEmitting = true;
        time = -Delay;
        owed = 0;
        burstsDone = 0;
    }

    void Emit()
    {
        while (burstsDone < Bursts.Length && Bursts[burstsDone].Time <= time + 0.0001f)
        {
            Add(Bursts[burstsDone].Count);
            burstsDone++;
        }
        var whole = (int)owed;
        owed -= whole;
        Add(whole);
    }

    // Asked in every step, so it loops by index: enumerators would be allocated.
    static bool AnyBelow(Node node)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            for (var j = 0; j < child.Behaviours.Count; j++)
                if (child.Behaviours[j] is ParticleSystem system && system.IsAlive(withChildren: false)) return true;
            if (AnyBelow(child)) return true;
        }
        return false;
    }

    static void Below(Node node, Action<ParticleSystem> call)
    {
        foreach (var child in node.Children)
        {
            foreach (var behaviour in child.Behaviours)
                if (behaviour is ParticleSystem system) call(system);
            Below(child, call);
        }
    }
}
