namespace Zarvo.Engine;

public enum ParticleStart
{
    /// <summary>To all sides.</summary>
    Point,
    /// <summary>To all sides, from within a radius of x.</summary>
    Sphere,
    /// <summary>Along +z, from within a radius of x.</summary>
    Cone,
    /// <summary>Along +z, from within a box.</summary>
    Box,
}

public readonly record struct Burst(float Time, int Count);

/// <summary>Between two values, drawn for each particle.</summary>
public readonly record struct Range(float From, float To)
{
    public static implicit operator Range(float value) => new(value, value);
    public static implicit operator Range((float From, float To) range) => new(range.From, range.To);
}

/// <summary>Small pictures or meshes that fly and fade.</summary>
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
    /// <summary>Degrees.</summary>
    public Range StartRotation { get; set; }
    /// <summary>Degrees a second.</summary>
    public Range Spin { get; set; }
    public Colour StartColour { get; set; } = Colour.White;
    /// <summary>Over the life of a particle, evenly spaced factors.</summary>
    public float[] SizeOverLife { get; set; } = [1];
    public Colour[] ColourOverLife { get; set; } = [Colour.White];
    /// <summary>1 falls like a stone.</summary>
    public float Gravity { get; set; }
    /// <summary>The part of the speed that is lost in a second.</summary>
    public float Drag { get; set; }

    public ParticleStart Start { get; set; }
    public Vec3 StartExtent { get; set; }
    public float ConeAngle { get; set; } = 25;

    /// <summary>Null is a square that faces the camera.</summary>
    public Mesh? Mesh { get; set; }
    public Material? Material { get; set; }
    public bool InWorldSpace { get; set; }
    public float Duration { get; set; } = 5;
    public float Delay { get; set; }
    public bool Loop { get; set; } = true;
    public bool PlayOnStart { get; set; } = true;
    public int MaxParticles { get; set; } = 1000;

    /// <summary>Like that of a <see cref="MeshDrawer"/>.</summary>
    public int Order
    {
        get;
        set => (field, Turn) = (value, Renderer.NextTurn());
    }
    internal long Turn { get; private set; } = Renderer.NextTurn();

    /// <summary>0 pauses.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds since the start of this round; setting it starts anew and plays up to there.</summary>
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

    /// <summary>Emitting, or particles left.</summary>
    public bool IsAlive(bool withChildren = true) => isEmitting || Count > 0 || withChildren && AnyBelow(Node);

    /// <summary>A burst at 0 comes at once.</summary>
    public void Play(bool withChildren = true)
    {
        if (!isEmitting) Restart();
        Emit();
        if (withChildren) Below(Node, static system => system.Play(withChildren: false));
    }

    /// <summary>What flies lives on.</summary>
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
        // The first particles come with the next round, so code that has just made an effect can still stop it.
        if (PlayOnStart && !isEmitting) Restart();
    }

    void Restart()
    {
        if (random == 0) random = App.Current.Particles.NextSeed();
        (isEmitting, time, owed, burstsDone) = (true, -Delay, 0, 0);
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

    // Asked in every step, so by number: enumerators would be garbage.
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
