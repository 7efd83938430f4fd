using Zarvo.Engine;

namespace Zarvo.Tests.engine;

/// <summary>Tests with the gallery's model of a chick. In its file it looks along +z, and its left wing is at +x.</summary>
public class ModelTests
{
    static Node Chick()
    {
        Assets.AddFolder(Path.Combine(AppContext.BaseDirectory, "models"));
        return Assets.LoadNow<Template>("chick").Create();
    }

    [Fact]
    public void A_model_keeps_its_front_and_its_visible_side_and_changes_hands()
    {
        using var app = App.WithoutWindow();
        var chick = Chick();
        Assert.True(chick.Find("root/body/beak")!.WorldPosition.Z > 0.4f);
        Assert.True(chick.Find("root/body/wing_l")!.WorldPosition.X < -0.4f);

        var mesh = chick.FindAny<MeshDrawer>("chick").Mesh!;
        var corners = mesh.Indices(0);
        for (var i = 0; i < corners.Length; i += 3)
        {
            var a = mesh.Positions[corners[i]];
            var b = mesh.Positions[corners[i + 1]];
            var c = mesh.Positions[corners[i + 2]];
            Assert.True(Vec3.Dot(Vec3.Cross(b - a, c - a), mesh.Normals[corners[i]]) >= 0);
        }
    }

    [Fact]
    public void Bones_move_the_skin_from_where_it_was_drawn()
    {
        using var app = App.WithoutWindow();
        var chick = Chick();
        var drawer = chick.FindAny<MeshDrawer>("chick");
        var beak = Array.FindIndex(drawer.Bones, bone => bone.Name == "beak");
        Vec3 tip = new(0, 0.54f, 0.66f);
        Vec3 Moved() => drawer.Bones[beak].ToWorld.Point(drawer.Mesh!.BindPoses[beak].Point(tip));
        Assert.True(Vec3.Distance(tip, Moved()) < 0.001f);

        // The clip is a jump with a whole turn, which begins to the chick's left: −x here. Without it the chick stands and breathes.
        var animator = chick.Get<Animator>();
        app.Step();
        Assert.True(animator.State() is { Loop: true } state && state.Is("idle_loop"));
        animator.Speed = 0;
        animator.Play("cheer", 0, 0.38f);
        app.Step();
        Assert.True(Moved() is { X: < -0.4f, Y: > 1 });
        Assert.Equal(["cheer", "hop_loop", "idle_loop"], animator.Controller!.Clips.Keys.Order());
    }
}
