/*
 * Keeps the live particles packed in the first Count slots of one array, in no lasting order. Emit
 * appends through Add, Advance ages and moves them through Move, and Write turns them into places
 * to draw without changing them. Advance moves before it emits, so a new particle first moves in
 * the following step. Positions and velocities are in world space when InWorldSpace is set,
 * otherwise in the node's space.
 */
namespace Zarvo.Engine;

// The particles themselves: how they start, move and look.
public sealed partial class ParticleSystem
{
    struct Particle
    {
        public Vec3 Position, Velocity;
        public float Age, Life, Size, Rotation, Spin;
    }

    Particle[] particles = [];
    /// <summary>
    /// Must not be 0, because the shifts in Draw would then yield 0 forever. Restart seeds it
    /// before anything is emitted.
    /// </summary>
    uint random;

    /// <summary>
    /// What exceeds MaxParticles is dropped, not postponed, since Emit has already counted it as
    /// done.
    /// </summary>
    void Add(int count)
    {
        count = Math.Min(count, MaxParticles - Count);
        if (count <= 0) return;
        // Doubling makes resizing rare: 10 live and 5 new particles give 30 slots, if MaxParticles
        // allows that many.
        if (particles.Length < Count + count) Array.Resize(ref particles, Math.Min(MaxParticles, Math.Max(16, (Count + count) * 2)));
        var toWorld = InWorldSpace ? Node.ToWorld : Matrix.Identity;
        for (var i = 0; i < count; i++)
        {
            var (position, direction) = NewStart();
            if (InWorldSpace)
            {
                position = toWorld.Point(position);
                direction = Node.DirectionToWorld(direction);
            }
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
                    // The root spreads directions evenly over the cone instead of crowding its
                    // axis: a draw of 0.25 gives half of ConeAngle.
                    var slope = MathF.Sqrt(Draw()) * ConeAngle * Quaternion.Degree;
                    Vec3 side = new(MathF.Cos(around), MathF.Sin(around), 0);
                    return (side * (MathF.Sqrt(Draw()) * StartExtent.X), side * MathF.Sin(slope) + Vec3.Forward * MathF.Cos(slope));
                }
            case ParticleStart.Box:
                return (new(StartExtent.X * (Draw() - 0.5f), StartExtent.Y * (Draw() - 0.5f), StartExtent.Z * (Draw() - 0.5f)), Vec3.Forward);
            default:
                {
                    // An even height gives even directions, since equally high bands of a sphere
                    // have equal areas. The cube root below does the same for volume: a draw of
                    // 0.125 gives half the radius.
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
        // Gravity pulls down in the world, however the node is turned.
        Vec3 fall = new(0, -9.81f * Gravity * seconds, 0);
        if (!InWorldSpace && Gravity != 0) fall = Node.DirectionFromWorld(fall);
        // Without the floor at 0, a strong drag or long step would reverse the velocity.
        var kept = MathF.Max(0, 1 - Drag * seconds);
        for (var i = 0; i < Count; i++)
        {
            ref var p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life - 0.0001f)
            {
                // The last particle fills the gap, and stepping i back lets it still be moved in
                // this step.
                particles[i--] = particles[--Count];
                continue;
            }
            p.Velocity = p.Velocity * kept + fall;
            p.Position += p.Velocity * seconds;
            p.Rotation += p.Spin * seconds;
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
                var sine = MathF.Sin(angle) * size;
                var cosine = MathF.Cos(angle) * size;
                x = right * cosine + up * sine;
                y = up * cosine - right * sine;
                z = Vec3.Zero;
            }
            else
            {
                // A mesh tumbles about two axes.
                var turn = Quaternion.Euler(p.Rotation, p.Rotation * 0.7f, 0);
                // In world space a mesh ignores the node's rotation, though its size still follows
                // the node's scale.
                if (!InWorldSpace) turn = Node.WorldRotation * turn;
                x = turn * Vec3.Right * size;
                y = turn * Vec3.Up * size;
                z = turn * Vec3.Forward * size;
            }
            places.Add(new(new(x.X, y.X, z.X, at.X), new(x.Y, y.Y, z.Y, at.Y), new(x.Z, y.Z, z.Z, at.Z), StartColour * At(ColourOverLife, part)));
        }
    }

    float Draw(Range range) => range.From + (range.To - range.From) * Draw();

    float Draw()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        // The upper 24 bits fit a float exactly, so the result is at least 0 and below 1.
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

    /// <summary>
    /// Needs a count of at least 2, which both callers ensure. With 3 values, part 0.75 gives index
    /// 1 and rest 0.5; part 1 gives index 1 and rest 1, so that i + 1 stays in range.
    /// </summary>
    static (int, float) Find(int count, float part)
    {
        var at = Math.Clamp(part, 0, 1) * (count - 1);
        var i = Math.Min((int)at, count - 2);
        return (i, at - i);
    }
}
