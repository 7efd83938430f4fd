namespace com.tessarunvald.command.stream;

// The controls of the older HUD: a dial, a menu of shots, a power gauge and two sliders for spin.

/// <summary>Reports the power gauge.</summary>
public sealed class UIGameHUD00Gauge() : TableStream<ui.game.hud00.Gauge>(COMs.UIGameHUD00Gauge)
{
    protected override void Subscribe(ui.game.hud00.Gauge gauge)
    {
        gauge.BeganUpCallback = Push<UIGameHUD00GaugeBeganUp>;
        gauge.BeganDownCallback = Push<UIGameHUD00GaugeBeganDown>;
        gauge.DecisionShootCallback = power => Push(new SimulationBallShootPowerRatio(power));
        gauge.LockGaugeCallback = Push<UIGameHUDLockGauge>;
    }
}

/// <summary>Reports the dial of the direction.</summary>
public sealed class UIGameHUD00Handle() : TableStream<ui.game.hud00.Handle>(COMs.UIGameHUD00Handle)
{
    protected override void Subscribe(ui.game.hud00.Handle dial)
    {
        dial.UpdateDirectionEvent += (direction, power) => Push(new SimulationBallRequestUpdateAimingDirection(direction, power));
        dial.SelectedAngleEvent += Push<GameTutorialRequestSelectedAngle>;
    }
}

/// <summary>Reports the menu of shots.</summary>
public sealed class UIGameHUD00Piece() : TableStream<ui.game.hud00.Piece>(COMs.UIGameHUD00Piece)
{
    protected override void Subscribe(ui.game.hud00.Piece menu)
    {
        menu.SelectedAbilityEvent += ability => Push(new SimulationBallSelectedAimingAbility(ability));
        menu.StartShootEvent += Push<UIGameHUD00PieceStartShoot>;
        menu.CancelShootEvent += Push<UIGameHUD00PieceCancelShoot>;
        menu.DecisionShootEvent += Push<UIGameHUD00PieceDecisionShoot>;
    }
}

/// <summary>Reports the sliders of the spin.</summary>
public sealed class UIGameHUD00ShootSpin() : TableStream<ui.game.hud00.ShootSpin>(COMs.UIGameHUD00ShootSpin)
{
    protected override void Subscribe(ui.game.hud00.ShootSpin sliders) =>
        sliders.UpdateSpinPowerEvent += (horizontal, vertical) => Push(new SimulationBallUpdateSpinPower(vertical, horizontal));
}

/// <summary>Reports the hearts of the older HUD alone.</summary>
public sealed class UIGameHUD00Stamina() : TableStream<ui.game.hud00.Stamina>(COMs.UIGameHUDStamina)
{
    protected override void Subscribe(ui.game.hud00.Stamina hearts)
    {
        hearts.BeganInCallback = Push<UIGameHUD00StaminaBeganIn>;
        hearts.BeganOutCallback = Push<UIGameHUD00StaminaBeganOut>;
    }
}
