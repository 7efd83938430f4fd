/*
 * Tests the line that shows where an aimed ball will go, and the mark where a flight will land.
 * The constructor adds the guide to a running match, lets it load and begins a turn, so each test
 * starts while aiming. Most tests feed points by hand through Add and read the ribbons through
 * Shown, which updates the guide first. The last two let the simulation that runs ahead supply the
 * points and the mark.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using kx.core.math;
using Zarvo.Engine;
using Zarvo.Tests.simulation;

namespace Zarvo.Tests.render;

public sealed class GuideLineTests : IDisposable
{
    readonly Match match = new(prepare: match => match.Game.database.gameplay!.short_simulation_step = 30);
    readonly RenderGuidelineForSimulateBall guide;

    public GuideLineTests()
    {
        guide = match.Set.Add<RenderGuidelineForSimulateBall>(COMs.RendererGameGuidelineForSimulateBall)!;
        // The guide joins a set that is already running, so it needs these rounds to load before
        // InitialState and the first turn.
        for (var i = 0; i < 10; i++)
        {
            App.Current.Step();
            match.Set.Process(Match.Step);
        }
        match.Set.InitialState();
        match.Game.level.start_points = [new(11, 0.501, 5)];
        match.StartTurn();
        Assert.True(guide.NotifyAiming());
    }

    public void Dispose() => match.Dispose();

    Mesh[] Shown(string name = "guide_draw_mesh")
    {
        // Points only reach the meshes in the late update, so it runs before the drawers are read.
        guide.TurnbaseIndependentLateUpdate(Match.Step);
        return [.. World.Find("guide_root")!.All<MeshDrawer>(activeOnly: true)
            .Where(drawer => drawer.Node.Name == name).Select(drawer => drawer.Mesh!)];
    }

    void Add(bool warped, params double[] places)
    {
        // Only the first point of a call can carry the warp, so one call makes at most one new
        // ribbon.
        foreach (var (i, z) in places.Index()) Assert.True(guide.AddPoint(new(0, 1, z), Vector3.zero, false, warped && i == 0, 0));
    }

    [Theory, InlineData(2, 0), InlineData(3, 1), InlineData(880, 878)]
    public void The_newest_point_is_not_drawn(int points, int segments)
    {
        Add(false, [.. Enumerable.Range(0, points).Select(i => (double)i)]);
        // A segment is two triangles and so six indices. Three points have two segments between
        // them, but the one to the newest point is left out, which leaves points minus two.
        Assert.Equal(6 * segments, Shown().Sum(mesh => mesh.Indices(0).Length));
    }

    [Fact]
    public void A_cleared_line_begins_anew_and_a_resting_ball_adds_nothing()
    {
        Add(false, 9, 8, 7, 6);
        guide.Clear();
        Assert.Empty(Shown());
        // The repeated points at 1 add nothing, so three points remain and one segment is drawn.
        // Its four corners lie 0.17 to each side of the path.
        Add(false, 0, 1, 1, 1, 2);
        var ribbon = Assert.Single(Shown());
        Assert.Equal([0, 3, 1, 0, 2, 3], ribbon.Indices(0).ToArray());
        Assert.Equal([new(-0.17f, 1, 0), new(0.17f, 1, 0), new(-0.17f, 1, 1), new Vec3(0.17f, 1, 1)], ribbon.Positions[..4].ToArray());
        Assert.Equal(12, Assert.Single(Shown("guide_shadow_mesh")).Indices(2).ToArray().Min());
    }

    [Fact]
    public void The_line_ends_where_the_ball_bounces_back_on_its_own_way()
    {
        Add(false, 0, 1, 2, 3, 2.5, 1.5, 0.5, -0.5);
        var ribbon = Assert.Single(Shown());
        // Positions are read through the indices, so vertices that are stored but not drawn do not
        // count. The line stops at 2, before the turning point at 3.
        Assert.Equal([0, 1, 2], ribbon.Indices(0).ToArray().Select(index => ribbon.Positions[index].Z).Distinct().Order());
    }

    [Fact]
    public void Each_warp_begins_another_ribbon_up_to_four()
    {
        // Five stages with four warps would make five ribbons, but only four are shown. The
        // texture coordinate starts from 0 in each of them and reaches 0.8 after one unit.
        for (var stage = 0; stage < 5; stage++) Add(stage > 0, 20 * stage, 20 * stage + 1, 20 * stage + 2);
        Assert.Equal(4, Shown().Length);
        Assert.All(Shown(), ribbon => Assert.Equal([0, 0.8f], ribbon.Indices(0).ToArray().Select(index => ribbon.Uvs[index].Y).Distinct()));
    }

    [Fact]
    public void A_line_that_a_pull_made_faint_is_bright_again_in_the_next_aim()
    {
        float Alpha()
        {
            Add(false, 0, 1, 2, 3);
            return Assert.Single(Shown()).Colours[0].A;
        }
        guide.SetCertain(false);
        Assert.InRange(Alpha(), 0.1f, 0.5f);
        // Alpha adds the same four points again, so the old line has to be cleared first.
        // NotifyAiming then begins the next aim.
        guide.Clear();
        guide.NotifyAiming();
        Assert.Equal(1, Alpha());
    }

    [Theory, InlineData(0.2), InlineData(0.45), InlineData(0.5), InlineData(0.8), InlineData(1)]
    public void The_mark_lies_where_a_flight_of_the_chosen_power_lands(double power)
    {
        match.Ball.SelectedAimingAbilityForActiveUser(rna.tessarunvald.simulation.Ball.BaseAbility.Ability2);
        match.Ball.SetPowerChosen(true);
        match.Ball.PlayUpdateAimingDirectionForActiveUser(Vector3.front, power);
        guide.NotifyAiming();
        // The forced step lets the simulation run ahead with the chosen power, and the frame after
        // it puts the result on show.
        match.Simulator.PlayForceStep();
        match.Frame();
        var mark = World.Find("landing(Clone)")!;
        Assert.True(mark.Active);

        double? landing = null;
        // Only the first impact counts as the landing, and later bounces leave it as it is. A real
        // shot with the same direction and power then has to come down within 0.5 of the mark.
        match.Ball.BeganImpactCallback += _ => landing ??= match.Position().z;
        match.Ball.GetAimingPosition(0, out Vector3 tee);
        match.Shoot(Match.Fly, tee, Vector3.front, power);
        match.Until(() => landing != null);
        Assert.Equal(landing!.Value, mark.Position.Z, 0.5);
    }

    [Fact]
    public void The_line_follows_the_ball_that_runs_ahead()
    {
        match.Ball.ReplayAimingAbilityForActive();
        match.Steps(5);
        var ribbon = Assert.Single(Shown());
        // The last index leads to the end of what is drawn. It has to be at least 2 ahead of the
        // start after only five steps.
        Assert.InRange(ribbon.Positions[ribbon.Indices(0)[^1]].Z - ribbon.Positions[0].Z, 2, 100);
    }
}
