/*
 * Turns the player's drags on the dial into an aiming direction for the game, and lets the game
 * and the tutorial turn the dial too. Turns by finger and by code both come back through the
 * dial's event into OnUpdateDirection, which drops repeats, checks the tutorial's target and
 * passes on a unit vector. Setup goes in stages: materials, then dial and grid, then the
 * character, which has to be waited for. From the first aim on, MoveGrid hands the ball's position
 * to the grid's material in the late update.
 */
using kx.core.math;
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The dial with which the player aims in version 0. The player's character stands in it, on a grid that moves with the ball.</summary>
public sealed class Handle : Component
{
    /// <summary>The tutorial's angle counts as reached only by a turn that stays within this many degrees of it.</summary>
    const int kSelectRange = 14;

    static readonly int kWorldX = Shader.Id("_WorldX"), kWorldZ = Shader.Id("_WorldZ");

    readonly resource.Set<Resources> _resources = new();
    readonly com.character.Render _render_character = new();
    Material _material_grid = null!, _material_character = null!;
    ImageHandle _image_handle = null!;
    Image _image_grid = null!;
    Image? _arrow_for_hint;
    /// <summary>
    /// False until the first successful NotifyStartAiming and true from then on; until then
    /// MoveGrid leaves the grid alone.
    /// </summary>
    bool _enabled_polling;
    /// <summary>
    /// The last angle in radians that OnUpdateDirection passed on, kept to drop repeats and to turn
    /// the grid.
    /// </summary>
    double _handle_angle = double.NaN;
    HandleStates _handle_state;
    int _target_angle, _prev_select_angle;

    enum Resources { MaterialGrid, MaterialCharacter }
    /// <summary>
    /// Unknown means that no angle is asked for. A request starts at InitializeSelectAngle, the
    /// first report moves it to RequestSelectAngle, and SelectedAngle makes OnUpdateDirection
    /// ignore the dial until another request comes.
    /// </summary>
    enum HandleStates { Unknown, InitializeSelectAngle, RequestSelectAngle, SelectedAngle }

    /// <summary>A horizontal unit vector, and the power, which is always 1.</summary>
    public Action<Vector3, float>? UpdateDirectionEvent { get; set; }
    /// <summary>The dial has reached the tutorial's angle.</summary>
    public Action? SelectedAngleEvent { get; set; }

    public void NotifyStartAiming()
    {
        if (!IsInitialized() || ball is not { } balls || !balls.GetHorizontalDirectionForActiveBall(out var direction)) return;
        // No angle equals NaN, so a new turn is always told its direction, even when that has not changed.
        _handle_angle = double.NaN;
        // This reports back into OnUpdateDirection before it returns, so _handle_angle has to be
        // cleared first.
        _image_handle.SetHandleRadiansWithGame(ScreenAngles.Yaw(direction.ToEngine()));
        _enabled_polling = true;
    }

    /// <param name="angle">In degrees.</param>
    public void NotifyTeachHint(int ball_index, uint ability_id, double angle, double power_ratio, int horizontal_spin_power, int vertical_spin_power)
    {
        // Takes the same path as a drag, so the game is told the hinted direction, unless it
        // equals the last one passed on.
        if (IsInitialized()) _image_handle.SetHandleRadiansWithGame(Scalar.Radians(angle));
    }

    /// <summary>Shows an arrow at an angle in degrees; the dial stops there for good when the player has turned it that far.</summary>
    public void NotifyRequestSelectAngle(int angle)
    {
        const string path = "handle/controller_guide_for_hint";
        if (!IsInitialized() || !Find(path, out ImageHandle dial) || !Find<Image>(path + "/arrow_for_hint", out _arrow_for_hint)) return;
        _arrow_for_hint.Enabled = true;
        // The hint has a dial of its own, apart from _image_handle. It needs the camera to turn at
        // all, and takes no input, so it only points.
        dial.SetCamera(hud_camera);
        dial.SetHandleRadiansWithGame(Scalar.Radians(angle));
        dial.SetInteractable(false);
        _target_angle = angle;
        _handle_state = HandleStates.InitializeSelectAngle;
    }

    /// <summary>
    /// Does nothing when no hint has been shown, as the arrow is then null.
    /// </summary>
    public void NotifyRequestStartSimulateForStopped() => _arrow_for_hint?.Enabled = false;
    public void NotifyRequestStartSimulateForAppearCup() => _arrow_for_hint?.Enabled = false;

    public bool PlayStartShoot() => Trigger("handle_to_shot");
    public bool PlayCancelShoot() => Trigger("shot_to_handle");
    /// <summary>
    /// Trigger returns false only before initialization, so either both triggers are set or neither
    /// is.
    /// </summary>
    public bool PlayDecisionShoot() => Trigger("shot_effect") && Trigger("shot_to_out");

    public void SetCharacterVisible(bool visible) => _render_character.SetVisible(visible);

    /// <summary>Turns the grid by the difference between the aim and a direction on the screen.</summary>
    public void UpdateImageGridDirection(Vec2 direction) =>
        _image_grid.Node.Angles = new(0, 0, (float)Scalar.Degrees(_handle_angle - ScreenAngles.Of(direction.Normalized)));

    protected override void AfterIn()
    {
        SetCharacterVisible(true);
        EnableInteractable();
    }

    protected override void AfterOut()
    {
        SetCharacterVisible(false);
        DisableInteractable();
    }

    protected override void SetInteractable(bool interactable) => _image_handle.SetInteractable(interactable);

    protected override bool InternalSetupPhase() =>
        AddLoad(_resources, RequestMaterials) &&
        AddSetup(() => SetAnimationInfo("handle", Triggers.HandleIn, Triggers.HandleOut), SetupDial, RequestCharacter) && AddWait(LoadCharacter) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentLateUpdate, _ => MoveGrid());

    protected override void InternalShutdown()
    {
        // The character goes before the material it wears, and the instances before the resources
        // they were made from. The materials are null if setup ended early.
        _render_character.Shutdown();
        _material_grid?.Destroy();
        _material_character?.Destroy();
        _resources.Term();
    }

    bool RequestMaterials() =>
        Request<Resources, Material>(_resources, Resources.MaterialGrid, "Material/ingame/zarvo_ingame_ui_overlay_for_handle") &&
        Request<Resources, Material>(_resources, Resources.MaterialCharacter, "Material/ingame/zarvo_ingame_ui_model_overlay");

    bool SetupDial()
    {
        if (!Find("handle/controller_guide", out _image_handle) || !Find("handle/handle_root/grid_root/controller_guide_base", out _image_grid) ||
            !Instantiate(_resources, Resources.MaterialGrid, out _material_grid)) return false;
        _image_handle.SetCamera(hud_camera);
        // From here on each report of the dial reaches the game through OnUpdateDirection.
        _image_handle.UpdateDirectionEvent += OnUpdateDirection;
        _material_grid.Set("_Scale", 0.285f);
        _material_grid.Set("_UnitTile", 2);
        _material_grid.Set("_Rotation", 45);
        _image_grid.Material = _material_grid;
        return true;
    }

    /// <summary>
    /// The character is only requested here, standing on a node of the dial; LoadCharacter finishes
    /// it. The user needs at least one entry in character_ids, since the first is taken.
    /// </summary>
    bool RequestCharacter() =>
        Instantiate(_resources, Resources.MaterialCharacter, out _material_character) &&
        Find("handle/controller_guide/controller_guide_character_base", out Node stand) &&
        _render_character.RequestInitCreateRender((int)gameplay_parameter.user.character_ids![0], default, stand);

    bool LoadCharacter()
    {
        // Drives the character's own setup forward at each try; until it has reached Process, the
        // answer is false and nothing below is touched.
        _render_character.UpdateCOM();
        if (_render_character.condition != com.Component.Conditions.Process) return false;
        _render_character.SetLayer(gpu.Layers.ui);
        _render_character.motion?.PlayMotion("idle00_loop");
        if (_render_character.model?.model is { } figure)
        {
            _render_character.model.SetMaterial(_material_character);
            figure.Active = true;
            figure.Angles = new(-90, 0, 0);
            figure.Scale = Vec3.One * 70;
        }
        // Stays hidden until AfterIn shows it together with the dial.
        SetCharacterVisible(false);
        return true;
    }

    bool Trigger(string name)
    {
        if (IsInitialized()) _main_animator.Trigger(name);
        return IsInitialized();
    }

    void MoveGrid()
    {
        if (!_enabled_polling || ball is not { } balls || !balls.GetAimingPositionForActive(out var position)) return;
        _material_grid.Set(kWorldX, (float)position.x);
        _material_grid.Set(kWorldZ, (float)position.z);
    }

    void OnUpdateDirection(double radians)
    {
        if (_handle_state == HandleStates.SelectedAngle) return;
        // The cast drops the fraction, so 90.9 degrees is compared as 90.
        if (_handle_state != HandleStates.Unknown && ReachesTargetAngle((int)Scalar.Degrees(radians)))
        {
            SelectedAngleEvent?.Invoke();
            // Must be set before the dial is turned below: that turn reports back into this method
            // at once, and the check at the top then ends the inner call.
            _handle_state = HandleStates.SelectedAngle;
            DisableInteractable();
            // The game gets the exact target rather than the angle where the finger happened to
            // be.
            radians = Scalar.Radians(_target_angle);
            _image_handle.SetHandleRadiansWithGame(radians);
        }
        if (radians == _handle_angle) return;
        _handle_angle = radians;
        UpdateDirectionEvent?.Invoke(ScreenAngles.Direction(radians), 1);
    }

    bool ReachesTargetAngle(int degrees)
    {
        // The first report only gives the starting side. Both differences are then equal, so it
        // counts as reached only if the dial already stands on the target.
        if (_handle_state == HandleStates.InitializeSelectAngle)
        {
            _prev_select_angle = degrees;
            _handle_state = HandleStates.RequestSelectAngle;
        }
        // Signed distances to the target; a product of zero or less means that the turn met or
        // crossed it. With target 90, going from 80 to 95 gives -10 and 5, which counts. Going
        // from 60 to 95 gives -30 and 5, which does not, as 30 is more than kSelectRange.
        int before = _prev_select_angle - _target_angle, now = degrees - _target_angle;
        if (before * now <= 0) return Math.Abs(before) <= kSelectRange && Math.Abs(now) <= kSelectRange;
        _prev_select_angle = degrees;
        return false;
    }
}
