using com.item;
using com.tessarunvald.simulation;
using kx.core.math;
using kx.resource;
using resource;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace com.tessarunvald.renderer.game;

using Material = Zarvo.Engine.Material;

/// <summary>
/// The cup of the course. It appears when the flow of the game says so, and plays the cup items that were used before. The ball
/// drops into a body that stands where the cup is drawn; see <see cref="TestCirclePass"/>.
/// </summary>
public partial class RenderCup : COM
{
    /// <summary>Degrees in a second, about its own axis.</summary>
    const float kSpin = 90;

    Set<Resources>? resources_;
    Model? model_, model_vacuum_, active_model_;
    PhysicsWorld? simulation_physics_world_;
    Queue<Item.ItemType>? request_item_queue_;
    /// <summary>A tutorial holds back the end of the appearance.</summary>
    bool lock_completed_;
    rna.tessarunvald.game.Cup rna_cup_;

    public enum Resources { Material, Model, ModelVacuumCup, ASMAppear, ASMVacuumCup, ASMLeaveCup, Max }

    // A big cup or a vacuum cup is to be performed.
    public event Action? RequestPlayBigCupEvent, RequestPlayVacuumCupEvent;
    /// <summary>The cup and its items have appeared.</summary>
    public event Action? CompletedAppearCupEvent;
    /// <summary>The same while a tutorial holds the game.</summary>
    public event Action? WaitedAppearCupEvent;

    public bool appeared => rna_cup_.appeared;
    public bool valid_vacuumcup => rna_cup_.valid_vacuumcup;
    public Model? active_model => active_model_;

    /// <summary>Places it, shows it and lets balls fall in.</summary>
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
        return Place(position, (ToEngine(position) + ToEngine(normal) - ToDrawnPlace(position)).Normalized);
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
        return true;
    }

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

    // An item was used. It waits for the cup.
    public void NotifyRequestBigCup() => Request(Item.ItemType.Bigcup);
    public void NotifyRequestVacuumCup() => Request(Item.ItemType.VacuumCup);

    // The performance of an item has ended: the next one follows.
    public void NotifyCompeltedBigCup() => PlayNextItem();
    public void NotifyCompeltedVacuumCup() => PlayNextItem();

    /// <summary>The vacuum cup takes the place of the normal one, and pulls from now on.</summary>
    public bool ReplaceVacuumCup()
    {
        if (!IsInitialized()) return false;
        active_model_ = model_vacuum_;
        if (!PlaceAgain()) return false;
        return rna_cup_.valid_vacuumcup = true;
    }

    public void NotifyStartAiming()
    {
        if (IsInitialized()) ResetLimitTimes();
    }

    public void NotifyRequestStartSimulateForAppearCup() => lock_completed_ = true;
    public void NotifyRequestResumeSimulate() => CompletedAppearCupEvent?.Invoke();

    public bool CreateCupBinary([NotNullWhen(true)] out byte[]? binary)
    {
        binary = null;
        if (!IsInitialized()) return false;
        (rna_cup_.position, rna_cup_.normal) = (world_matrix_.col3.Xyz, world_matrix_.col2.Xyz);
        return rna_cup_.ToBinary(rna.tessarunvald.game.Cup.kVersion, out binary);
    }

    public override bool InitialState()
    {
        rna_cup_.radius = gameplay_parameter.cup.radius;
        rna_cup_.appeared = rna_cup_.valid_vacuumcup = false;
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
        !rna_cup_.appeared || IsInitialized() && Place(rna_cup_.position, ToEngine(rna_cup_.normal)) && Show();

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) &&
        AddPhase(PhaseCategories.Initialize, RequestLoadResourcePhase) &&
        AddPhase(PhaseCategories.Initialize, WaitLoadResourcePhase) &&
        AddPhase(PhaseCategories.Initialize, CreateModelPhase) &&
        AddPhase(PhaseCategories.Initialize, CreateModelVacuumPhase) &&
        AddPhase(PhaseCategories.Initialize, CreatePhysicalPhase) &&
        AddPhase(PhaseCategories.Initialize, CreateRequestItemQueuePhase) &&
        AddPhase(PhaseCategories.Initialize, CreateTimeLimitPhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, CupProcessPhase);

    protected override void Shutdown()
    {
        RequestPlayBigCupEvent = RequestPlayVacuumCupEvent = CompletedAppearCupEvent = WaitedAppearCupEvent = null;
        (request_item_queue_, simulation_physics_world_, pass_aabb_, pass_node_) = (null, null, null, null);
        model_vacuum_?.DisposeModel();
        model_?.DisposeModel();
        (model_, model_vacuum_, active_model_) = (null, null, null);
        resources_?.Term();
        resources_ = null;
    }

    protected override COMs GetCOMKey() => COMs.SimulationPhysicsWorld;

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationPhysicsWorld, out simulation_physics_world_) && simulation_physics_world_.IsInitialized();
        return true;
    }

    bool RequestLoadResourcePhase(double time_step, out bool completed)
    {
        completed = true;
        resources_ = new();
        if (!resources_.Init((int)Resources.Max)) return false;
        resources_.Add<Material>(Resources.Material, "Material/gimmick/gimmick", ResourceErrorAction.Title);
        resources_.Add<Node>(Resources.Model, "model/gimmick/cup/cup", ResourceErrorAction.Title);
        resources_.Add<Node>(Resources.ModelVacuumCup, "model/gimmick/cup/vacuumcup", ResourceErrorAction.Title);
        return true;
    }

    bool WaitLoadResourcePhase(double time_step, out bool completed)
    {
        resources_!.Process();
        completed = !resources_.IsLoading();
        return true;
    }

    bool CreateModelPhase(double time_step, out bool completed)
    {
        completed = CreateModel(Resources.Model, out model_);
        active_model_ = model_;
        return completed;
    }

    bool CreateModelVacuumPhase(double time_step, out bool completed) => completed = CreateModel(Resources.ModelVacuumCup, out model_vacuum_);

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

    bool CreateModel(Resources key, out Model model)
    {
        model = new();
        if (!resources_!.GetInstance<Node>(key, out var resource) || !resources_.GetInstance<Material>(Resources.Material, out var material))
            return false;
        if (!model.CreateModel(resource, null, gpu.Layers.game) || !model.CreateNodes()) return false;
        model.model!.Active = true;
        model.SetVisible(false);
        if (material?.resource_object?.asset is Material gimmick) model.SetMaterial(gimmick);
        if (root != null) model.model.SetParent(root, keepWorld: false);
        return true;
    }

    /// <summary>Above the ground by a hair, so that both do not flicker.</summary>
    static Vec3 ToDrawnPlace(Vector3 position) => ToEngine(position) + new Vec3(0, (float)HeightOffset.kCup, 0);

    static Vec3 ToEngine(Vector3 vector) => new((float)vector.x, (float)vector.y, (float)vector.z);

    // The stored axis is taken as it is: turning towards the normal once more would tilt it further each time.
    bool PlaceAgain() => Place(world_matrix_.col3.Xyz, ToEngine(world_matrix_.col2.Xyz));

    /// <param name="forward">Of length 1.</param>
    bool Place(Vector3 position, Vec3 forward)
    {
        var right = Vec3.Cross(Vec3.Up, forward);
        right = right.Length < 1e-5f ? Vec3.Right : right.Normalized;
        var up = Vec3.Cross(forward, right);
        var cup = active_model_!.model!;
        cup.Position = ToDrawnPlace(position);
        cup.Scale = new(Diameter, Diameter, 1);
        cup.Rotation = Quaternion.FromAxes(right, up, forward);
        return SetBody((Vector3)right, (Vector3)up, (Vector3)forward, position);
    }

    float Diameter => 2 * (float)rna_cup_.radius;

    bool Show()
    {
        if (!UpdatePassAABB()) return false;
        active_model_!.SetVisible(true);
        return simulation_physics_world_!.SetRigidStateOmit(rigidbody_id_, false);
    }

    void Request(Item.ItemType item)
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
    bool Play(Item.ItemType item)
    {
        if (item == Item.ItemType.VacuumCup)
        {
            RequestPlayVacuumCupEvent?.Invoke();
            active_model_ = model_vacuum_;
            return true;
        }
        if (item != Item.ItemType.Bigcup) return false;
        RequestPlayBigCupEvent?.Invoke();
        return rna_cup_.valid_bigcup = true;
    }

    void CompleteAppearance() => (lock_completed_ ? WaitedAppearCupEvent : CompletedAppearCupEvent)?.Invoke();
}
