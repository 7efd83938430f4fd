/*
 * Plays one shot of stage 1 in the running game on a course built in memory, from the item menu to
 * the pull, and checks at the end that the cup has become wide enough. The local Film alternates
 * waiting with photographing, so the pictures are spread over the opening and over the flight of
 * the ball.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.render;

/// <summary>The renderers in the real game. When pictures are switched on, it saves a series of pictures of a whole shot.</summary>
public class ShotShowTests
{
    const int Radar = 1, BigCup = 2, VacuumCup = 9;

    [Fact]
    public void A_shot_with_items_runs_over_a_dash_pad_and_takes_a_ring_and_the_cup_appears_changed()
    {
        var course = CourseFiles.Make(ground => ground
            .Flat(22, 16, 26, 29, 5).Flat(22, 30, 26, 30, 9)
            .Obstacle("dash", 24, 19).Obstacle("flowers", 24, 21).Obstacle("newtree", 22, 24).Obstacle("pinwheel", 26, 20)
            .Target(Ground.Start, 24, 17).Target(Ground.Ring, 24, 23).Target(Ground.Ring, 25, 26, isGoal: true));
        using var player = Journey.Start(() =>
        {
            // Registered before the stage opens, so that a load of this asset name finds the
            // course built above.
            Assets.Add("level/first", () => new Bytes(course));
            StageLauncher.Open(1, Radar, BigCup, VacuumCup);
        });
        player.Reaches(scene.IDs.kTessarunvald);
        var root = ((scene.HostScene)kernel.Global.scenemanager!.active_scene!).game.root!;

        player.Tap("item/item_root/button");
        foreach (var slot in new[] { 1, 2, 3 }) player.Tap($"content_0{slot}/btn");
        player.Wait(0.5f);
        player.Tap("PositiveButton");
        Film(5, every: 1);
        player.Until(() => World.Find("guide_draw_mesh") != null && World.Find("contact_obstacle(Clone)") != null);

        player.Pull(degrees: 0, power: 0.6f);
        Film(9, every: 0.45f);
        // The diameter is read only once valid_vacuumcup holds; before that the cup need not have
        // its changed size.
        var cup = root.Find<RenderCup>(COMs.RenderCup)!;
        player.Until(() => cup.valid_vacuumcup);
        Assert.True(cup.GetCupDiameter(out var diameter) && diameter > 1.89);

        // Waits first and photographs afterwards: Film(5, every: 1) takes five pictures, the first
        // after one second.
        void Film(float seconds, float every)
        {
            for (var time = 0f; time < seconds; time += every)
            {
                player.Wait(every);
                player.Photograph("shot");
            }
        }
    }
}
