using com.tessarunvald.simulation;
using kx.core.math;
using Zarvo.Engine;
using Mesh = kx.lowlevelrender.Mesh;

namespace com.tessarunvald.renderer.game;

using Material = Zarvo.Engine.Material;

/// <summary>
/// Draws the predicted path of the ball while the player aims: a ribbon with a flowing texture, and its shadow. A warp breaks the
/// line; each piece is a stage. The stages share the points and vertices, and each has its own indices. A mark lies where a flight first
/// lands: seen from behind, its arc is a straight line up the picture.
/// </summary>
public sealed class RenderGuidelineForSimulateBall : AssetRender<RenderGuidelineForSimulateBall.Resources>
{
    public const int kCapacityPoint = 1024, kCapacityStage = 4;
    public const int kGuidePointVertexCount = 2, kGuidePointTriangleIndexCount = 6, kGuidePointShadowIndexCount = 18;
    public const int kCapacityShadowFrontAndBack = 12, kStartShadowIndex = 12;
    public const int kCapacityVertexBufferObject = kGuidePointVertexCount * kCapacityPoint;
    public const int kCapacityShadowBufferObject = kStartShadowIndex + kShadowVertexCount * kCapacityPoint;
    public const int kCapacityIndexBuffer = kGuidePointTriangleIndexCount * kCapacityPoint;
    public const int kCapacityShadowIndexBuffer = kCapacityShadowFrontAndBack + kGuidePointShadowIndexCount * kCapacityPoint;

    // The shadow vertices of one point, in their order.
    const int kUpLeft = 0, kUpRight = 1, kDownLeft = 2, kDownRight = 3, kShadowVertexCount = 4;
    const float kHalfWidth = 0.17f, kShadowDepth = 10;
    /// <summary>How often the texture repeats along one unit of the path, and how many repeats flow past in a second.</summary>
    const float kTextureRepeat = 0.8f, kScrollSpeed = 5;
    /// <summary>Length over which the far end of the line fades away; a short line fades over its second half.</summary>
    const float kFadeLength = 2.5f;
    /// <summary>The line's opacity while letting go would not shoot.</summary>
    const float kUncertainAlpha = 0.3f;
    /// <summary>How far a ball drops on one unit of its path before a landing that gets the mark. The steepest slopes drop less.</summary>
    const double kLeastDrop = 0.35;
    /// <summary>The cosine of the turn at which a ball bounces back on its own way. The line ends there, or it would point at the player.</summary>
    const double kTurnsBack = -0.98;

    public enum Resources { MaterialShadowPass0, MaterialShadowPass1, MaterialShadowPass2, MaterialLegacy, ModelLanding, Max }

    sealed class Stage
    {
        public readonly int[] draw_indices = new int[kCapacityIndexBuffer], shadow_indices = new int[kCapacityShadowIndexBuffer];
        public readonly Mesh mesh_draw = new();
        public readonly gpu.StencilShadow mesh_shadow = new();
        public int point_count;
        /// <summary>The newest point, and the length of the path up to it.</summary>
        public Vector3 ball;
        public double horizontal_distance;

        /// <summary>The number of segments with vertices. The newest point has none yet: they depend on the next one.</summary>
        public int segment_count => System.Math.Max(point_count - 2, 0);
    }

    readonly List<Stage> stages_ = [];
    readonly Vec3[] draw_coords_ = new Vec3[kCapacityVertexBufferObject], shadow_coords_ = new Vec3[kCapacityShadowBufferObject];
    readonly Vec2[] draw_uvs_ = new Vec2[kCapacityVertexBufferObject];
    readonly Colour[] draw_colours_ = new Colour[kCapacityVertexBufferObject];
    Material? material_draw_mesh_;
    Node? guide_root_, landing_;
    Ball? simulation_ball_;
    ShootSimulator? shoot_simulator_;
    /// <summary>How many points this preview may add.</summary>
    int calc_point_capacity_;
    int active_point_count_, active_stage_;
    bool update_stage_;
    float alpha_ = 1;
    /// <summary>How steeply the path has dropped at most: 1 is straight down.</summary>
    double drop_;
    /// <summary>The directions of the last step and of the one before it. A bounce takes place within one step.</summary>
    Vector3 way_, earlier_way_;
    bool has_turned_back_;
    Vec2 scroll_offset_;

    public bool NotifyAiming()
    {
        SetCertain(true);
        return PlayMonitoringForActiveBall();
    }

    public bool NotifyStartSimulate() => PlayMonitoringForActiveBall();
    public bool NotifyPlayLongGuide() => PlayMonitoringForActiveBall();
    public bool NotifyBallEveryoneStopped() => IsInitialized();

    /// <summary>Shows the line faintly while the player has begun a pull that is no shot yet.</summary>
    public void SetCertain(bool certain)
    {
        alpha_ = certain ? 1 : kUncertainAlpha;
        update_stage_ = true;
    }

    /// <summary>Begins a new preview: empties the line, and allows it as many points as the simulator will make steps.</summary>
    public bool PlayMonitoringForActiveBall()
    {
        if (IsInitialized() && shoot_simulator_!.GetSimulationStep(out var steps)) calc_point_capacity_ = System.Math.Min(steps, kCapacityPoint);
        return Clear();
    }

    public bool Clear()
    {
        foreach (var stage in stages_)
        {
            stage.point_count = 0;
            stage.horizontal_distance = 0;
            SetActive(stage, false);
        }
        active_stage_ = active_point_count_ = 0;
        drop_ = 0;
        ForgetWay();
        has_turned_back_ = false;
        landing_?.Active = false;
        return IsInitialized();
    }

    /// <summary>Adds a point at the ball's place. False when the line is full; points after the last stage are dropped as a success.</summary>
    public bool AddPoint(Vector3 ball, Vector3 ground, bool wind, bool next_stage, uint contact_obstacle)
    {
        CheckNextStage(next_stage);
        if (!IsInitialized()) return false;
        if (active_stage_ >= kCapacityStage) return true;
        if (active_point_count_ >= calc_point_capacity_) return false;
        var stage = stages_[active_stage_];
        if (stage.point_count > 0)
        {
            var length = (ball - stage.ball).Length();
            // A ball at rest gives no direction.
            if (length < Scalar.kEpsilon) return true;
            var drop = (stage.ball.y - ball.y) / length;
            // The step that lands may still drop a little, so the steepest one before it counts.
            drop_ = System.Math.Max(drop_, drop);
            if (drop_ > kLeastDrop && drop < drop_ / 2) MarkLanding(stage.ball);

            var way = (ball - stage.ball) / length;
            has_turned_back_ |= Vector3.Dot(way, earlier_way_) < kTurnsBack;
            earlier_way_ = way_;
            way_ = way;
            if (has_turned_back_)
            {
                stage.ball = ball;
                return true;
            }
            SetupDirectionPoint(active_point_count_ - 1, stage, way.ToEngine());
            stage.horizontal_distance += length;
        }
        stage.ball = ball;
        if (++stage.point_count > 2) SetupIndexBufferObject(stage, active_point_count_ - 2);
        active_point_count_++;
        update_stage_ = true;
        return true;
    }

    public bool CheckNextStage(bool request_next_stage)
    {
        if (!request_next_stage) return true;
        active_stage_++;
        ForgetWay();
        return true;
    }

    public override bool InitialState()
    {
        Clear();
        return true;
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForInitializationPhase) && AddLoadPhases() && AddInitializePhases(CreateStagesPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, UpdateStagePhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, UpdateMaterialPhase);

    protected override COMs GetCOMKey() => COMs.SimulationBall;

    protected override bool RequestResources() =>
        ShadowVolume.kPassMaterials.Index().All(pass => Load<Material>((Resources)pass.Index, pass.Item))
        && Load<Material>(Resources.MaterialLegacy, "Material/tessarunvald/gui/guideline_for_simulate_ball")
        && Load<Node>(Resources.ModelLanding, "model/tessarunvald/gui/landing");

    protected override void Shutdown()
    {
        if (simulation_ball_ != null)
        {
            simulation_ball_.UpdateSpinPowerEvent -= OnUpdateSpinPower;
            simulation_ball_.UpdateAimingDirectionEvent -= OnUpdateAimingDirection;
            simulation_ball_.EndShootSimulateEvent -= OnBallEndShootSimulate;
        }
        foreach (var stage in stages_)
        {
            stage.mesh_shadow.DisposeMesh();
            stage.mesh_draw.Dispose();
        }
        stages_.Clear();
        DisposeGameObject(guide_root_);
        material_draw_mesh_?.Destroy();
        guide_root_ = landing_ = null;
        material_draw_mesh_ = null;
        simulation_ball_ = null;
        shoot_simulator_ = null;
        base.Shutdown();
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationShootSimulator, out shoot_simulator_) && coms.TryGet(COMs.SimulationBall, out simulation_ball_);
        if (!completed) return true;
        simulation_ball_!.UpdateSpinPowerEvent += OnUpdateSpinPower;
        simulation_ball_.UpdateAimingDirectionEvent += OnUpdateAimingDirection;
        simulation_ball_.EndShootSimulateEvent += OnBallEndShootSimulate;
        return true;
    }

    bool CreateStagesPhase(double time_step, out bool completed)
    {
        completed = false;
        Material[] passes = [.. ShadowVolume.kPassMaterials.Select((_, pass) => GetAsset<Material>((Resources)pass)).OfType<Material>()];
        material_draw_mesh_ = GetAsset<Material>(Resources.MaterialLegacy)?.Copy();
        if (passes.Length != ShadowVolume.kPassMaterials.Length || material_draw_mesh_ == null
            || !CreateGameObjectWithGameLayer("guide_root", out guide_root_)) return false;
        landing_ = GetResource<Node>(Resources.ModelLanding)?.CreateGenericInstance();
        if (landing_ == null) return false;
        landing_.SetParent(guide_root_, keepWorld: false);
        landing_.SetLayer(gpu.Layers.game, all: true);
        landing_.Active = false;
        while (stages_.Count < kCapacityStage)
        {
            // Made at their full size, so that refilling them never allocates.
            var stage = new Stage();
            stage.mesh_draw.Create(
                "guide_draw_mesh", gpu.Layers.game, material_draw_mesh_, draw_coords_, draw_uvs_, draw_colours_, stage.draw_indices,
                MeshShape.Triangles);
            stage.mesh_shadow.CreateMesh("guide_shadow_mesh", gpu.Layers.game, shadow_coords_, stage.shadow_indices, passes);
            foreach (var mesh in (ReadOnlySpan<Mesh>)[stage.mesh_draw, stage.mesh_shadow.shadow_mesh!])
            {
                mesh.gameobject!.SetParent(guide_root_, keepWorld: false);
                mesh.mesh!.Normals = [];
            }
            SetActive(stage, false);
            stages_.Add(stage);
        }
        return completed = true;
    }

    bool UpdateStagePhase(double time_step, out bool completed)
    {
        completed = true;
        if (!update_stage_) return true;
        update_stage_ = false;
        FadeEnd();
        foreach (var stage in stages_)
        {
            if (stage.segment_count == 0) continue;
            var ribbon = stage.mesh_draw.mesh!;
            var shadow = stage.mesh_shadow.shadow_mesh!.mesh!;
            ribbon.Positions = draw_coords_.AsSpan(0, kGuidePointVertexCount * active_point_count_);
            ribbon.Uvs = draw_uvs_.AsSpan(0, kGuidePointVertexCount * active_point_count_);
            ribbon.Colours = draw_colours_.AsSpan(0, kGuidePointVertexCount * active_point_count_);
            ribbon.SetIndices(0, stage.draw_indices.AsSpan(0, kGuidePointTriangleIndexCount * stage.segment_count));
            shadow.Positions = shadow_coords_.AsSpan(0, ShadowVertex(active_point_count_));
            for (var pass = 0; pass < shadow.Parts; pass++)
                shadow.SetIndices(pass,
                    stage.shadow_indices.AsSpan(0, kCapacityShadowFrontAndBack + kGuidePointShadowIndexCount * stage.segment_count));
            SetActive(stage, true);
        }
        return true;
    }

    void ForgetWay()
    {
        way_ = Vector3.zero;
        earlier_way_ = Vector3.zero;
    }

    void FadeEnd()
    {
        var vertices = kGuidePointVertexCount * active_point_count_;
        draw_colours_.AsSpan(0, vertices).Fill(Colour.White.WithAlpha(alpha_));
        if (active_stage_ >= kCapacityStage || stages_[active_stage_] is not { segment_count: > 0 } last) return;
        // The newest point has no vertices yet.
        var first = vertices - kGuidePointVertexCount * last.point_count;
        var end = vertices - kGuidePointVertexCount - 1;
        var fade = MathF.Min(kFadeLength, (float)last.horizontal_distance / 2) * kTextureRepeat;
        for (var i = end; i >= first; i--)
        {
            var left = (draw_uvs_[end].Y - draw_uvs_[i].Y) / fade;
            if (left >= 1) return;
            draw_colours_[i] = Colour.White.WithAlpha(left * alpha_);
        }
    }

    bool UpdateMaterialPhase(double time_step, out bool completed)
    {
        scroll_offset_ = new(0, (scroll_offset_.Y - (float)time_step * kScrollSpeed) % 1);
        material_draw_mesh_!.SetOffset("_MainTex", scroll_offset_);
        return completed = true;
    }

    void OnUpdateSpinPower(int ball_index) => Clear();
    void OnUpdateAimingDirection(int user_index, Vector3 direction, double power, bool jump, bool left, int life) => Clear();

    void OnBallEndShootSimulate(int ball_id)
    {
        var ball = simulation_ball_!;
        if (ball.GetPositionForActive(out Vector3 position) && ball.IsOBForActive(out var ob) && !ob && ball.IsCompletedWarpForActive(out var warped))
            AddPoint(position, position, wind: false, next_stage: warped, uint.MaxValue);
    }

    void SetActive(Stage stage, bool active)
    {
        stage.mesh_draw.gameobject!.Active = active;
        // The editor has no sea to hide the shadow's open lower end.
        stage.mesh_shadow.shadow_mesh!.gameobject!.Active = active && !gameplay_parameter.IsEditMode();
    }

    void MarkLanding(Vector3 ball)
    {
        if (landing_ is not { Active: false } || simulation_ball_?.GetRadiusForActive(out var radius) != true) return;
        landing_.Position = ball.ToEngine() + Vec3.Up * (float)(HeightOffset.kGuideArrow - radius);
        landing_.Active = true;
    }

    static int ShadowVertex(int point) => kStartShadowIndex + kShadowVertexCount * point;

    /// <summary>Writes the vertices of a stage's newest point, now that the way to the next one is known.</summary>
    void SetupDirectionPoint(int point, Stage stage, Vec3 direction)
    {
        var side = Vec3.Cross(Vec3.Up, direction);
        side = (side.Length < 1e-4f ? Vec3.Forward : side.Normalized) * kHalfWidth;
        Vec3 left = stage.ball.ToEngine() - side, right = stage.ball.ToEngine() + side, down = Vec3.Up * -kShadowDepth;
        var draw = kGuidePointVertexCount * point;
        var shadow = ShadowVertex(point);
        var v = (float)stage.horizontal_distance * kTextureRepeat;
        draw_coords_[draw] = left;
        draw_coords_[draw + 1] = right;
        draw_uvs_[draw] = new(0, v);
        draw_uvs_[draw + 1] = new(1, v);
        shadow_coords_[shadow + kUpLeft] = left;
        shadow_coords_[shadow + kUpRight] = right;
        shadow_coords_[shadow + kDownLeft] = left + down;
        shadow_coords_[shadow + kDownRight] = right + down;
    }

    /// <summary>Enters the segment from a point to the next as the last one of a stage. Its shadow is a prism without a floor.</summary>
    static void SetupIndexBufferObject(Stage stage, int point)
    {
        var segment = stage.segment_count - 1;
        var left = kGuidePointVertexCount * point;
        ReadOnlySpan<int> ribbon = [left, left + 3, left + 1, left, left + 2, left + 3];
        ribbon.CopyTo(stage.draw_indices.AsSpan(kGuidePointTriangleIndexCount * segment));

        int first = ShadowVertex(point - segment), a = ShadowVertex(point), b = ShadowVertex(point + 1);
        ReadOnlySpan<int> prism =
        [
            a + kDownLeft, a + kUpLeft, b + kUpLeft, a + kDownLeft, b + kUpLeft, b + kDownLeft,
            b + kUpRight, a + kUpRight, a + kDownRight, b + kUpRight, a + kDownRight, b + kDownRight,
            a + kUpLeft, a + kUpRight, b + kUpRight, a + kUpLeft, b + kUpRight, b + kUpLeft,
        ];
        prism.CopyTo(stage.shadow_indices.AsSpan(kCapacityShadowFrontAndBack + kGuidePointShadowIndexCount * segment));
        ReadOnlySpan<int> caps =
        [
            first + kDownLeft, first + kDownRight, first + kUpRight, first + kDownLeft, first + kUpRight, first + kUpLeft,
            b + kDownLeft, b + kUpLeft, b + kUpRight, b + kDownLeft, b + kUpRight, b + kDownRight,
        ];
        caps.CopyTo(stage.shadow_indices);
    }
}
