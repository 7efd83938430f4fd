/*
 * Holds the editable course and drives it from start-up to shutdown. Initialisation phases take
 * the settings, build the grid and the slots for its pieces, then fill them with a default course
 * or a saved binary if one was asked for. From then on Update carries pending edits through
 * collision, meshes and pieces, and ends by raising UpdateLevelEvent. lands_ doubles as the sign
 * that the grid exists: it is set in SetupLevelPhase, cleared in Shutdown, and tested through
 * IsSetuped. The suggested ball directions are kept apart from the grid, as whole degrees in
 * document_shoot_simulate_.
 */
using com.tessarunvald.renderer.level;
using dna.tessarunvald.level;
using kx.core.math;
using rna.tessarunvald.level;
using Zarvo.Engine;

namespace com.tessarunvald.level;

/// <summary>
/// The editable model of one course. Edits change the grid and its pieces at once; collision, drawing and the simulation
/// follow with the next <see cref="Update"/>. Play never runs it: a game is built from what was saved of it.
/// </summary>
public sealed partial class System : COM
{
    /// <summary>Whether each element turns on its own place, or all about one common point.</summary>
    public enum Rotations { Simple, Collect }

    /// <summary>The children that draw the course.</summary>
    public enum Childs { LandMeshCreator, LandMeshRender, CollisionRender, BumperRender, Max }

    public event Action? UpdateLevelEvent;

    /// <summary>Parent of everything that the level draws. Only the editor shows it.</summary>
    Node? level_root_;
    SystemParameter parameter_;
    bool request_create_default_levels_;
    DocumentShootSimulate document_shoot_simulate_;
    byte[]? exampel_replay_binary_;

    public System()
    {
        // The three sets need a reference to this level, which a field initialiser cannot pass.
        // They get their capacities only in SetupLevelPhase.
        bumpers_ = new(this);
        conveyors_ = new(this);
        ways_ = new(this);
    }

    public bool SetupDefault()
    {
        if (!SystemParameter.SetupDefault(out var parameter))
            return false;
        return Setup(parameter);
    }

    /// <summary>
    /// Only stores the settings. The grid and the slots take their sizes from them in
    /// SetupLevelPhase, so they have to be in place before that phase. Settings that fail Valid
    /// leave the former ones untouched.
    /// </summary>
    public bool Setup(SystemParameter parameter)
    {
        if (!parameter.Valid())
            return false;
        parameter_ = parameter;
        return true;
    }

    /// <summary>Whether the grid exists, so that everything can be built on it. The component counts as initialised a little later.</summary>
    public bool IsSetuped() => lands_ != null;

    /// <summary>Builds the default course, now or as soon as there is a grid.</summary>
    public bool RequestCreateDefaultLevels()
    {
        if (IsInitialized())
            return CreateDefaultLevels();
        // True here means only that the wish was noted. CreateDefaultLevelPhase does the building,
        // and its result becomes that of the phase.
        request_create_default_levels_ = true;
        return true;
    }

    public bool Update()
    {
        if (!IsSetuped())
            return false;
        SettleObstacles();
        UpdateCollisionTiles();
        UpdateTileMesh();
        UpdateLandMesh();
        UpdateObstacles();
        UpdateTargets();
        bumpers_.Update();
        conveyors_.Update();
        ways_.Update();
        UpdateLandAABB();
        // Comes last, so that listeners run after every step of this update.
        UpdateLevelEvent?.Invoke();
        return true;
    }

    /// <summary>
    /// False before AddChildPhase has made the node and again after Shutdown.
    /// </summary>
    public bool GetRootLevel(out Node? level_root)
    {
        level_root = level_root_;
        return level_root != null;
    }

    public bool SetVisible(bool visible)
    {
        if (!IsInitialized() || level_root_ == null)
            return false;
        level_root_.Active = visible;
        return true;
    }

    public bool SetSelect(bool select) => SetFilterOfAll(Filters.Selected, select);
    public bool SetAnother(bool another) => SetFilterOfAll(Filters.Another, another);

    public bool SetFirstDefaultBallTransform(Vector3 direction)
    {
        // Rounding loses up to half a degree: 44.6 is stored as 45, and the getter returns the
        // direction of 45.
        document_shoot_simulate_.first_default_ball_angle = (short)Scalar.Round(ToDegrees(direction));
        return true;
    }

    public bool GetFirstDefaultBallTransform(out Vector3 direction)
    {
        simulation.Math.RadiansToDirection(Scalar.Radians(document_shoot_simulate_.first_default_ball_angle), out direction);
        return true;
    }

    /// <summary>Sets the suggested first shot. The angle is cut to whole degrees, while that of the default direction is rounded.</summary>
    public bool SetFirstShootBallTransform(Vector3 direction, uint ability_id, sbyte vertical_spin, sbyte horizontal_spin)
    {
        // The cast drops the fraction towards zero, so 44.6 becomes 44 and -44.6 becomes -44.
        document_shoot_simulate_.first_shoot_ball_angle = (short)ToDegrees(direction);
        document_shoot_simulate_.first_shoot_ball_ability_id = ability_id;
        document_shoot_simulate_.first_shoot_ball_vertical_spin = vertical_spin;
        document_shoot_simulate_.first_shoot_ball_horizontal_spin = horizontal_spin;
        return true;
    }

    public bool GetFirstShootBallTransform(out short angle, out uint ability_id, out sbyte vertical_spin, out sbyte horizontal_spin)
    {
        angle = document_shoot_simulate_.first_shoot_ball_angle;
        ability_id = document_shoot_simulate_.first_shoot_ball_ability_id;
        // The setter takes sbyte values, so what it stored passes this narrowing unchanged.
        vertical_spin = (sbyte)document_shoot_simulate_.first_shoot_ball_vertical_spin;
        horizontal_spin = (sbyte)document_shoot_simulate_.first_shoot_ball_horizontal_spin;
        return true;
    }

    public bool GetFirstShootBallTransform(out Vector3 direction, out uint ability_id, out sbyte vertical_spin, out sbyte horizontal_spin)
    {
        GetFirstShootBallTransform(out short angle, out ability_id, out vertical_spin, out horizontal_spin);
        simulation.Math.RadiansToDirection(Scalar.Radians(angle), out direction);
        return true;
    }

    /// <summary>
    /// The order matters: the grid is sized from the parameters, and both ways of making a course
    /// need the grid. The first phase that cannot be added ends the chain.
    /// </summary>
    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupParameterPhase)
        && AddPhase(PhaseCategories.Initialize, SetupLevelPhase)
        && AddPhase(PhaseCategories.Initialize, CreateDefaultLevelPhase)
        && AddPhase(PhaseCategories.Initialize, CreateLevelWithBinaryPhase);

    /// <summary>
    /// Max stands behind the four slots, numbered from 0, and so equals their number, 4. A new
    /// child has to be listed before it.
    /// </summary>
    protected override int GetCapacityChild() => (int)Childs.Max;

    protected override bool AddChildPhase()
    {
        if (!CreateGameObject("level", gpu.Layers.game, out level_root_))
            return false;
        // Without gameplay parameters the root stays hidden, as it does outside edit mode.
        level_root_.Active = gameplay_parameter?.IsEditMode() ?? false;
        if (root.Exists())
            level_root_.SetParent(root, keepWorld: false);
        SetRootChild(level_root_);
        collision_renderer_ = AddChild<renderer.level.Collision>((int)Childs.CollisionRender);
        land_mesh_creator_ = AddChild<LandMeshCreator>((int)Childs.LandMeshCreator);
        land_mesh_render_ = AddChild<LandMeshRender>((int)Childs.LandMeshRender);
        return land_mesh_render_ != null;
    }

    protected override void Shutdown()
    {
        UpdateLevelEvent = null;
        ShutdownCollision();
        ShutdownObstacle();
        ShutdownTarget();
        bumpers_.Shutdown();
        conveyors_.Shutdown();
        ways_.Shutdown();
        // From here on IsSetuped is false, so a late Update returns before it touches the grid.
        lands_ = null;
        update_tile_meshes_.Clear();
        collision_renderer_ = null;
        land_mesh_creator_ = null;
        land_mesh_render_ = null;
        load_level_binary_ = null;
        request_create_default_levels_ = false;
        level_root_?.Destroy();
        level_root_ = null;
    }

    bool SetupParameterPhase(double time_step, out bool completed)
    {
        completed = true;
        // A given game supplies its own course settings; the defaults serve only when there is
        // none. Invalid settings make the phase fail.
        return gameplay_parameter is { } game ? Setup(game.level) : SetupDefault();
    }

    bool SetupLevelPhase(double time_step, out bool completed)
    {
        completed = true;
        // Has to run first, since the lines below read the length of tiles_.
        SetupCollision();
        // Lands have one slot for each column, whatever its height: 48 x 48 = 2304 with the
        // default size. Obstacles and targets have one for each tile.
        lands_ = new(parameter_.tile_size.x * parameter_.tile_size.z);
        obstacles_ = new(tiles_!.Length);
        targets_ = new(tiles_.Length);
        bumpers_.Setup(parameter_.capacity_bumper);
        conveyors_.Setup(parameter_.capacity_conveyor);
        ways_.Setup(parameter_.capacity_way);
        return true;
    }

    bool CreateDefaultLevelPhase(double time_step, out bool completed)
    {
        completed = true;
        return !request_create_default_levels_ || CreateDefaultLevels();
    }

    bool CreateLevelWithBinaryPhase(double time_step, out bool completed)
    {
        completed = true;
        // Nothing to load, be it null or empty, counts as success.
        if (load_level_binary_ is not { Length: > 0 } binary)
            return true;
        // Let go before the build, so a failed load is not tried again with the same bytes; the
        // local keeps them for the call below.
        load_level_binary_ = null;
        return DoCreateLoadBinary(binary);
    }

    /// <summary>
    /// Stops at the first kind that reports failure; the kinds before it keep the changed filter.
    /// </summary>
    bool SetFilterOfAll(Filters filter, bool enabled) =>
        SetFilterLands(filter, enabled) && SetFilterObstacles(filter, enabled) && SetFilterTargets(filter, enabled)
        && bumpers_.SetFilters(filter, enabled) && conveyors_.SetFilters(filter, enabled) && ways_.SetFilters(filter, enabled);

    static double ToDegrees(Vector3 direction) => Scalar.Degrees(simulation.Math.DirectionToRadians(direction));
}
