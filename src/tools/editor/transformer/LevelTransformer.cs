using com.tessarunvald.level;
using Vec2 = Zarvo.Engine.Vec2;
using static com.tessarunvald.ui.DialLevelTransformer;

namespace com.tessarunvald.ui;

/// <summary>
/// The tool that places the pieces in the workspace before they join the course: a drag moves them, a pinch extends their lands, and its
/// dial offers the tools that fit them.
/// </summary>
public sealed partial class LevelTransformer : EditorCOM, Interface
{
    // Not quite a quarter and an eighth of a turn; tiles and angles are rounded afterwards.
    const double kQuarterTurn = 1.57f, kEighthTurn = 0.785f;

    public enum Childs
    {
        Check, DialLevelTransformer, LandExtrude, LevelRotation, LevelScale, LandStep, GimmickHeight, LevelBumper, PivotBumper, LevelConveyor,
        PivotConveyor, LevelWay, PivotWay, LevelTranslatePointer, LevelTranslatePointerForBumper, LevelTranslatePointerForConveyor,
        LevelTranslatePointerForWay, LevelExtendPointer, Max,
    }

    /// <summary>The tools by the name of their icon.</summary>
    readonly Dictionary<string, ToolPanel> tools_ = [];
    Check ui_check_ = null!;
    LevelTranslatePointer translate_pointer_ = null!;
    LevelExtendPointer extend_pointer_ = null!;
    /// <summary>The level on whose ground the pieces stand: the course, or the workspace when that has lands.</summary>
    level.System? active_collision_level_;
    bool enabled_, only_gimmick_;

    public event Action? OkEvent;
    /// <summary>Raised with true when the pieces were lifted out of the course, which must be undone.</summary>
    public event Action<bool>? CanceledEvent;

    public DialLevelTransformer dial { get; private set; } = null!;
    /// <summary>Whether the pieces in the workspace were lifted out of the course.</summary>
    public bool was_lifted { get; private set; }

    public bool In() => enabled_ = IsInitialized() && ShowControls(true);
    public bool In(Vec2 position) => In();

    public bool Out()
    {
        if (!IsInitialized()) return false;
        enabled_ = false;
        chain_icon_ = null;
        return ShowControls(false);
    }

    /// <summary>The course has no room for the pieces where they are.</summary>
    public void NotifyRefused() => ui_check_.ShowRefusal(true);

    public void SetEnablePointer(bool enabled)
    {
        extend_pointer_.SetEnable(enabled);
        translate_pointer_.SetEnable(enabled);
    }

    protected override int GetCapacityChild() => (int)Childs.Max;

    protected override bool AddChildPhase()
    {
        ui_check_ = Add<Check>(Childs.Check);
        dial = Add<DialLevelTransformer>(Childs.DialLevelTransformer);
        translate_pointer_ = Add<LevelTranslatePointer>(Childs.LevelTranslatePointer);
        extend_pointer_ = Add<LevelExtendPointer>(Childs.LevelExtendPointer);
        AddStepTool<LandExtrude>(Childs.LandExtrude, kExtrude, SafeDoExtrudeLand);
        AddStepTool<LevelScale>(Childs.LevelScale, kScale, DoStageScaleLevel);
        AddStepTool<LandStep>(Childs.LandStep, kLandStep, SafeDoStepLand);
        AddStepTool<GimmickHeight>(Childs.GimmickHeight, kGimmickHeight, rows => SafeDoHeightGimmick(TilePoint.up * rows));
        var rotation = AddTool<LevelRotation>(Childs.LevelRotation, kRotate);
        rotation.ClockwiseEvent += mode => SafeDoRotationLevel(mode, GetRotationAngle(mode));
        rotation.LevorotationEvent += mode => SafeDoRotationLevel(mode, -GetRotationAngle(mode));
        AddChainTools();
        return true;
    }

    protected override bool SetupPhase() => AddSetup(Connect) && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => TakeSteps());

    T Add<T>(Childs key) where T : COM, new() => AddChild<T>((int)key) ?? throw new InvalidOperationException($"{key} cannot be created.");

    T AddTool<T>(Childs key, string icon) where T : ToolPanel, new()
    {
        var tool = Add<T>(key);
        tool.CloseEvent += () => ShowControls(true);
        tools_[icon] = tool;
        return tool;
    }

    void AddStepTool<T>(Childs key, string icon, Func<int, bool> step) where T : StepPanel, new()
    {
        var tool = AddTool<T>(key, icon);
        tool.PlusEvent += () => step(1);
        tool.MinusEvent += () => step(-1);
    }

    bool Connect()
    {
        ui_check_.OkEvent += () => OkEvent?.Invoke();
        ui_check_.CancelEvent += () => CanceledEvent?.Invoke(was_lifted);
        dial.InEvent += () => SetEnablePointer(false);
        dial.ClosedEvent += () => SetEnablePointer(enabled_);
        dial.SelectedDialIconEvent += OpenTool;
        return true;
    }

    bool ShowControls(bool visible)
    {
        dial.SetEnable(visible);
        SetEnablePointer(visible);
        return visible ? ui_check_.In() : ui_check_.Out();
    }

    void OpenTool(string icon)
    {
        if (!enabled_) return;
        ShowControls(false);
        tools_[icon].In();
        // A drag moves either the ends of a chain or everything.
        if (icon == chain_icon_) ShowEnds(true);
        else SetEnablePointer(true);
    }

    /// <summary>A step that is refused is dropped.</summary>
    void TakeSteps()
    {
        if (!enabled_) return;
        if (translate_pointer_.Begin() && DoTranslationLevel(translate_pointer_.translation_point)) translate_pointer_.Follow();
        translate_pointer_.End();
        for (var i = 0; extend_pointer_.Begin() && i < Math.Abs(extend_pointer_.extend); i++)
            ExtendLands(extend_pointer_.extend, extend_pointer_.extend_direction);
        extend_pointer_.End();
        TakeChainStep();
    }

    /// <summary>Obstacles that shape the ground, such as ramps, know only quarter turns.</summary>
    public double GetRotationAngle(LevelRotation.Modes mode) =>
        mode == LevelRotation.Modes.Simple && only_gimmick_
        && !workspace.GetPieces().obstacles.Any(obstacle => workspace.GetObstacleShape(obstacle, out var footprint) && footprint.has_shape)
            ? kEighthTurn : kQuarterTurn;

    // The operations of the tools. Each is false, and leaves the workspace as it was, when it is refused.

    public bool DoTranslationLevel(TilePoint translation) =>
        workspace.CheckTranslationAllLands(translation) && CanMoveGimmicks(translation) && Change(() => workspace.Translation(translation));

    public bool SafeDoRotationLevel(LevelRotation.Modes mode, double rotation) => Change(() =>
        workspace.Rotation(mode == LevelRotation.Modes.Simple ? level.System.Rotations.Simple : level.System.Rotations.Collect, rotation));

    public bool DoStageScaleLevel(int scale) => Change(() => workspace.SetStageScaleAllObstacles(scale));

    public bool SafeDoExtrudeLand(int extrude) => workspace.GetExistLands(out _, out var lands) && workspace.CheckExtrudeLands(lands, extrude)
        && Change(() => workspace.ExtrudeLands(lands, extrude));

    public bool SafeDoStepLand(int step) => workspace.GetExistLands(out _, out var lands) && workspace.CheckStepLands(lands, step)
        && Change(() => workspace.StepLands(lands, step));

    public bool SafeDoHeightGimmick(TilePoint height_translation) => CanMoveGimmicks(height_translation)
        && Change(() => workspace.TranslationAllObstacles(height_translation) && workspace.TranslationAllTargets(height_translation));

    bool CanMoveGimmicks(TilePoint translation) =>
        workspace.CheckTranslationAllObstacles(translation) && workspace.CheckTranslationAllTargets(translation);

    /// <summary>
    /// Changes and updates the workspace while its pieces stand on the ground that was chosen for them. The level system loses pieces
    /// when a change fails half-way, so they are put back then.
    /// </summary>
    bool Change(Func<bool> change)
    {
        var before = workspace.GetPieces();
        workspace.SetActiveCollisionLevel(active_collision_level_);
        try
        {
            ui_check_.ShowRefusal(false);
            if (change() && workspace.GetPieces().chains.All(IsOnGrid)) return workspace.Update();
            workspace.Restore(before);
            return false;
        }
        finally
        {
            workspace.SetActiveCollisionLevel(workspace);
        }
    }

    bool IsOnGrid(Chain chain) =>
        chain.points!.All(point => workspace.WorldPointToTilePoint(point, out var tile) && workspace.TilePointToLandIndex(tile, out _));
}
