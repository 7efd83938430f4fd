using act.map;
using com.outgame.stagepreview;
using kx.lowlevelrender.offscreen;
using Zarvo.Engine;

namespace com.outgame.tour.common;

/// <summary>Draws a still picture of a stage, seen from above at an angle, once for each stage.</summary>
public class StageTextureRenderer : Component
{
    const int kWidth = 520, kHeight = 394, kDepthBits = 16;
    const float kFrustumWidthRate = 1.65f, kStageOffsetHeightRate = 0.25f;

    public enum Condition { NowLoading, NowRendering, Idling }

    readonly OrderedDictionary<int, Unit> _table = [];

    /// <param name="on_complete">Gets the picture, which stays the renderer's; null when the level cannot be loaded.</param>
    public void Render(int stage_id, Action<RenderTarget?> on_complete)
    {
        if (!_table.TryGetValue(stage_id, out var unit))
        {
            _table[stage_id] = unit = new();
            unit.renderer!.CreateRenderTexture(kWidth, kHeight, kDepthBits);
            unit.renderer.CreateCamera();
            unit.preview!.RequestLoadMap(data.Stage.GetFileName(stage_id));
        }
        if (unit.condition == Condition.Idling) on_complete(unit.renderer?.render_texture);
        else unit.onComplete += on_complete;
    }

    // By index: a caller that gets its picture may ask for another.
    protected override void Process()
    {
        for (var i = 0; i < _table.Count; i++) Advance(_table.GetAt(i).Value);
    }

    protected override void Term()
    {
        foreach (var unit in _table.Values)
        {
            unit.preview?.Shutdown();
            RenderTextureBase.Clear(ref unit.renderer);
        }
        _table.Clear();
    }

    static void Advance(Unit unit)
    {
        if (unit is not { preview: { } preview, renderer: { } renderer }) return;
        preview.UpdateCOM();
        if (preview.preview_state == Preview.States.Failed)
        {
            RenderTextureBase.Clear(ref unit.renderer);
            Finish(unit);
        }
        else if (renderer.render_finish) Finish(unit);
        // All pictures share one layer, so a stage steps onto it only when its turn has come.
        else if (unit.condition == Condition.NowLoading && preview.preview_state == Preview.States.Completed && renderer.BeginRender())
        {
            preview.SetVisible(true);
            renderer.SetLayerGameObject(preview.root);
            SetupCameraTransform(preview, renderer.render_camera!);
            unit.condition = Condition.NowRendering;
        }
    }

    static void Finish(Unit unit)
    {
        var report = unit.onComplete;
        unit.preview!.Shutdown();
        unit.preview = null;
        unit.onComplete = null;
        unit.condition = Condition.Idling;
        report?.Invoke(unit.renderer?.render_texture);
    }

    static void SetupCameraTransform(Preview preview, Camera camera)
    {
        if (!preview.GetMapRadius(out var radius)) return;
        preview.root!.Angles = new(0, StageViewer.StageInitialAngleY, 0);
        camera.Node.Position =
            PreviewCamera.CalculateCameraTransform(camera, 2 * (float)radius * kFrustumWidthRate, StageViewer.CameraAngleX, kStageOffsetHeightRate);
        camera.Node.Rotation = PreviewCamera.LookingDown(StageViewer.CameraAngleX);
    }

    /// <summary>The picture of one stage, and what it takes to draw it.</summary>
    sealed class Unit
    {
        public Preview? preview = new();
        public RenderTextureBase? renderer = RenderTextureBase.Create();
        public Action<RenderTarget?>? onComplete;
        public Condition condition;
    }
}
