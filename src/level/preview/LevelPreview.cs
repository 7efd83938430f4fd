using com.file;
using com.tessarunvald.renderer.level;
using kx.core.math;
using kx.resource;
using resource;
using Zarvo.Engine;
using Document = dna.tessarunvald.level.Document;

namespace com.tessarunvald.level;

/// <summary>
/// Shows the course of a level file and tells the game what is on it, without the level system: the file has everything that
/// play needs. It waits for a request, reads, and builds when it is asked to.
/// </summary>
public sealed partial class Preview : COM
{
    public const int kDummyDefaultMotif = 1;

    public enum Storages { Unknown, Bundle, Cloud, OnMemory }
    public enum Resources { Level, Max }
    public enum Childs { LandMeshRender, BumperRender, ConveyorRender, WayRender, ObstacleRender, TargetRender, Max }

    public event Action? CompletedCreateEvent;

    Storages request_storage_;
    bool setting_motif_, valid_motif_;
    int motif_ = kDummyDefaultMotif;
    string filename_ = "";
    Set<Resources>? resources_;
    Resource<Bytes>? level_asset_;
    CloudStrage? cloud_file_;
    kx.gameplay.Phase? phase_;
    byte[]? level_binary_;
    Document? dna_level_document_;
    LandMeshRender? land_mesh_render_;
    BumperRender? bumper_render_;
    ConveyorRender? conveyor_render_;
    WayRender? way_render_;
    ObstacleRender? obstacle_render_;
    TargetRender? target_render_;
    bool auto_request_create_, request_create_renderer_;

    /// <summary>Holds the colours of the motif and the shade of this course.</summary>
    public Material? ground_material => land_mesh_render_?.ground_material;

    /// <summary>Whether the course is complete.</summary>
    public bool created { get; private set; }

    /// <summary>Whether the file is missing or cannot be played. The course will then never be complete.</summary>
    public bool failed { get; private set; }

    /// <summary>What the error handler does about a file that is missing or cannot be played.</summary>
    public ResourceErrorAction error_action { get; set; } = ResourceErrorAction.Title;

    public bool RequestCreateLevelWithBundle(string? filename, int motif) => RequestLoadLevel(filename, motif, Storages.Bundle);
    public bool RequestCreateLevelWithCloud(string? filename, int motif) => RequestLoadLevel(filename, motif, Storages.Cloud);

    public bool RequestCreateLevelWithBinary(byte[]? binary, int motif)
    {
        if (binary == null)
            return false;
        request_storage_ = Storages.OnMemory;
        level_binary_ = binary;
        SetMotif(motif);
        return true;
    }

    public bool RequestLoadLevel(string? filename, int motif, Storages storage)
    {
        if (string.IsNullOrEmpty(filename))
            return false;
        request_storage_ = storage;
        filename_ = filename;
        SetMotif(motif);
        return true;
    }

    /// <summary>Chooses the materials. The component does not start before.</summary>
    public void SetMotif(int motif)
    {
        motif_ = motif;
        setting_motif_ = true;
        if (gameplay_parameter is not { } game)
            return;
        game.level.motif = (ID)motif;
        valid_motif_ = true;
    }

    public bool GetLevelBinary(out byte[]? binary)
    {
        binary = IsInitialized() ? level_binary_ : null;
        return IsInitialized();
    }

    public bool GetFirstDefaultBallTransform(out Vector3 direction)
    {
        direction = Vector3.front;
        if (IsInitialized() && dna_level_document_ != null)
            simulation.Math.RadiansToDirection(Scalar.Radians(dna_level_document_.shoot_simulate.first_default_ball_angle), out direction);
        return IsInitialized();
    }

    public bool GetFirstShootBallTransform(out short angle, out uint ability_id, out sbyte vertical_spin, out sbyte horizontal_spin)
    {
        var shot = IsInitialized() && dna_level_document_ != null
            ? dna_level_document_.shoot_simulate : new() { first_shoot_ball_ability_id = 0xFFFFFFFF };
        angle = shot.first_shoot_ball_angle;
        ability_id = shot.first_shoot_ball_ability_id;
        vertical_spin = (sbyte)shot.first_shoot_ball_vertical_spin;
        horizontal_spin = (sbyte)shot.first_shoot_ball_horizontal_spin;
        return IsInitialized();
    }

    /// <summary>Builds the course as soon as its file has been read. Call it before that: a file that was read already is not built.</summary>
    public void EnableAutoRequestCreateRenderer() => auto_request_create_ = true;

    /// <summary>Gives obstacles and targets to the preview's own renderers, instead of out through the events.</summary>
    public void RequestCreateRenderer() => request_create_renderer_ = true;

    /// <summary>Whether a ray meets a conveyor.</summary>
    public bool TestHintConveyors(Vector3 position, Vector3 direction, out bool test)
    {
        test = false;
        return conveyor_render_?.TestHintConveyors(position, direction, out test) ?? false;
    }

    /// <summary>Builds the course now. Only for a file that has been read.</summary>
    public bool ReallyRequestCreateRenderer()
    {
        phase_?.RequestPhase(CreateMeshRenderPhase);
        return phase_ != null;
    }

    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool IsWaitInitialize() => !valid_motif_;

    protected override bool AddChildPhase()
    {
        land_mesh_render_ = AddChild<LandMeshRender>((int)Childs.LandMeshRender);
        bumper_render_ = AddChild<BumperRender>((int)Childs.BumperRender);
        conveyor_render_ = AddChild<ConveyorRender>((int)Childs.ConveyorRender);
        way_render_ = AddChild<WayRender>((int)Childs.WayRender);
        obstacle_render_ = AddChild<ObstacleRender>((int)Childs.ObstacleRender);
        target_render_ = AddChild<TargetRender>((int)Childs.TargetRender);
        obstacle_render_?.SetOption(ObstacleRender.Options.Unknown);
        target_render_?.SetOption(TargetRender.Options.Unknown);
        if (setting_motif_)
            SetMotif(motif_);
        return land_mesh_render_ != null && bumper_render_ != null && conveyor_render_ != null && way_render_ != null
            && obstacle_render_ != null && target_render_ != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, CreateResourcesPhase)
        && AddPhase(PhaseCategories.Initialize, CreatePhasePhase)
        && AddPhase(PhaseCategories.Initialize, WaitForRequestPhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, PreviewPhase);

    protected override void Shutdown()
    {
        ShutdownElements();
        resources_?.Term();
        filename_ = "";
        resources_ = null;
        level_asset_ = null;
        cloud_file_ = null;
        phase_ = null;
        level_binary_ = null;
        dna_level_document_ = null;
        land_mesh_render_ = null;
        way_render_ = null;
        bumper_render_ = null;
        conveyor_render_ = null;
        obstacle_render_ = null;
        target_render_ = null;
        created = valid_motif_ = request_create_renderer_ = false;
        motif_ = kDummyDefaultMotif;
        request_storage_ = Storages.Unknown;
    }

    bool CreateResourcesPhase(double time_step, out bool completed)
    {
        resources_ = new();
        return completed = resources_.Init((int)Resources.Max);
    }

    bool CreatePhasePhase(double time_step, out bool completed)
    {
        phase_ = new();
        return completed = true;
    }

    bool WaitForRequestPhase(double time_step, out bool completed)
    {
        completed = request_storage_ != Storages.Unknown;
        phase_!.RequestPhase(request_storage_ switch
        {
            Storages.Bundle => RequestLoadLevelPhase,
            Storages.Cloud => RequestLoadLevelWithCloudPhase,
            Storages.OnMemory => ImportLevelPhase,
            _ => null,
        });
        return true;
    }

    bool PreviewPhase(double time_step, out bool completed)
    {
        phase_!.Process();
        return completed = true;
    }

    // The steps from the request to the finished course. One that asks for no other runs again.

    void RequestLoadLevelPhase()
    {
        level_asset_ = resources_!.Add<Bytes>(Resources.Level, filename_, error_action);
        phase_!.RequestPhase(WaitCompletedLoadLevelPhase);
    }

    void WaitCompletedLoadLevelPhase()
    {
        resources_!.Process();
        if (resources_.IsLoading())
            return;
        failed = level_asset_ == null || level_asset_.IsLoadFailed();
        phase_!.RequestPhase(failed ? null : CreateLevelBinaryPhase);
    }

    void CreateLevelBinaryPhase()
    {
        level_binary_ = level_asset_!.GetAsset()?.Data;
        phase_!.RequestPhase(ImportLevelPhase);
    }

    void RequestLoadLevelWithCloudPhase()
    {
        phase_!.RequestPhase(null);
        cloud_file_ = new();
        failed |= !cloud_file_.ReadAsync(filename_, OnReadCloudData);
    }

    void OnReadCloudData(byte[]? binary)
    {
        const string folder = "level/";
        failed = binary == null;
        if (binary == null || phase_ == null)
            return;
        level_binary_ = binary;
        // The name came from outside: it must not lead out of the folder.
        if (filename_.StartsWith(folder)
            && SafeFile.TryResolve(kx.core.Path.GetRootPath(kx.core.Path.PathType.eTemporaryCache) + folder,
            filename_[folder.Length..], out var path))
            SafeFile.Write(path, binary);
        phase_.RequestPhase(ImportLevelPhase);
    }

    void ImportLevelPhase()
    {
        phase_!.RequestPhase(null);
        if (!new file.Importer().ImportWithBinary(level_binary_, out var document) || document!.mesh.land_mesh == null
            || !new CollisionImporter().CreateTriangleList(document.mesh.land_collision, out var ground) || ground!.Count == 0
            || !Playability.IsPlayable(document, ground, gameplay_parameter))
        {
            Refuse();
            return;
        }
        dna_level_document_ = document;
        SetupUseId(document);
        if (auto_request_create_)
            ReallyRequestCreateRenderer();
    }

    void CreateMeshRenderPhase()
    {
        phase_!.RequestPhase(null);
        if (dna_level_document_ is not { } document)
            return;
        if (!land_mesh_render_!.CreateMesh(document.mesh.land_mesh, gpu.Layers.game))
        {
            Refuse();
            return;
        }
        AttachElements(document);
        if (document.mesh.way_mesh != null)
            way_render_!.AttachBinaryWays(document.mesh.way_mesh);
        AttachLandCenter(gameplay_parameter, document);
        CreateGround(document);
        AttachStartPoints(gameplay_parameter, document);
        UpdateLandCollisionEvent?.Invoke(document.mesh.land_collision);
        phase_!.RequestPhase(WaitCreateRenderPhase);
    }

    void WaitCreateRenderPhase()
    {
        // A game that draws nothing has no renderers to wait for.
        var obstacles = request_create_renderer_ ? obstacle_render_ : FindRender<ObstacleRender>(COMs.RendererLevelObstacle);
        var targets = request_create_renderer_ ? target_render_ : FindRender<TargetRender>(COMs.RendererLevelTarget);
        if (obstacles?.IsInitializeObstacles() == false || targets?.IsInitializeTargets() == false)
            return;
        created = true;
        CompletedCreateEvent?.Invoke();
        phase_!.RequestPhase(null);
    }

    T? FindRender<T>(COMs key) where T : COM => coms != null && coms.TryGet<T>(key, out var render) ? render : null;

    /// <summary>
    /// Ends the start of the game when the file can't be played, instead of an endless wait: the error handler leads back to the title.
    /// </summary>
    void Refuse()
    {
        // A game hands over bytes, but knows where they came from.
        var name = request_storage_ == Storages.OnMemory ? gameplay_parameter.level.file_path ?? "" : filename_;
        kx.Log.Error(dna.LogChannel.kCOM, $"the level \"{name}\" can't be played");
        failed = true;
        Manager.GetInstance()?.ReportUnusable(name, error_action);
    }
}
