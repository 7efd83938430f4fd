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
public sealed class ParticleSystem : Behaviour
{
    struct Particle
    {
        public Vec3 Position, Velocity;
        public float Age, Life, Size, Rotation, Spin;
    }

    Particle[] particles = [];
    uint random;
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
    [NotCopied] public float Time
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

    internal void Write(List<Place> places, in Matrix view)
    {
        Vec3 right = view.Row(0).Xyz, up = view.Row(1).Xyz;
        var toWorld = Node.ToWorld;
        var scale = Node.WorldScale.X;
        foreach (ref readonly var p in particles.AsSpan(0, Count))
        {
            var part = p.Age / p.Life;
            var size = p.Size * scale * At(SizeOverLife, part);
            var at = InWorldSpace ? p.Position : toWorld.Point(p.Position);
            Vec3 x, y, z;
            if (Mesh is null)
            {
                var angle = p.Rotation * Quaternion.Degree;
                var (sine, cosine) = (MathF.Sin(angle) * size, MathF.Cos(angle) * size);
                (x, y, z) = (right * cosine + up * sine, up * cosine - right * sine, Vec3.Zero);
            }
            else
            {
                // Tumbles about two axes.
                var turn = Quaternion.Euler(p.Rotation, p.Rotation * 0.7f, 0);
                if (!InWorldSpace) turn = Node.WorldRotation * turn;
                (x, y, z) = (turn * Vec3.Right * size, turn * Vec3.Up * size, turn * Vec3.Forward * size);
            }
            places.Add(new(new(x.X, y.X, z.X, at.X), new(x.Y, y.Y, z.Y, at.Y), new(x.Z, y.Z, z.Z, at.Z), StartColour * At(ColourOverLife, part)));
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

    void Add(int count)
    {
        count = Math.Min(count, MaxParticles - Count);
        if (count <= 0) return;
        if (particles.Length < Count + count) Array.Resize(ref particles, Math.Min(MaxParticles, Math.Max(16, (Count + count) * 2)));
        var toWorld = InWorldSpace ? Node.ToWorld : Matrix.Identity;
        for (var i = 0; i < count; i++)
        {
            var (position, direction) = NewStart();
            if (InWorldSpace) (position, direction) = (toWorld.Point(position), Node.DirectionToWorld(direction));
            particles[Count++] = new()
            {
                Position = position, Velocity = direction * Draw(StartSpeed), Life = Math.Max(0.0001f, Draw(LifeTime)), Size = Draw(StartSize),
                Rotation = Draw(StartRotation), Spin = Draw(Spin),
            };
        }
    }

    (Vec3 Position, Vec3 Direction) NewStart()
    {
        switch (Start)
        {
            case ParticleStart.Cone:
            {
                var around = Draw((0, MathF.Tau));
                var slope = MathF.Sqrt(Draw()) * ConeAngle * Quaternion.Degree;
                Vec3 side = new(MathF.Cos(around), MathF.Sin(around), 0);
                return (side * (MathF.Sqrt(Draw()) * StartExtent.X), side * MathF.Sin(slope) + Vec3.Forward * MathF.Cos(slope));
            }
            case ParticleStart.Box:
                return (new(StartExtent.X * (Draw() - 0.5f), StartExtent.Y * (Draw() - 0.5f), StartExtent.Z * (Draw() - 0.5f)), Vec3.Forward);
            default:
            {
                var height = Draw((-1, 1));
                var around = Draw((0, MathF.Tau));
                var radius = MathF.Sqrt(1 - height * height);
                Vec3 direction = new(radius * MathF.Cos(around), height, radius * MathF.Sin(around));
                return (Start == ParticleStart.Sphere ? direction * (MathF.Cbrt(Draw()) * StartExtent.X) : Vec3.Zero, direction);
            }
        }
    }

    void Move(float seconds)
    {
        // Gravity pulls down in the world, wherever the node looks.
        Vec3 fall = new(0, -9.81f * Gravity * seconds, 0);
        if (!InWorldSpace && Gravity != 0) fall = Node.DirectionFromWorld(fall);
        var kept = MathF.Max(0, 1 - Drag * seconds);
        for (var i = 0; i < Count; i++)
        {
            ref var p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life - 0.0001f)
            {
                particles[i--] = particles[--Count];
                continue;
            }
            p.Velocity = p.Velocity * kept + fall;
            p.Position += p.Velocity * seconds;
            p.Rotation += p.Spin * seconds;
        }
    }

    float Draw(Range range) => range.From + (range.To - range.From) * Draw();

    float Draw()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return (random >> 8) * (1f / (1 << 24));
    }

    static float At(float[] values, float part)
    {
        if (values.Length < 2) return values.Length == 0 ? 1 : values[0];
        var (i, rest) = Find(values.Length, part);
        return values[i] + (values[i + 1] - values[i]) * rest;
    }

    static Colour At(Colour[] values, float part)
    {
        if (values.Length < 2) return values.Length == 0 ? Colour.White : values[0];
        var (i, rest) = Find(values.Length, part);
        return Colour.Lerp(values[i], values[i + 1], rest);
    }

    static (int, float) Find(int count, float part)
    {
        var at = Math.Clamp(part, 0, 1) * (count - 1);
        var i = Math.Min((int)at, count - 2);
        return (i, at - i);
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
