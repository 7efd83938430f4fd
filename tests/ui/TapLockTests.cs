/*
 * Checks the lock that lets one button act at a time. The constructor readies the manager, puts
 * two boxes on the screen and registers a button on each; their taps are noted by name in one
 * shared list. The tests then send touches through the App and call the manager's ResetControl and
 * Update by hand, so that they decide when the lock is released.
 */
using com.hud;
using Zarvo.Engine;
using static Zarvo.Tests.engine.Ui;

namespace Zarvo.Tests.ui;

public sealed class TapLockTests : IDisposable
{
    readonly App app = App.WithoutWindow();
    readonly ButtonManager manager = new();
    readonly List<string> tapped = [];
    readonly Button left, right;

    public TapLockTests()
    {
        manager.InitializeComponent();
        manager.UpdateCOM();
        // The boxes must be in the world first, because Register finds them by name.
        Screenful(Box("left", -100), Box("right", 100));
        left = Register("left");
        right = Register("right");
    }

    public void Dispose() => app.Dispose();

    [Fact]
    public void Of_two_buttons_released_together_one_acts_and_both_rest_until_the_update_after_the_release()
    {
        // Both fingers land in one step and lift in the next, so the two releases compete within a
        // single step.
        foreach (var phase in (TouchPhase[])[TouchPhase.Began, TouchPhase.Ended])
        {
            app.Touch(0, phase, Middle - new Vec2(100, 0));
            app.Touch(1, phase, Middle + new Vec2(100, 0));
            app.Step();
        }
        // ResetControl alone doesn't free the buttons: the tap after it is lost, and only the one
        // after Update counts.
        manager.ResetControl();
        app.Tap("right");
        Assert.Equal(["left"], tapped);
        manager.Update();
        app.Tap("right");
        Assert.Equal(["left", "right"], tapped);
    }

    [Fact]
    public void A_button_that_was_off_stays_off_and_one_that_is_not_interactable_takes_no_tap()
    {
        left.Interactable = false;
        app.Tap("left");
        Assert.Empty(tapped);
        left.Interactable = true;
        // Releasing the lock must restore what each button was before, not switch everything on.
        right.Enabled = false;
        app.Tap("left");
        manager.ResetControl();
        manager.Update();
        Assert.Equal((true, false), (left.Enabled, right.Enabled));
    }

    [Fact]
    public void A_drag_that_ends_on_a_button_is_no_tap()
    {
        // With a drag handler on the parent, moving 40 units turns the press into a drag, although
        // the finger lifts only 10 from the button's centre.
        left.Node.Parent!.Add<kx.frontend.gui.EventDragBase>();
        foreach (var (phase, x) in new[] { (TouchPhase.Began, -130), (TouchPhase.Moved, -90), (TouchPhase.Ended, -90) })
        {
            app.Touch(0, phase, Middle + new Vec2(x, 0));
            app.Step();
        }
        Assert.Empty(tapped);
    }

    [Fact]
    public void An_action_that_throws_is_reported_and_releases_the_lock()
    {
        using var log = new LogLines();
        left.Clicked += () => throw new InvalidOperationException("broken action");
        app.Tap("left");
        // ResetControl isn't called here, so the failed action itself must have let the lock go.
        manager.Update();
        Assert.True(right.Enabled);
        Assert.Contains(log, line => line.Contains("broken action"));
    }

    Button Register(string name)
    {
        var node = World.Find(name)!;
        var button = node.Add<Button>();
        button.Clicked += () => tapped.Add(name);
        Assert.True(manager.Add(node.Add<ButtonTrigger>()));
        return button;
    }
}
