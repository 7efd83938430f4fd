using com.tessarunvald.simulation;
using kx.core.math;
using Zarvo.Engine;
using ItemType = com.item.Item.ItemType;
using Model = kx.lowlevelrender.Model;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.game;

using Material = Zarvo.Engine.Material;

/// <summary>
/// The cup of the course. It appears when the flow of the game says so, and plays the cup items that were used before. The ball
/// drops into a body that stands where the cup is drawn; see <see cref="TestCirclePass"/>.
/// </summary>
public partial class RenderCup : AssetRender<RenderCup.Resources>
{
    /// <summary>How fast the cup turns about its own axis, in degrees a second.</summary>
    const float kSpin = 90;

    Model? model_, model_vacuum_, active_model_;
    // The sequences are null where nothing is drawn: a simulation alone needs the cup's body, but has no manager of sequences.
    Sequence? asm_appear_, asm_vacuumcup_, asm_leave_;
    asm.Player? asm_player_vacuumcup_, asm_player_leave_;
    /// <summary>Whether the cup follows the scale of its leave sequence.</summary>
    bool played_cup_scale_;
    PhysicsWorld? simulation_physics_world_;
    Queue<ItemType>? request_item_queue_;
    /// <summary>Whether a tutorial holds back the end of the appearance.</summary>
    bool lock_completed_;
    rna.tessarunvald.game.Cup rna_cup_;

    public enum Resources { Material, Model, ModelVacuumCup, ASMAppear, ASMVacuumCup, ASMLeaveCup, Max }

    // Raised when a big cup or a vacuum cup is to be performed.
    public event Action? RequestPlayBigCupEvent, RequestPlayVacuumCupEvent;
    /// <summary>Raised when the cup and its items have appeared.</summary>
    public event Action? CompletedAppearCupEvent;
    /// <summary>Raised instead while a tutorial holds the game.</summary>
    public event Action? WaitedAppearCupEvent;

    public bool appeared => rna_cup_.appeared;
    public bool valid_vacuumcup => rna_cup_.valid_vacuumcup;
    public Model? active_model => active_model_;

    /// <summary>Puts the cup at its place, shows it and lets balls fall in.</summary>
    public bool AppearCup(Vector3 position, Vector3 normal)
    {
        if (!SetTransform(position, normal) || !Show()) return false;
        rna_cup_.appeared = true;
        CheckRequestItem(out var requested);
        if (!requested) CompleteAppearance();
        return true;
    }

    /// <summary>The cup opens towards the normal.</summary>
    public bool SetTransform(Vector3 position, Vector3 normal)
    {
        if (!IsInitialized()) return false;
        return Place(position, (position.ToEngine() + normal.ToEngine() - ToDrawnPlace(position)).Normalized);
    }

    public bool SetRadius(double radius)
    {
        if (!IsInitialized()) return false;
        rna_cup_.radius = radius;
        return PlaceAgain() && UpdatePassAABB();
    }

    public bool SetCupScale(Vec3 scale)
    {
        if (!IsInitialized()) return false;
        model_!.model!.Scale = model_vacuum_!.model!.Scale = scale;
        asm_vacuumcup_?.root.Scale = scale;
        return true;
    }

    /// <summary>Scales the cup like the node "cup/trans" of a sequence, whose y is the cup's axis.</summary>
    public bool FollowScale(Sequence sequence) =>
        sequence.root.Find("cup/trans") is { Scale: var scale } && SetCupScale(new Vec3(scale.X, scale.Z, scale.Y) * Diameter);

    public bool GetCupPosition(out Vector3 position)
    {
        position = IsInitialized() ? world_matrix_.col3.Xyz : Vector3.zero;
        return IsInitialized();
    }

    public bool GetCupDiameter(out double diameter)
    {
        diameter = IsInitialized() ? 2 * rna_cup_.radius : 0;
        return IsInitialized();
    }

    public bool GetCupModel([NotNullWhen(true)] out Model? model) => (model = IsInitialized() ? model_ : null) != null;
    public bool GetVacuumCupModel([NotNullWhen(true)] out Model? model) => (model = IsInitialized() ? model_vacuum_ : null) != null;

    // An item was used. It has to wait until the cup appears.
    public void NotifyRequestBigCup() => Request(ItemType.Bigcup);
    public void NotifyRequestVacuumCup() => Request(ItemType.VacuumCup);

    // The performance of an item has ended: the next one follows.
    public void NotifyCompeltedBigCup() => PlayNextItem();
    public void NotifyCompeltedVacuumCup() => PlayNextItem();

    /// <summary>Puts the vacuum cup in the place of the normal one. It pulls from now on.</summary>
    public bool ReplaceVacuumCup()
    {
        if (!IsInitialized()) return false;
        active_model_ = model_vacuum_;
        if (!PlaceAgain()) return false;
        asm_player_vacuumcup_?.Play(kPlay);
        rna_cup_.valid_vacuumcup = true;
        return true;
    }

    public void NotifyStartAiming()
    {
        if (!IsInitialized()) return;
        ResetLimitTimes();
        if (valid_vacuumcup) asm_player_vacuumcup_?.Play(kPlay);
    }

    /// <summary>Closes the cup when the ball is in.</summary>
    public void NotifyRequestGoalInCupScale()
    {
        asm_player_vacuumcup_?.Stop();
        played_cup_scale_ = asm_player_leave_?.Play(kPlay) ?? false;
    }

    public void NotifyRequestStartSimulateForAppearCup() => lock_completed_ = true;
    public void NotifyRequestResumeSimulate() => CompletedAppearCupEvent?.Invoke();

    public bool CreateCupBinary([NotNullWhen(true)] out byte[]? binary)
    {
        binary = null;
        if (!IsInitialized()) return false;
        rna_cup_.position = world_matrix_.col3.Xyz;
        rna_cup_.normal = world_matrix_.col2.Xyz;
        return rna_cup_.ToBinary(rna.tessarunvald.game.Cup.kVersion, out binary);
    }

    public override bool InitialState()
    {
        rna_cup_.radius = gameplay_parameter.cup.radius;
        asm_player_vacuumcup_?.Stop();
        asm_player_leave_?.Stop();
        rna_cup_.appeared = rna_cup_.valid_vacuumcup = played_cup_scale_ = false;
        model_?.SetVisible(false);
        model_vacuum_?.SetVisible(false);
        active_model_ = model_;
        simulation_physics_world_?.SetRigidStateOmit(rigidbody_id_, true);
        request_item_queue_?.Clear();
        return true;
    }

    public override bool InitialLatestTurnState() =>
        rna.tessarunvald.game.Cup.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.cup, ref rna_cup_);

    public override bool ResetLatestTurnState() =>
        !rna_cup_.appeared || IsInitialized() && Place(rna_cup_.position, rna_cup_.normal.ToEngine()) && Show();

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) &&
        AddLoadPhases() &&
        AddPhase(PhaseCategories.Initialize, CreateModelPhase) &&
        AddPhase(PhaseCategories.Initialize, CreateModelVacuumPhase) &&
        AddPhase(PhaseCategories.Initialize, CreatePhysicalPhase) &&
        AddPhase(PhaseCategories.Initialize, CreateASMPhase) &&
        AddPhase(PhaseCategories.Initialize, CreateRequestItemQueuePhase) &&
        AddPhase(PhaseCategories.Initialize, CreateTimeLimitPhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, CupProcessPhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, CupScalePhase);

    protected override bool RequestResources() =>
        Load<Material>(Resources.Material, "Material/gimmick/gimmick")
        && (asmmanager_ == null || LoadASM(Resources.ASMAppear, "asm/ingame/asm_cup_appearance")
            && LoadASM(Resources.ASMVacuumCup, "asm/ingame/asm_vacuumcup") && LoadASM(Resources.ASMLeaveCup, "asm/ingame/asm_cup_leave"))
        && Load<Node>(Resources.Model, "model/gimmick/cup/cup") && Load<Node>(Resources.ModelVacuumCup, "model/gimmick/cup/vacuumcup");

    protected override void Shutdown()
    {
        RequestPlayBigCupEvent = RequestPlayVacuumCupEvent = CompletedAppearCupEvent = WaitedAppearCupEvent = null;
        request_item_queue_ = null;
        simulation_physics_world_ = null;
        pass_aabb_ = null;
        pass_node_ = null;
        model_vacuum_?.DisposeModel();
        model_?.DisposeModel();
        model_ = null;
        model_vacuum_ = null;
        active_model_ = null;
        asm_appear_ = null;
        asm_vacuumcup_ = null;
        asm_leave_ = null;
        asm_player_vacuumcup_ = null;
        asm_player_leave_ = null;
        base.Shutdown();
    }

    protected override COMs GetCOMKey() => COMs.SimulationPhysicsWorld;

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        asmmanager_ = kernel.Global.asmmanager;
        completed = coms.TryGet(COMs.SimulationPhysicsWorld, out simulation_physics_world_) && simulation_physics_world_.IsInitialized();
        return true;
    }

    bool CreateModelPhase(double time_step, out bool completed)
    {
        completed = CreateModel(Resources.Model, out model_);
        active_model_ = model_;
        return completed;
    }

    bool CreateModelVacuumPhase(double time_step, out bool completed) =>
        completed = CreateModel(Resources.ModelVacuumCup, out model_vacuum_) && level.Model.HideDevelopmentNodes(model_vacuum_!.model);

    bool CreateASMPhase(double time_step, out bool completed)
    {
        asm_appear_ = CreateASM(Resources.ASMAppear);
        asm_vacuumcup_ = CreateASM(Resources.ASMVacuumCup);
        asm_player_vacuumcup_ = CreatePlayer(asm_vacuumcup_);
        asm_leave_ = CreateASM(Resources.ASMLeaveCup);
        asm_player_leave_ = CreatePlayer(asm_leave_);
        return completed = asmmanager_ == null || asm_appear_ != null && asm_player_vacuumcup_ != null && asm_player_leave_ != null;
    }

    bool CreateRequestItemQueuePhase(double time_step, out bool completed)
    {
        request_item_queue_ = new();
        return completed = true;
    }

    bool CupProcessPhase(double time_step, out bool completed)
    {
        completed = true;
        Turn(model_!.model!);
        Turn(model_vacuum_!.model!);
        return true;

        void Turn(Node cup) => cup.Rotation *= Quaternion.About(Vec3.Forward, (float)time_step * kSpin);
    }

    bool CupScalePhase(double time_step, out bool completed) => completed = !played_cup_scale_ || FollowScale(asm_leave_!);

    bool CreateModel(Resources key, out Model? model)
    {
        model = CreateModel(key, root);
        if (model == null || GetAsset<Material>(Resources.Material) is not { } material) return false;
        model.SetVisible(false);
        model.SetMaterial(material);
        return true;
    }

    /// <summary>Lifts a place a hair above the ground, so that ground and cup do not flicker.</summary>
    static Vec3 ToDrawnPlace(Vector3 position) => position.ToEngine() + new Vec3(0, (float)HeightOffset.kCup, 0);

    // The stored axis is taken as it is: turning towards the normal once more would tilt it further each time.
    bool PlaceAgain() => Place(world_matrix_.col3.Xyz, world_matrix_.col2.Xyz.ToEngine());

    /// <param name="forward">A vector of length 1.</param>
    bool Place(Vector3 position, Vec3 forward)
    {
        var right = Vec3.Cross(Vec3.Up, forward);
        right = right.Length < 1e-5f ? Vec3.Right : right.Normalized;
        var up = Vec3.Cross(forward, right);
        var cup = model_!.model!;
        var vacuum = model_vacuum_!.model!;
        // Both: the vacuum cup shows in the middle of its performance, before it is placed as the active model.
        cup.Position = vacuum.Position = ToDrawnPlace(position);
        cup.Scale = vacuum.Scale = new(Diameter, Diameter, 1);
        cup.Rotation = vacuum.Rotation = Quaternion.FromAxes(right, up, forward);
        if (asm_appear_ != null)
        {
            Place(asm_appear_, cup.Position, Quaternion.Identity);
            Place(asm_vacuumcup_!, cup.Position, cup.Rotation);
            asm_vacuumcup_!.root.Scale = cup.Scale;
        }
        return SetBody((Vector3)right, (Vector3)up, (Vector3)forward, position);
    }

    float Diameter => 2 * (float)rna_cup_.radius;

    bool Show()
    {
        if (!UpdatePassAABB()) return false;
        active_model_!.SetVisible(true);
        return simulation_physics_world_!.SetRigidStateOmit(rigidbody_id_, false);
    }

    void Request(ItemType item)
    {
        if (!IsInitialized()) return;
        if (appeared) Play(item);
        else request_item_queue_!.Enqueue(item);
    }

    void PlayNextItem()
    {
        if (!IsInitialized()) return;
        CheckRequestItem(out var requested);
        if (!requested) CompleteAppearance();
    }

    bool CheckRequestItem(out bool requested)
    {
        requested = request_item_queue_ != null && request_item_queue_.TryDequeue(out var item) && Play(item);
        return request_item_queue_ != null;
    }

    // The performance starts within the event and sits on the model that is active then.
    bool Play(ItemType item)
    {
        if (item == ItemType.VacuumCup)
        {
            RequestPlayVacuumCupEvent?.Invoke();
            active_model_ = model_vacuum_;
            return true;
        }
        if (item != ItemType.Bigcup) return false;
        RequestPlayBigCupEvent?.Invoke();
        rna_cup_.valid_bigcup = true;
        return true;
    }

    void CompleteAppearance() => (lock_completed_ ? WaitedAppearCupEvent : CompletedAppearCupEvent)?.Invoke();
}
