using Zarvo.Engine;

namespace particle2d;

/// <summary>
/// Starts, ends and clears particles as the text of an animation's event says: "c-s-sparks" clears and restarts the copy of "sparks".
/// </summary>
public class EventBase
{
    public const string SEPARATOR = "-";
    public const string START = "s";
    public const string END = "e";
    public const string CLEAR = "c";

    public enum Type { None, Start, End, Clear, Max }

    public void TargetPrefab(string? str)
    {
        if (string.IsNullOrEmpty(str) || kx.core.StringOperation.GetSeparateString(str, SEPARATOR) is not [.. { Length: > 0 } commands, var name])
            return;
        if (World.Find(name + "(Clone)") is not { } target) return;
        var types = Array.ConvertAll(commands, TypeOf);
        foreach (var particles in target.All<ParticleSystem>(activeOnly: true))
            foreach (var type in types)
            {
                if (type == Type.Start) particles.Play(withChildren: false);
                else if (type == Type.End) particles.Stop(withChildren: false);
                else if (type == Type.Clear) particles.Clear(withChildren: false);
            }
    }

    static Type TypeOf(string command) => command switch { START => Type.Start, END => Type.End, CLEAR => Type.Clear, _ => Type.None };
}

/// <summary>Keeps particles at their place in front of a camera, on whose node it sits.</summary>
public sealed class Particle2DCameraBase : Behaviour
{
    const float CAMERA_TO_PARTICLE_DISTANCE = 2.0f;

    readonly List<Node> particle_list_ = [];

    public bool SetParticle(Node? particle)
    {
        if (!particle.Exists()) return false;
        particle_list_.Add(particle);
        Place(particle);
        return true;
    }

    /// <summary>Forgets all particles. They stay where they are.</summary>
    public void ResetParticle() => particle_list_.Clear();

    // After everything that moves the camera.
    protected override void LateStep()
    {
        foreach (var particle in particle_list_)
            if (particle.Exists()) Place(particle);
    }

    protected override void OnDestroyed() => particle_list_.Clear();

    void Place(Node particle)
    {
        if (!particle.TryGet<Particle2DSystemBase>(out var offset)) return;
        particle.Position = offset.offset_position + Node.Position + Node.Forward * CAMERA_TO_PARTICLE_DISTANCE;
        particle.Rotation = Node.Rotation * Quaternion.Euler(offset.offset_rotation);
        particle.Scale = offset.offset_scale;
    }
}

/// <summary>Sits on an effect that stands in front of a camera, and holds its place there and its order among the canvases.</summary>
public sealed class Particle2DSystemBase : Behaviour
{
    public int sorting_order { get; set; }
    public Vec3 offset_position { get; set; }
    /// <summary>Degrees.</summary>
    public Vec3 offset_rotation { get; set; }
    public Vec3 offset_scale { get; set; } = Vec3.One;

    protected override void OnStarted()
    {
        foreach (var particles in Node.All<ParticleSystem>()) particles.Order = sorting_order;
    }
}
