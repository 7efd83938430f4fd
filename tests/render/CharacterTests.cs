/*
 * Loads the content of the characters and the shared materials in an app without a window and
 * checks that the game can use them. For each character it tests the node names, the height of the
 * skin, the motions and the return from the rolled-up pose. The materials are requested through
 * their component, which needs several updates before they can be read.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.render;

public class CharacterTests
{
    // The motions that balls and screens play by name.
    static readonly string[] motions =
    [
        "appearance", "idle00_loop", "skiped_start", "skiped_loop", "wake_up", "fatigue_very",
        "fatigue_little", "lose_loop", "win_loop", "guide_l_loop",
        "guide_r_loop", "guide_jump", "ball_loop", "spin_l_loop", "spin_r_loop", "ready_loop", "001_yell", "damage_very", "damage_little",
    ];

    [Fact]
    public void Every_character_is_a_ball_that_can_be_squashed_and_knows_all_motions()
    {
        using var app = App.WithoutWindow(Content.GameContent.Add);
        for (var id = 1; id <= 6; id++)
        {
            // Model and motion folders are numbered differently: character 1 has the model 0001001
            // and the controller 0000001.
            var figure = Assets.LoadNow<Template>($"model/character/{1000 + id:D7}").Create();
            Assert.Equal("root", figure.Children[0].Name);
            var drawers = figure.All<MeshDrawer>();
            Assert.All(drawers, drawer => Assert.Contains("__", drawer.Node.Name));
            // The skin touches the ground, and hardly goes below it.
            Assert.InRange(drawers.Min(drawer => drawer.WorldBounds.Min.Y), -0.53f, -0.5f);

            var controller = Assets.LoadNow<AnimatorController>($"motion/character/{id:D7}/controller");
            Assert.False(controller.IsStandIn);
            // Only missing motions fail here. A controller may hold more clips than the list
            // names.
            Assert.Empty(motions.Except(controller.Clips.Keys));
            var animator = figure.Add(new Animator { Controller = controller.Copy() });
            foreach (var motion in motions)
            {
                animator.Play(motion, 0, 0.4f);
                app.Step();
                Assert.True(animator.State().Is(motion));
            }
            // The pose of a rolling ball must not affect the next motion.
            animator.Play("ball_loop", 0, 0);
            app.Step();
            var foot = figure.Children[0].Children.First(bone => bone.Name == "foot_l");
            // The rolling pose shrinks the foot to almost nothing. If the idle motion did not set
            // the scale again, the character would stand there without feet.
            Assert.True(foot.Scale.X < 0.1f);
            animator.Play("idle00_loop", 0, 0);
            app.Step();
            Assert.Equal(Vec3.One, foot.Scale);
        }
    }

    [Fact]
    public void All_shared_materials_of_the_game_exist()
    {
        using var app = App.WithoutWindow(Content.GameContent.Add);
        using var loading = Loading.Start();
        var materials = new com.render.Material();
        materials.InitializeComponent();
        // The component takes part in loading through UpdateCOM, so updates and app steps
        // alternate before any material is asked for.
        for (var i = 0; i < 10; i++)
        {
            materials.UpdateCOM();
            app.Step();
        }
        // Max is the end of the range and is not requested itself. Being found is not enough, so
        // IsStandIn is checked too.
        for (var key = com.render.Materials.BallIron; key < com.render.Materials.Max; key++)
            Assert.True(materials.GetMaterial(key, out var material) && !material.IsStandIn, $"{key}");
        materials.Shutdown();
    }
}
