/*
 * Loads the sky and sea templates, places them around a course on the game layer, and lets Waves
 * drive the sea's material.
 */
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Sea and sky as a game has them, for courses that are looked at alone.</summary>
static class Surroundings
{
    public static void Place()
    {
        var sky = Assets.LoadNow<Template>("model/tessarunvald/background").Create();
        (sky.Position, sky.Scale) = (new(25, 0, 25), new(200, 200, 200));
        var sea = Assets.LoadNow<Template>("model/tessarunvald/sea_plane").Create();
        (sea.Position, sea.Scale) = (new(48, 0, 48), new(65, 65, 65));
        sky.SetLayer(gpu.Layers.game, all: true);
        sea.SetLayer(gpu.Layers.game, all: true);
        sea.Add(new Waves());
    }

    sealed class Waves : Behaviour
    {
        float time;

        protected override void Update()
        {
            // Wrapping at a full turn keeps the value below 2π however long the scene runs.
            time = (time + Time.Step) % MathF.Tau;
            Get<MeshDrawer>().Material!.Set("_WaveTime", time);
        }
    }
}
