using kx.core.math;
using kx.resource;
using rna.tessarunvald;
using Zarvo.Engine;
using LevelPreview = com.tessarunvald.level.Preview;

namespace act.map;

/// <summary>Builds a course as a model, centred on a root that the owning screen places and shows.</summary>
public sealed class Preview : Act
{
    int motif_ = LevelPreview.kDummyDefaultMotif;
    GameplayParameter? gameplay_parameter_;
    LevelPreview? preview_ = new();
    bool requested_;

    public enum States { Unknown, Loading, Completed, Failed }

    public bool created_map { get; private set; }
    /// <summary>Failed when the level is missing, damaged or has no name; the owner goes on without it.</summary>
    public States preview_state { get; private set; }
    /// <summary>Exists from the first update on, switched off until <see cref="SetVisible"/>.</summary>
    public Node? root { get; private set; }
    public Node? offset { get; private set; }

    /// <summary>Whether something on the course moves the ball. True as long as the course is not known.</summary>
    public bool has_gimmicks => gameplay_parameter_ is not { level.obstacle: { initialized: true, moves_ball: false } };

    public bool RequestLoadMap(string? filename, int motif = LevelPreview.kDummyDefaultMotif) =>
        Request(motif, level => level.RequestCreateLevelWithBundle(filename, motif));

    public bool RequestLoadMapWithCloud(string? filename, int motif = LevelPreview.kDummyDefaultMotif) =>
        Request(motif, level => level.RequestCreateLevelWithCloud(filename, motif));

    public bool CreatePreviewWithBinary(byte[]? binary) =>
        Request(null, level => level.RequestCreateLevelWithBinary(binary, LevelPreview.kDummyDefaultMotif));

    public bool SetVisible(bool visible)
    {
        root?.Active = visible;
        return root != null;
    }

    /// <summary>Half the diagonal of the level's bounds.</summary>
    public bool GetMapRadius(out double radius)
    {
        radius = gameplay_parameter_ == null ? 0 : Vector3.Distance(gameplay_parameter_.level.min, gameplay_parameter_.level.max) / 2;
        return gameplay_parameter_ != null;
    }

    /// <summary>Always the empty box at the origin; use <see cref="GetMapRadius"/>.</summary>
    public bool GetMapAABB(out Vector3 min, out Vector3 max)
    {
        min = max = Vector3.zero;
        return true;
    }

    protected override bool BeforeLoad()
    {
        if (kernel.Global.statesystem?.ingame_database is not { } tables) return false;
        offset = new("offset");
        root = World.Add(new Node("preview-map") { Active = false }.WithChildren(offset));
        gameplay_parameter_ = new();
        gameplay_parameter_.Initialize();
        rna.tessarunvald.level.SystemParameter.SetupDefault(out gameplay_parameter_.level);
        gameplay_parameter_.level.motif = (ID)motif_;
        gameplay_parameter_.database.Refer(tables);
        StartPreview();
        return true;
    }

    protected override void Process()
    {
        // Several courses wait at once; a hidden one that is built has nothing to do.
        if (preview_ == null || preview_state == States.Failed || preview_state == States.Completed && !root!.ActiveInTree) return;
        preview_.Process(kFPS);
        preview_.TurnbaseIndependentUpdate(kFPS);
        preview_.RealtimeUpdate(kFPS);
        preview_.FixedUpdate(kFPS);
        preview_.TurnbaseIndependentLateUpdate(kFPS);
        if (preview_.failed || preview_.IsFailed()) preview_state = States.Failed;
    }

    protected override void Term()
    {
        preview_?.Terminate();
        Api.BehaviourDestroy(root);
        preview_ = null;
        root = null;
        offset = null;
    }

    /// <param name="motif">Null leaves the motif and the state as they are.</param>
    bool Request(int? motif, Func<LevelPreview, bool> request)
    {
        if (preview_ == null)
        {
            kx.Log.Fatal("not initialized");
            return false;
        }
        // A level preview builds one level only.
        if (requested_)
        {
            preview_.Terminate();
            preview_ = new();
            if (root != null) StartPreview();
        }
        requested_ = true;
        if (motif != null)
        {
            motif_ = motif.Value;
            preview_state = States.Loading;
        }
        else if (preview_state != States.Unknown)
        {
            preview_state = States.Loading;
        }
        preview_.EnableAutoRequestCreateRenderer();
        if (!request(preview_)) preview_state = States.Failed;
        return preview_state != States.Failed;
    }

    void StartPreview()
    {
        preview_!.error_action = ResourceErrorAction.Nothing;
        preview_.Initialize(null, gameplay_parameter_, offset, null, null);
        preview_.RequestCreateRenderer();
        preview_.CompletedCreateEvent += OnCompletedCreateLevel;
    }

    void OnCompletedCreateLevel()
    {
        offset!.Position = -gameplay_parameter_!.level.center.ToEngine();
        created_map = true;
        preview_state = States.Completed;
    }
}
