using act.map;
using Zarvo.Engine;

namespace com.outgame.stagepreview.battle;

/// <summary>Shows one, three or four battle stages side by side and equally large, and slides them along to feature the next.</summary>
public class Base : Component
{
    public const int MaxStageNum = 4, LessStageNum = 3;
    public const float StageOffsetRateX = 2, StageOffsetRateZ = 0.75f, StageSideScale = 0.5f;
    public const float CameraAngleX = 40, FrustumWidthRate = 1.2f, StageOffsetHeightRate = -0.35f;

    /// <summary>The stages from left to right; of several the second is featured.</summary>
    readonly List<Preview> preview_ = [];
    string[]? path_list_;
    float max_radius_;
    bool start_stage_, pause_;

    /// <summary>Whether all stages are loaded and arranged.</summary>
    public bool init_stage { get; private set; }
    public bool failed_load { get; private set; }
    /// <summary>How far the stages have slid towards the next place on their left, from 0 to 1.</summary>
    public float move_rate { private get; set; }

    /// <summary>False unless there are one, three or four.</summary>
    public bool SetStagePathList(IReadOnlyList<string>? path_list)
    {
        if (path_list is not { Count: 1 or LessStageNum or MaxStageNum }) return false;
        path_list_ = [.. path_list];
        return true;
    }

    /// <summary>Shows the stages and frames the camera. False before <see cref="init_stage"/>.</summary>
    public bool Start(Camera? camera)
    {
        if (camera == null || !init_stage) return false;
        foreach (var preview in preview_) preview.SetVisible(true);
        camera.Node.Position =
            PreviewCamera.CalculateCameraTransform(camera, 2 * max_radius_ * FrustumWidthRate, CameraAngleX, StageOffsetHeightRate);
        camera.Node.Rotation = PreviewCamera.LookingDown(CameraAngleX);
        start_stage_ = true;
        return true;
    }

    /// <summary>Hides the stages for good.</summary>
    public bool Pause()
    {
        foreach (var preview in preview_) preview.SetVisible(false);
        pause_ = true;
        return true;
    }

    /// <summary>Ends a slide: the stage that has left on the left comes last.</summary>
    public void OnStageSwap()
    {
        if (preview_.Count < LessStageNum) return;
        preview_.Add(preview_[0]);
        preview_.RemoveAt(0);
    }

    protected override bool BeforeLoad()
    {
        foreach (var path in path_list_ ?? [])
        {
            preview_.Add(new());
            preview_[^1].RequestLoadMap(path);
        }
        return path_list_ != null;
    }

    protected override void Process()
    {
        if (pause_) return;
        foreach (var preview in preview_) preview.UpdateCOM();
        if (start_stage_) MoveStage();
        if (init_stage || failed_load) return;
        failed_load = preview_.Exists(preview => preview.preview_state == Preview.States.Failed);
        init_stage = preview_.TrueForAll(preview => preview.created_map) && InternalSetupStage();
    }

    protected override void Term()
    {
        foreach (var preview in preview_) preview.Shutdown();
        preview_.Clear();
    }

    static float RadiusOf(Preview preview) => preview.GetMapRadius(out var radius) ? (float)radius : 0;

    bool InternalSetupStage()
    {
        failed_load = preview_.Exists(preview => RadiusOf(preview) <= 0);
        if (failed_load) return false;
        max_radius_ = preview_.Max(RadiusOf);
        MoveStage();
        return true;
    }

    // Each place to the side of the middle is farther back and smaller.
    void MoveStage()
    {
        if (preview_.Count < LessStageNum) return;
        for (var i = 0; i < preview_.Count; i++)
        {
            var place = i - 1 - move_rate;
            var root = preview_[i].root!;
            var away = MathF.Abs(place);
            root.Position = new Vec3(place * StageOffsetRateX, 0, away * StageOffsetRateZ) * max_radius_;
            root.Scale = Vec3.One * ((1 - away * StageSideScale) * max_radius_ / RadiusOf(preview_[i]));
        }
    }
}
