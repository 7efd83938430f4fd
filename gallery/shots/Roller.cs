using kx.core.math;
using kx.lowlevelrender;
using Zarvo.Engine;
using Quaternion = Zarvo.Engine.Quaternion;

namespace Zarvo.Gallery;

/// <summary>A character as the ball: stands, leans back for a shot, rolls, gives way when it hits something, and has its shadow.</summary>
sealed class Roller
{
    const float Stiff = 0.42f, Calm = 0.62f;

    readonly Node body = new("ball") { Layer = gpu.Layers.game }, figure, shadow;
    readonly Animator animator;
    readonly float radius;
    readonly Dictionary<string, Effect> effects = [];
    readonly Node stage;
    string motion = "";
    /// <summary>How flat the ball is, and how fast that changes.</summary>
    float flat, push;
    Vec3 axis = Vec3.Up;

    public Roller(Node stage, int character, float radius)
    {
        (this.stage, this.radius) = (stage, radius);
        figure = Toys.Figure(character);
        figure.Scale = Vec3.One * (radius * 2);
        animator = figure.Get<Animator>();
        shadow = Toys.Shadow(radius * 1.25f);
        stage.WithChildren(body.WithChildren(figure), shadow);
        body.SetLayer(gpu.Layers.game, all: true);
        shadow.SetLayer(gpu.Layers.game);
    }

    public Vec3 Position => body.Position;

    /// <param name="time">For a motion that the game moves itself: how far it is.</param>
    public void Play(string name, float? time = null)
    {
        if (time is { } part) animator.Play(name, 0, part);
        else if (name != motion) animator.Play(name, 0, 0);
        (motion, animator.Speed) = (name, time == null ? 1 : 0);
    }

    /// <param name="strength">1 flattens it as much as looks well.</param>
    public void Hit(Vec3 normal, float strength) => (axis, push) = (normal, push + 0.24f * Math.Clamp(strength, 0, 1));

    public void Stir(string effect, Vec3 at)
    {
        if (!effects.TryGetValue(effect, out var played))
        {
            var node = Assets.LoadNow<Template>("effect/" + effect).Create();
            node.SetLayer(gpu.Layers.game, all: true);
            node.SetParent(stage);
            effects[effect] = played = new();
            played.Create(node);
        }
        played.root!.Position = at;
        played.Play();
    }

    public void Place(Vec3 place, Quaternion turned, com.tessarunvald.simulation.Level level)
    {
        push -= flat * Stiff;
        push *= Calm;
        flat += push;
        // Along the axis it loses what it gains around it, and it keeps touching what it has hit.
        var around = Quaternion.About(Vec3.Cross(Vec3.Up, axis).Normalized, MathF.Acos(Math.Clamp(axis.Y, -1, 1)) * 180 / MathF.PI);
        var wide = 1 / MathF.Sqrt(1 - flat);
        (body.Position, body.Rotation, body.Scale) = (place - axis * (flat * radius), around, new(wide, 1 - flat, wide));
        figure.Rotation = around.Inverse * turned;

        shadow.Active = level.IntersectRayToLand(new(place), -Vector3.up, out _, out var point, out var normal);
        if (!shadow.Active) return;
        var (ground, up) = (point.ToEngine(), normal.ToEngine());
        shadow.Position = ground + up * 0.02f;
        shadow.Rotation = Quaternion.About(Vec3.Cross(Vec3.Up, up).Normalized, MathF.Acos(Math.Clamp(up.Y, -1, 1)) * 180 / MathF.PI);
        // The higher, the smaller.
        shadow.Scale = new Vec3(1, 0, 1) * (radius * 2.5f * MathF.Max(0.45f, 1 - (place.Y - ground.Y - radius) * 0.07f)) + Vec3.Up;
    }
}
