/*
 * Runs a menu of three slices as a small state machine. ImagePizza reports press, direction,
 * cancel and release; Advance moves the opening and closing phases on with time. Slices react to
 * the finger only while the menu is Idle, that is, fully open, and a press or release that comes
 * during a phase is kept as a request until that phase ends. Focus on the big slice raises
 * StartShootEvent, and losing it raises CancelShootEvent.
 */
using kx.core.math;
using Zarvo.Engine;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Bodies = com.tessarunvald.ui.game.hud.Body.Bodies;
using Resources = com.tessarunvald.ui.game.hud.Body.Resources;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>
/// The round shot menu of version 0, open while a finger holds the middle of the dial. Letting go on a small slice chooses the kind of
/// shot; pointing at the big one starts the power gauge, and letting go there shoots.
/// </summary>
public sealed class Piece : Component
{
    /// <summary>The seconds that opening and closing take.</summary>
    const float kPhaseTime = 0.3f;

    /// <summary>
    /// Indexed by Pizzas, so the order must match that enum. Each row gives the slice's rotation
    /// and half its width in degrees; the ranges must not overlap, or two slices could take the
    /// focus at once.
    /// </summary>
    readonly Pizza[] _pizzas =
    [
        new(-45, 30, Resources.PieceSmall, Bodies.IconGrounder, "piece_focus"),
        new(45, 30, Resources.PieceSmall, Bodies.IconFly, "piece_focus"),
        new(180, 35, Resources.PieceBig, Bodies.IconShoot, "piece_shot_focus"),
    ];

    ImagePizza _image_pizza = null!;
    PieceStates _state;
    /// <summary>
    /// Seconds left of the running phase.
    /// </summary>
    double _state_time;

    /// <summary>The slices of the round shot menu.</summary>
    public enum Pizzas { Grounder, Fly, Shoot, Max }

    /// <summary>
    /// In and Out mark a running phase and exclude each other; Idle is fully open, and none of the
    /// three means closed. The other flags are requests that can stand beside them.
    /// </summary>
    [Flags]
    enum PieceStates
    {
        In = 1, Out = 2, Idle = 4, RequestIn = 8, RequestOut = 16,
        RequestSelectAbility = 32, RequestSelectPower = 64, LockGauge = 128
    }

    public event Action<BaseAbility>? SelectedAbilityEvent;
    public event Action? StartShootEvent, CancelShootEvent, DecisionShootEvent;

    public void NotifyStartAiming() => EnableInteractable();
    public void NotifyStartSimulate() => DisableInteractable();

    public void NotifyTeachHint(int ball_index, uint ability_id, double angle, double power_ratio, int horizontal_spin_power, int vertical_spin_power)
    {
        // Chooses the hinted kind of shot as a released slice would, without opening the menu.
        if (ball is { } balls && balls.AbilityIdToBaseAbility(ball_index, ability_id, out var ability) &&
            ability is BaseAbility.Ability1 or BaseAbility.Ability2) SelectedAbilityEvent?.Invoke(ability);
    }

    // What the tutorial asks of the menu.
    public void NotifyRequestSelectAbility(BaseAbility ability) => _state |= PieceStates.RequestSelectAbility;
    /// <summary>
    /// While this is set, a release in the open menu neither closes it nor shoots.
    /// </summary>
    public void NotifyRequestSelectPowerGauge(int power) => _state |= PieceStates.RequestSelectPower;
    /// <summary>
    /// Together with RequestSelectPower, a release then leaves the gauge running instead of
    /// cancelling it.
    /// </summary>
    public void NotifyLockGauge() => _state |= PieceStates.LockGauge;
    /// <summary>
    /// OnUpdateDirection passes over a locked slice. An id outside the array, such as Max, is
    /// ignored.
    /// </summary>
    public void NotifyRequestLockPizza(Pizzas pizza) => _pizzas.ElementAtOrDefault((int)pizza)?.interactable = false;
    public void NotifyRequestUnlockPizza(Pizzas pizza) => _pizzas.ElementAtOrDefault((int)pizza)?.interactable = true;
    public void NotifyRequestStartSimulateForAppearCup() => NotifyRequestStartSimulateForStopped();

    public void NotifyRequestStartSimulateForStopped()
    {
        // Cleared first, or the next release would still be held back by the tutorial.
        _state &= ~(PieceStates.RequestSelectPower | PieceStates.LockGauge);
        PlayOut();
        DoDecisionShoot();
    }

    public void DoDecisionShoot() => DecisionShootEvent?.Invoke();

    public void DoCancelEvent(Pizzas pizza)
    {
        // Only the big slice has something to undo: the small ones come back and the gauge is
        // called off.
        if (pizza == Pizzas.Shoot) PlaySmallSlices("ui_in", CancelShootEvent);
    }

    protected override void PlayOut()
    {
        // Dropping In and Idle makes the slices deaf to the finger at once; Out() itself waits
        // until Advance has seen the phase through.
        _state = _state & ~(PieceStates.In | PieceStates.Idle) | PieceStates.Out;
        BeginPhase("ui_out", 0.03f);
    }

    protected override void SetInteractable(bool interactable) => _image_pizza.SetInteractable(interactable);

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("pizza", Triggers.PizzaIn, Triggers.PizzaOut), () => Array.TrueForAll(_pizzas, CreatePizza), Subscribe) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, Advance);

    protected override void InternalShutdown()
    {
        // A slice whose creation never came about has no animator.
        foreach (var pizza in _pizzas) pizza.animator?.Node.Destroy();
    }

    bool CreatePizza(Pizza pizza)
    {
        if (!Find("handle/pizza_root/piece_locale", out Node parent) || !_body.GetResource(pizza.resource, out var template) ||
            !Find(template.CreateGenericInstance(), "", out pizza.animator)) return false;
        var slice = pizza.animator.Node;
        slice.SetLayer(gpu.Layers.ui, all: true);
        slice.SetParent(parent, keepWorld: false);
        slice.Position = Vec3.Zero;
        slice.Angles = new(0, 0, pizza.rotation);

        if (!Find(slice, "rotation/position/btn_position/btn_rotation/icon/locale", out Node place) || !Find(pizza.icon, "", out Node icon))
            return false;
        icon.SetParent(place, keepWorld: false);
        // Turns the icon back by the slice's own angle: a slice at 45 gets an icon at -45.
        icon.Angles = new(0, 0, -pizza.rotation);
        return true;
    }

    bool Subscribe()
    {
        if (!Find("handle/controller_guide/open_pizza", out _image_pizza)) return false;
        _image_pizza.SetCamera(hud_camera);
        _image_pizza.InEvent += OnPress;
        _image_pizza.OutEvent += OnRelease;
        _image_pizza.UpdateDirectionEvent += OnUpdateDirection;
        _image_pizza.CancelEvent += OnCancel;
        return true;
    }

    /// <summary>
    /// Given several flags, true if at least one of them is set.
    /// </summary>
    bool Has(PieceStates state) => (_state & state) != 0;

    /// <summary>Clears a flag, and tells whether it was set.</summary>
    bool Take(PieceStates state)
    {
        var had = Has(state);
        _state &= ~state;
        return had;
    }

    void PlayIn()
    {
        _state = _state & ~PieceStates.Idle | PieceStates.In;
        // A focus left from the last opening would make Focus skip the slice as unchanged.
        foreach (var pizza in _pizzas) pizza.focused = false;
        In();
        BeginPhase("ui_in", 0.04f);
    }

    /// <summary>Has the slices play a state, one <paramref name="interval"/> seconds after the other.</summary>
    void BeginPhase(string animation, float interval)
    {
        _state_time = kPhaseTime;
        for (var i = 0; i < _pizzas.Length; i++)
        {
            _pizzas[i].request_animation = animation;
            // Opening starts the slices after 0.1, 0.14 and 0.18 seconds, closing after 0.1, 0.13
            // and 0.16. The last wait has to stay below kPhaseTime, or that slice would not play.
            _pizzas[i].wait_time = 0.1f + interval * i;
        }
    }

    void Advance(double time_step)
    {
        if (!Has(PieceStates.In | PieceStates.Out)) return;
        _state_time -= time_step;
        if (_state_time > 0)
        {
            foreach (var pizza in _pizzas)
            {
                pizza.wait_time -= time_step;
                if (pizza.wait_time <= 0) pizza.animator.Play(pizza.request_animation);
            }
        }
        else if (Take(PieceStates.In))
        {
            // The finger was lifted while the menu was opening, so it closes without becoming
            // Idle.
            if (Take(PieceStates.RequestOut)) PlayOut();
            else _state |= PieceStates.Idle;
        }
        else
        {
            Take(PieceStates.Out);
            if (Take(PieceStates.RequestIn)) PlayIn();
            else Out();
        }
    }

    void OnPress()
    {
        // A new press during the opening takes back an earlier release.
        Take(PieceStates.RequestOut);
        if (Has(PieceStates.Out)) _state |= PieceStates.RequestIn;
        else if (!Has(PieceStates.In)) PlayIn();
    }

    void OnRelease()
    {
        // A press that ends before the menu has closed must not open it again, with no finger to close it.
        Take(PieceStates.RequestIn);
        if (Has(PieceStates.In)) _state |= PieceStates.RequestOut;
        if (!Has(PieceStates.Idle)) return;
        if (Has(PieceStates.RequestSelectPower))
        {
            // The gauge goes back, but the menu stays open for another try.
            if (!Has(PieceStates.LockGauge)) DoCancelEvent(Pizzas.Shoot);
            return;
        }

        // This only schedules ui_out, at least 0.1 seconds ahead, so piece_select below can start
        // on the chosen slice first.
        PlayOut();
        for (Pizzas id = 0; id < Pizzas.Max; id++)
        {
            if (_pizzas[(int)id] is not { focused: true } pizza) continue;
            pizza.focused = false;
            pizza.animator.Play("piece_select");
            if (id == Pizzas.Shoot) DoDecisionShoot();
            else SelectedAbilityEvent?.Invoke(id == Pizzas.Fly ? BaseAbility.Ability2 : BaseAbility.Ability1);
        }
    }

    void OnUpdateDirection(Vec2 direction)
    {
        if (!Has(PieceStates.Idle)) return;
        var degrees = Scalar.Degrees(ScreenAngles.Of(direction));
        // The big slice first: leaving it brings the small ones back, which may then take the focus.
        for (var id = Pizzas.Shoot; id >= 0; id--)
            if (_pizzas[(int)id] is { interactable: true } pizza)
                Focus(id, Math.Abs(Math.IEEERemainder(degrees + pizza.rotation, 360)) <= pizza.half_angle + Scalar.kEpsilon);
    }

    void OnCancel()
    {
        // ImagePizza raises this right after the direction, so a focus just given near the centre
        // is taken away again.
        if (!Has(PieceStates.Idle)) return;
        for (Pizzas id = 0; id < Pizzas.Max; id++) Focus(id, false);
    }

    void Focus(Pizzas id, bool focused)
    {
        var pizza = _pizzas[(int)id];
        // Directions come with each movement of the finger; only a change may play an animation or
        // raise an event.
        if (pizza.focused == focused) return;
        pizza.focused = focused;
        pizza.animator.Play(focused ? pizza.focus_animation : pizza.focus_animation + "_out");
        if (id != Pizzas.Shoot) return;
        if (!focused) DoCancelEvent(id);
        else
        {
            // The small slices leave with ui_out, so their focus is dropped without its own
            // animation, and a release can then choose only the shot.
            _pizzas[(int)Pizzas.Grounder].focused = _pizzas[(int)Pizzas.Fly].focused = false;
            PlaySmallSlices("ui_out", StartShootEvent);
        }
    }

    void PlaySmallSlices(string animation, Action? then)
    {
        _pizzas[(int)Pizzas.Grounder].animator.Play(animation);
        _pizzas[(int)Pizzas.Fly].animator.Play(animation);
        then?.Invoke();
    }

    /// <param name="rotation">Degrees counterclockwise from screen up.</param>
    sealed record Pizza(float rotation, double half_angle, Resources resource, Bodies icon, string focus_animation)
    {
        /// <summary>
        /// Set by CreatePizza, which must have succeeded before a slice is played.
        /// </summary>
        public Animator animator = null!;
        /// <summary>
        /// Set with wait_time by BeginPhase, and played by Advance once that has run out.
        /// </summary>
        public string request_animation = "";
        public double wait_time;
        public bool focused, interactable = true;
    }
}
