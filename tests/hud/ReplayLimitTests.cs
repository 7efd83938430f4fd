using com.ingame.command;
using com.tessarunvald;
using Zarvo.Engine;
using Control = com.ingame.replay.hud.Control;

namespace Zarvo.Tests.hud;

/// <summary>What a forged replay may ask of the HUD.</summary>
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
        var (canvas, control) = (new com.hud.Canvas(), new Control());
        Assert.True(canvas.Initialize(Assets.LoadNow<Node>("ui/tessarunvald/replay/ingame_replay").Copy(), null) && control.Initialize(canvas));
        control.SetEndTime(60);
        Assert.DoesNotContain([-0.1f, 1.1f, float.NaN], place => control.AddMark(0, Commands.StartUserShot, place));
        control.SetEndTime(0.5f);
        Assert.Equal(Control.kMaxMarks, Enumerable.Range(0, 500).Count(index => control.AddMark(index, Commands.StartUserShot, 0.9f)));
    }
}
