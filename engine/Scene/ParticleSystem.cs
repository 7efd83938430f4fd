namespace Zarvo.Engine;

public enum ParticleStart { Point, Sphere, Cone, Box }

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
    public float Rate { get; set; }
    public Burst[] Bursts { get; set; } = [];
    public Range LifeTime { get; set; } = 1;
    public Range StartSpeed { get; set; } = 1;
    public Range StartSize { get; set; } = 1;
    public Range StartRotation { get; set; }
    public Range Spin { get; set; }
    public Colour StartColour { get; set; } = Colour.White;
    /// <summary>Over the life of a particle, evenly spaced factors.</summary>
    public float[] SizeOverLife { get; set; } = [1];
    public Colour[] ColourOverLife { get; set; } = [Colour.White];
    public float Gravity { get; set; }
    public float Drag { get; set; }

    public ParticleStart Start { get; set; }
    public Vec3 StartExtent { get; set; }
    public float ConeAngle { get; set; } = 25;

    public Mesh? Mesh { get; set; }
    public Material? Material { get; set; }
    public bool InWorldSpace { get; set; }
    public float Duration { get; set; } = 5;
    public float Delay { get; set; }
    public bool Loop { get; set; } = true;
    public bool PlayOnStart { get; set; } = true;
    public int MaxParticles { get; set; } = 1000;
    /// <summary>Like that of a <see cref="MeshDrawer"/>.</summary>
    public int Order { get; set; }

    /// <summary>0 pauses.</summary>
    public float Speed { get; set; } = 1;
    [NotCopied] public float Time { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public int Count => throw new NotImplementedException();
    public bool IsPlaying => throw new NotImplementedException();
    /// <summary>Emitting, or particles left.</summary>
    public bool IsAlive(bool withChildren = true) => throw new NotImplementedException();

    public void Play(bool withChildren = true) => throw new NotImplementedException();
    /// <summary>What flies lives on.</summary>
    public void Stop(bool withChildren = true) => throw new NotImplementedException();
    public void Clear(bool withChildren = true) => throw new NotImplementedException();
}
