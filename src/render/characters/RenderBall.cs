using kx.core.math;
using resource;
using Zarvo.Engine;
using CharacterRender = com.character.Render;
using EngineMaterial = Zarvo.Engine.Material;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

/// <summary>Draws every ball of a game as its player's character, with shadow, dust, squash and motions. Assets are keyed by path.</summary>
public sealed partial class RenderBall : AssetRender<string>
{
    const string kSilhouette = "Material/character/silhouette", kDustGround = "asm/ingame/effect/dust_ground";
    /// <summary>How far above the land the top of a shadow's volume lies.</summary>
    const float kShadowLift = 0.1f;
    const double kImpactVelocity = 0.5, kImpactTime = 0.2;
    /// <summary>Changes of velocity, in units a second: the least that flattens a ball that rebounds, and the one that does it fully.</summary>
    const double kSoftRebound = 4, kHardRebound = 16;

    readonly List<int> request_add_balls_ = [];
    Character[] characters_ = [];
    EngineMaterial[] material_shadow_pass_ = [];
    simulation.Ball? simulation_ball_;
    simulation.Level? simulation_level_;
    RenderBallAbility? render_ball_ability_;
    BallSoftBody? ball_soft_body_;

    public enum Childs { RenderBallAbility, BallSoftBody, Max }

    readonly record struct BallTransform(Vector3 position, Quat orientation, Vector3 scale);

    /// <summary>One ball. Its assets, shadow and dust stay when its model is deleted.</summary>
    sealed class Character(int index)
    {
        public readonly int index = index;
        public rna.ingame.database.character.Character? row;
        public CharacterRender? render;
        /// <summary>Whether the model is still to be made, which waits for its assets.</summary>
        public bool loading;
        public gpu.StencilShadow? shadow;
        /// <summary>What the model shows from the next update on.</summary>
        public BallTransform? target;
        public Sequence? asm_dust_ground;
        public asm.Player? player_dust_ground;
        /// <summary>The sequence of a target ability that carries the ball.</summary>
        public Sequence? current_asm;
        public ReadyLoop ready;
        public bool sunk;

        public Node? node => render?.model?.model;
    }

    public event Action<int, CharacterRender>? CreatedRenderBallEvent;
    public event Action<int>? DisposedRenderBallEvent;
    /// <summary>Never raised: balls do not need the level system.</summary>
    public event Action? RequestSetLevelEvent { add { } remove { } }

    /// <summary>Loads and makes the ball's model, hidden. Before the component has started, the request waits.</summary>
    public bool AddBall(int ball_index)
    {
        if (IsInitialized()) return StartLoading(ball_index);
        request_add_balls_.Add(ball_index);
        return true;
    }

    public bool DeleteBall(int ball_index)
    {
        if (!IsInitialized() || Find(ball_index) is not { } ball) return false;
        ball.loading = false;
        if (ball.render == null) return true;
        SetVisible(ball_index, false);
        ball.render.Shutdown();
        ball.render = null;
        ball.ready = default;
        ball.sunk = false;
        DisposedRenderBallEvent?.Invoke(ball_index);
        return true;
    }

    public void AllDeleteBalls()
    {
        foreach (var ball in characters_) DeleteBall(ball.index);
    }

    /// <summary>False for a ball without a model. A ball that is being squashed stays where it is.</summary>
    public bool UpdateTransformBall(int ball_index, Vector3 position, Quat orientation, Vector3 scale)
    {
        if (!IsInitialized() || Find(ball_index) is not { render: not null } ball) return false;
        if (!ball_soft_body_!.IsSquashed(ball_index)) ball.target = new(position, orientation, scale);
        return true;
    }

    /// <summary>Shows or hides the model and its shadow.</summary>
    public void SetVisible(int ball_index, bool visible)
    {
        if (Find(ball_index) is not { } ball) return;
        ball.render?.SetVisible(visible);
        ball.shadow?.SetVisible(visible && ball.render != null);
    }

    /// <summary>Kicks up dust.</summary>
    public void NotifyResetVelocity(int ball_id)
    {
        if (FindUser(ball_id)?.player_dust_ground is { } dust && asmmanager_!.StopPlayASM(dust.id)) asmmanager_.PlayASM(dust);
    }

    /// <summary>The scene of the first appearance shows the ball; nothing is done here.</summary>
    public bool NotifyRequestFirstAppear(int ball_index) => ValidCharacterIndex(ball_index);

    /// <summary>Flattens a ball that has landed. After a hard landing the simulation holds it still for this.</summary>
    public void NotifyBallImpact(int ball_id)
    {
        if (FindUser(ball_id) is { } ball && simulation_ball_!.GetBoundImpact(ball_id, out var enable, out var normal, out _) && enable)
            ball_soft_body_!.NotifyImpact(ball.index, normal, kImpactVelocity, kImpactTime);
        else NotifyBallRebound(ball_id);
    }

    /// <summary>Flattens the ball against what has just thrown it back, the more the harder it was hit.</summary>
    public void NotifyBallRebound(int ball_id)
    {
        if (FindUser(ball_id) is not { render: not null } ball || !simulation_ball_!.GetVelocityChange(ball.index, out var change)) return;
        if (change.Length() < kSoftRebound) return;
        var power = kImpactVelocity * Math.Min(change.Length() / kHardRebound, 1);
        ball_soft_body_!.NotifyRebound(ball.index, change.ToEngine().Normalized, (float)power, kImpactTime);
    }

    public void NotifyBallContactAttribute(int ball_id, int attribute)
    {
        if ((attribute & (int)rna.tessarunvald.level.Attributes.Wall00) != 0) NotifyBallRebound(ball_id);
    }

    /// <summary>True with null while the ball has no model.</summary>
    public bool GetRenderBall(int ball_index, out CharacterRender? render)
    {
        var ball = IsInitialized() ? Find(ball_index) : null;
        render = ball?.render;
        return ball != null;
    }

    /// <summary>Counts the balls that have a model.</summary>
    public bool ExistBallCount(out int count)
    {
        count = characters_.Count(ball => ball.render != null);
        return IsInitialized();
    }

    public bool GetPosition(int ball_index, out Vec3 position)
    {
        var node = Find(ball_index)?.node;
        position = node?.WorldPosition ?? Vec3.Zero;
        return node != null;
    }

    public bool GetBallResources(int ball_index, out Resource<Node>? model, out Resource<AnimatorController>? controller)
    {
        var ball = IsInitialized() ? Find(ball_index) : null;
        model = ball?.row == null ? null : GetResource<Node>(ball.row.GetModelFilepath());
        controller = ball?.row == null ? null : GetResource<AnimatorController>(ball.row.GetControllerFilepath());
        return ball != null;
    }

    public bool ValidCharacterIndex(int index) => (uint)index < (uint)characters_.Length;
    public bool CheckValidCharacterIndex(int index) => ValidCharacterIndex(index);

    /// <summary>Accepts the level system like the level's renderers, and keeps nothing.</summary>
    public void SetLevel(tessarunvald.level.System? level) { }

    public override bool InitialState()
    {
        ball_soft_body_?.StopAll();
        foreach (var ball in characters_)
        {
            StopReadyLoop(ball);
            CancelAbility(ball.index);
            ball.target = null;
            SetVisible(ball.index, false);
        }
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        for (var index = 0; index < gameplay_parameter.user.user_count; index++) SetVisible(index, true);
        return CharactersPhase(0, out _);
    }

    protected override COMs GetCOMKey() => COMs.SimulationBall;
    protected override int GetCapacityChild() => (int)Childs.Max;

    protected override bool AddChildPhase()
    {
        render_ball_ability_ = AddChild<RenderBallAbility>((int)Childs.RenderBallAbility);
        if (render_ball_ability_ == null) return false;
        ball_soft_body_ = AddChild<BallSoftBody>((int)Childs.BallSoftBody);
        return ball_soft_body_ != null;
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForInitializationPhase, WaitForASMManagerPhase, WaitForTargetIdsPhase) && AddLoadPhases() &&
        AddInitializePhases(CreateShadowMaterialPhase, CreateTargetAbilityPhase, InitBallPhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, CharactersPhase) && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, CharactersAnimationPhase)
        // No turns run while a course is edited.
        && (!gameplay_parameter.IsEditMode() || AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, CharactersPhase));

    protected override bool RequestResources() =>
        ShadowVolume.kPassMaterials.Append(kSilhouette).All(path => Load<EngineMaterial>(path, path)) && LoadASM(kDustGround, kDustGround) &&
        RequestTargetAbilityResources();

    protected override void Shutdown()
    {
        CreatedRenderBallEvent = null;
        DisposedRenderBallEvent = null;
        target_ability_?.Shutdown();
        foreach (var ball in characters_)
        {
            ball.shadow?.DisposeMesh();
            ball.render?.Shutdown();
        }
        characters_ = [];
        target_ability_ = null;
        simulation_ball_ = null;
        simulation_level_ = null;
        base.Shutdown();
    }

    Character? Find(int ball_index) => ValidCharacterIndex(ball_index) ? characters_[ball_index] : null;
    Character? FindUser(int ball_id) => IsInitialized() && simulation_ball_!.UserIdToUserIndex(ball_id, out var index) ? Find(index) : null;

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationBall, out simulation_ball_) && coms.TryGet(COMs.SimulationLevel, out simulation_level_) &&
            simulation_ball_.IsInitialized();
        return true;
    }

    bool CreateShadowMaterialPhase(double time_step, out bool completed)
    {
        material_shadow_pass_ = [.. ShadowVolume.kPassMaterials.Select(GetAsset<EngineMaterial>).OfType<EngineMaterial>()];
        return completed = material_shadow_pass_.Length == ShadowVolume.kPassMaterials.Length || Error("failed to create material");
    }

    bool InitBallPhase(double time_step, out bool completed)
    {
        characters_ = [.. Enumerable.Range(0, gameplay_parameter.capacity_ball).Select(index => new Character(index))];
        return completed = request_add_balls_.All(StartLoading);
    }

    bool CharactersPhase(double time_step, out bool completed)
    {
        foreach (var ball in characters_)
        {
            if (ball.loading) CreateWhenLoaded(ball);
            if (ball.node is not { } node) continue;
            Follow(ball, node);
            PlaceShadow(ball, (ball.current_asm?.root ?? node).Position);
            UpdateSilhouette(ball, node.Position);
        }
        return completed = true;
    }

    static void Follow(Character ball, Node node)
    {
        if (ball.target is not var (position, orientation, scale)) return;
        ball.target = null;
        Place(node);
        if (ball.current_asm != null) Place(ball.current_asm.root);
        ball.asm_dust_ground?.root.Position = node.WorldPosition;

        void Place(Node moved)
        {
            moved.Position = position.ToEngine();
            moved.WorldRotation = orientation.ToEngine();
            moved.Scale = scale.ToEngine();
        }
    }

    /// <summary>A ball that sinks into the cup or the sea must not shine through as a silhouette.</summary>
    void UpdateSilhouette(Character ball, Vec3 position)
    {
        var sunk = IsLost(position) || coms.TryGet<game.RenderCup>(COMs.RenderCup, out var cup) && cup.appeared &&
            cup.GetCupPosition(out var centre) && cup.GetCupDiameter(out var width) && Vec3.Distance(position, centre.ToEngine()) < width * 0.6;
        if (sunk != ball.sunk) ball.render!.SetSubmaterial(sunk ? null : GetAsset<EngineMaterial>(kSilhouette));
        ball.sunk = sunk;
    }

    bool IsLost(Vec3 position) => position.Y < gameplay_parameter.level.min.y;

    void PlaceShadow(Character ball, Vec3 origin)
    {
        var land = simulation_level_!.IntersectRayToLand((Vector3)origin, -Vector3.up, out _, out var point, out _) ? (float)point.y : 0;
        // A lost ball takes its shadow down with it.
        ball.shadow?.shadow_mesh?.gameobject?.Position = IsLost(origin) ? origin : origin with { Y = land + kShadowLift };
    }
}
