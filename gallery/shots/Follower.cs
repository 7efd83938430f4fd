using com.tessarunvald;
using rna.tessarunvald;
using Zarvo.Engine;
using Framework = com.tessarunvald.renderer.Framework;

namespace Zarvo.Gallery;

/// <summary>The camera of the game behind the ball. It swings round like something heavy, and never turns under a pulling finger.</summary>
sealed class Follower
{
    readonly Set set = new();
    readonly Camera camera;
    Vec3 focus;
    float distance = 15;

    public Follower()
    {
        set.Initialize(new GameplayParameter(), null, null, null, null);
        var framework = set.Add<Framework>(COMs.RenderFramework)!;
        set.Process(Time.Step);
        camera = framework.GetCamera(out var found) ? found : throw new InvalidOperationException("The game has no camera.");
        camera.Background = Content.Palette.SkyTop;
    }

    /// <summary>Degrees from north.</summary>
    public float Heading { get; private set; }

    /// <param name="heading">Where it should look in the end.</param>
    /// <param name="away">How far it should stand off.</param>
    /// <param name="turn">The part of the way there that it turns in a step; 1 is a cut.</param>
    public void Follow(Vec3 ball, double heading, float away, float turn)
    {
        Heading += MathF.IEEERemainder((float)heading - Heading, 360) * turn;
        distance += (away - distance) * (turn == 1 ? 1 : 0.06f);
        focus = Vec3.Lerp(focus, ball, turn == 1 ? 1 : 0.22f);
        var ahead = Quaternion.Euler(0, Heading, 0) * Vec3.Forward;
        camera.Node.Position = focus - ahead * distance + new Vec3(0, distance * 0.4f, 0);
        camera.Node.LookAt(focus + ahead * 5 + new Vec3(0, 1.2f, 0));
    }

    public void Close() => set.Terminate();
}
