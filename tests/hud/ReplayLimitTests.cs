/*
 * Hands the HUD extreme numbers and checks the limits it keeps, then checks where a replay bar
 * puts its marks. The hearts are read from the HUD that the base class builds with 5000 lives. The
 * bar tests build a canvas from the replay asset and initialise it before the control that takes
 * it.
 */
using com.ingame.command;
using com.tessarunvald;
using Zarvo.Engine;
using Control = com.ingame.replay.hud.Control;
using Logger = multiplay.turnmanager.fix.turnbased.Logger;

namespace Zarvo.Tests.hud;

/// <summary>Forged replays that ask the HUD for too much.</summary>
public sealed class ReplayLimitTests() : OnHud(version: 1, lives: 5000)
{
    [Fact]
    public void There_are_no_more_hearts_than_fit_the_screen()
    {
        hud.Get<com.tessarunvald.ui.game.hud.Stamina>(COMs.UIGameHUDStamina).GetHeartCapacity(out var count);
        Assert.Equal(20, count);
    }

    [Fact]
    public void Marks_lie_on_the_bar_however_long_the_replay_is_and_their_number_is_bounded()
    {
        var canvas = new com.hud.Canvas();
        var control = new Control();
        Assert.True(canvas.Initialize(Assets.LoadNow<Node>("ui/tessarunvald/replay/ingame_replay").Copy(), null) && control.Initialize(canvas));
        control.SetEndTime(60);
        // A place is a share of the bar, so values below 0, above 1 or not a number must be
        // refused.
        Assert.DoesNotContain([-0.1f, 1.1f, float.NaN], place => control.AddMark(0, Commands.StartUserShot, place));
        control.SetEndTime(0.5f);
        // Counts the accepted marks among 500 attempts at the same place; the limit must hold
        // there too.
        Assert.Equal(Control.kMaxMarks, Enumerable.Range(0, 500).Count(index => control.AddMark(index, Commands.StartUserShot, 0.9f)));
    }

    /// <summary>
    /// The first row shows 900 turns as 30 seconds, so 30 turns make a second.
    /// </summary>
    [Theory, InlineData(900u, new uint[] { 0, 300, 600 }, "0:30"), InlineData(900u, new uint[0], "0:30"), InlineData(0u, new uint[] { 0 }, "0:00")]
    public void The_bar_marks_each_shot_and_continue_and_appears_also_without_shots_or_turns(uint turns, uint[] shots, string remaining)
    {
        var canvas = new com.hud.Canvas();
        var control = new Control();
        var balloon = new com.ingame.replay.hud.ShotInfoBallon();
        var log = new Logger();
        Assert.True(canvas.Initialize(Assets.LoadNow<Node>("ui/tessarunvald/replay/ingame_replay").Copy(), null) && control.Initialize(canvas));
        log.Init();
        log.AddMessage(new multiplay.matchmake.replication.network.message.fix.SimulationMessage { end_turn = turns });
        var controls = new act.ingame.replay.hud.Controls();
        Assert.True(controls.Initialize(control, balloon) && controls.SetTurnManager(new(log)));
        // Turn 300 becomes a continue and the others shots, so that both kinds of command must
        // leave a mark.
        controls.SetCommandList([.. shots.Select<uint, Command>(turn => turn == 300
            ? new PlayAdvertisementContinueCommand(1) { turn = turn } : new UserShotCommand(default, default, 1, 0, 0, 0) { turn = turn })]);
        Assert.True(controls.PlayAppear());
        controls.UpdateCOM();
        Assert.Contains(canvas.root!.All<Text>(), text => text.Content == remaining);
        // Turn 300 of 900 lies at a third of the bar. The row without turns has its shot at turn
        // 0, so the fixed 900 gives the expected 0 there as well. Inactive images are left out of
        // the comparison.
        Assert.Equal(shots.Select(turn => turn / 900f),
            canvas.root.All<Image>(activeOnly: true).Where(image => image.Node.Name == "mark_img")
                .Select(image => ((RectNode)image.Node.Parent!).AnchorMin.X));
    }
}
