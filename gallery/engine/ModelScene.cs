/*
 * Places three copies of one model on a small course, each repeating its own motion. Show adds the
 * models folder before Stand loads from it, then the camera and the ground.
 */
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>A model with bones from a file, in each of its animations.</summary>
static class ModelScene
{
    public static void Show()
    {
        Assets.AddFolder(Path.Combine(AppContext.BaseDirectory, "models"));
        Toys.Camera("camera", new(-3.4f, 5.2f, -11.6f), new(0, 0.5f, 0));
        World.Add(Toys.Course("course", 3.6f, 3.6f));
        Stand("idle_loop", -0.85f, -0.9f, 165, 0.3f);
        Stand("hop_loop", 0, 0.7f, 180, 0.1f);
        Stand("cheer", 0.9f, -0.7f, 200, 0.1f);
    }

    static void Stand(string motion, float x, float z, float turn, float time)
    {
        var chick = Assets.LoadNow<Template>("chick").Create();
        chick.Position = new(x, 0, z);
        chick.Angles = new(0, turn, 0);
        var shadow = World.Add(Toys.Shadow(0.42f));
        // Adding keeps the 0.01 of height from Toys.Shadow; assigning would lay it level with the
        // turf.
        shadow.Position += chick.Position;
        Toys.Repeat(chick.Get<Animator>(), motion, time);
    }
}
