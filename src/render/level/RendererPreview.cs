/*
 * Takes a level file from a bundle, the cloud or memory and draws it once through five child
 * renderers. The request methods only note the source; WaitForRequestPhase holds the
 * initialization until one is noted, then builds phase_ with the matching first step. PreviewPhase
 * drives phase_ from there: the bundle and cloud steps end by filling level_binary_, which a
 * memory request has filled already, and Draw imports it and hands its parts to the children and
 * to gameplay_parameter. A source that yields no data, or data that cannot be imported, ends the
 * chain with created still false.
 */
using com.file;
using kx.resource;
using resource;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Shows one level file without a simulation, and writes its bounds and start points into the game's parameter.</summary>
public sealed class Preview : COM
{
    public const int kDummyDefaultMotif = -1;

    public enum Storages { Unknown, Bundle, Cloud, OnMemory }
    public enum Resources { Level, Max }
    public enum Childs { LandMeshRender, BumperRender, ConveyorRender, ObstacleRender, TargetRender, Max }

    Storages request_storage_;
    string? filename_;
    byte[]? level_binary_;
    Resource<Bytes>? level_asset_;
    CloudStrage? cloud_file_;
    kx.gameplay.Phase? phase_;
    LandMeshRender? land_mesh_render_;
    BumperRender? bumper_render_;
    ConveyorRender? conveyor_render_;
    ObstacleRender? obstacle_render_;
    TargetRender? target_render_;

    /// <summary>Whether the level has been drawn.</summary>
    public bool created { get; private set; }

    // One of these must be called, or the start goes on waiting; the last call before its end counts. The motif is that of the game's parameter.

    public bool RequestCreateLevelWithBundle(string? filename, int motif) => Request(Storages.Bundle, filename);
    public bool RequestCreateLevelWithCloud(string? filename, int motif) => Request(Storages.Cloud, filename);

    public bool RequestCreateLevelWithBinary(byte[]? binary, int motif)
    {
        if (binary != null)
        {
            request_storage_ = Storages.OnMemory;
            level_binary_ = binary;
        }
        return binary != null;
    }

    /// <summary>
    /// Max comes after the five renderers, so this is 5 and the slots used in AddChildPhase run
    /// from 0 to 4.
    /// </summary>
    protected override int GetCapacityChild() => (int)Childs.Max;

    protected override bool AddChildPhase()
    {
        land_mesh_render_ = AddChild<LandMeshRender>((int)Childs.LandMeshRender);
        if (land_mesh_render_ == null) return false;
        bumper_render_ = AddChild<BumperRender>((int)Childs.BumperRender);
        if (bumper_render_ == null) return false;
        conveyor_render_ = AddChild<ConveyorRender>((int)Childs.ConveyorRender);
        if (conveyor_render_ == null) return false;
        obstacle_render_ = AddChild<ObstacleRender>((int)Childs.ObstacleRender);
        if (obstacle_render_ == null) return false;
        target_render_ = AddChild<TargetRender>((int)Childs.TargetRender);
        return target_render_ != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForRequestPhase) && AddPhase(PhaseCategories.RealtimeUpdate, PreviewPhase);

    protected override void Shutdown()
    {
        level_asset_?.Term();
        level_asset_ = null;
        cloud_file_ = null;
        level_binary_ = null;
        phase_ = null;
        filename_ = null;
        land_mesh_render_ = null;
        bumper_render_ = null;
        conveyor_render_ = null;
        obstacle_render_ = null;
        target_render_ = null;
        created = false;
        // Back to Unknown, so that a new start waits for a new request instead of replaying this
        // one.
        request_storage_ = Storages.Unknown;
    }

    bool Request(Storages storage, string? filename)
    {
        if (string.IsNullOrEmpty(filename)) return false;
        request_storage_ = storage;
        filename_ = filename;
        return true;
    }

    bool WaitForRequestPhase(double time_step, out bool completed)
    {
        completed = request_storage_ != Storages.Unknown;
        // completed is false here while the return value is true: waiting is not a failure.
        if (!completed) return true;
        phase_ = new();
        // Unknown was turned away above, so the default arm stands for OnMemory, whose bytes are
        // there already and can go straight to Draw.
        phase_.RequestPhase(request_storage_ switch { Storages.Bundle => RequestAsset, Storages.Cloud => RequestCloudRead, _ => Draw });
        return true;
    }

    bool PreviewPhase(double time_step, out bool completed)
    {
        phase_!.Process();
        return completed = true;
    }

    void RequestAsset()
    {
        level_asset_ = new();
        level_asset_.LoadRequest(filename_!, ResourceErrorAction.Title);
        phase_!.RequestPhase(WaitForAsset);
    }

    void WaitForAsset()
    {
        // No other step is requested while loading, so WaitForAsset remains the current one and
        // asks again.
        if (level_asset_!.IsLoading()) return;
        level_binary_ = level_asset_.GetAsset()?.Data;
        phase_!.RequestPhase(level_binary_ == null ? null : Draw);
    }

    void RequestCloudRead()
    {
        // Cleared before the read starts: were OnReadCloudData called from within ReadAsync, a
        // later null would wipe out its request for Draw.
        phase_!.RequestPhase(null);
        cloud_file_ = new();
        cloud_file_.ReadAsync(filename_!, OnReadCloudData);
    }

    void OnReadCloudData(byte[]? binary)
    {
        if (binary == null) return;
        level_binary_ = binary;
        // The answer may come after Shutdown, when phase_ is null and there is nothing left to
        // draw.
        phase_?.RequestPhase(Draw);
    }

    void Draw()
    {
        // Cleared first, so the level is drawn once and a failed import is not tried again with
        // each update.
        phase_!.RequestPhase(null);
        if (!new tessarunvald.level.file.Importer().ImportWithBinary(level_binary_, out var document) || document!.mesh.land_mesh == null) return;
        land_mesh_render_!.CreateMesh(document.mesh.land_mesh, gpu.Layers.game);
        obstacle_render_!.AttachDocumentObstacles(document.obstacle_count, document.obstacles);
        target_render_!.AttachDocumentTargets(document.target_count, document.targets);
        bumper_render_!.AttachDocumentBumpers(document.bumper_count, document.bumpers);
        conveyor_render_!.AttachDocumentConveyors(document.conveyor_count, document.conveyors);
        tessarunvald.level.Preview.AttachLandCenter(gameplay_parameter, document);
        tessarunvald.level.Preview.AttachStartPoints(gameplay_parameter, document);
        created = true;
    }
}
