using act.map;
using com.gui;
using hid.touch;
using kx.resource;
using resource;
using Zarvo.Engine;

namespace com.outgame.stagepreview;

/// <summary>Shows one of a list of stages as a model, around which the player turns the camera by dragging and zooms by pinching.</summary>
public class StageViewer : Component
{
    public const float CameraAngleX = 40, StageInitialAngleY = -45;

    const float PixelsPerDegree = 3;
    /// <summary>A level is built in many short steps; at one a frame the player would see the wait.</summary>
    const int LoadingStepsPerFrame = 6;

    public enum PreviewType { Single, Tour }

    readonly hid.touch.Manager _touch_manager = new();
    readonly Dictionary<Preview, Vec3> _framed = [];
    Preview[] _previews = [];
    /// <summary>The files of all stages, held so that a tap need not wait for them.</summary>
    Resource<Bytes>[] _files = [];
    string?[] _stage_paths = [];
    int[] _stage_Ids = [];
    Camera? _camera;
    /// <summary>Where the camera stands before the player has moved it; null until the current stage is shown.</summary>
    Vec3? _default_position;
    int _current_preview_index = -1;
    bool _is_need_update_preview;
    Action? _on_completed_load_stage;

    /// <summary>What widgets take at each side of the screen, in its pixels. The stage is framed in the rest.</summary>
    public Border Margins { get; set; }

    public void SetupStageViewer(Camera? camera, IEnumerable<string?>? stage_paths, IEnumerable<int> stage_Ids)
    {
        if (camera == null || stage_paths == null) UiLog.Fatal("Any parameter is null.");
        else if (_camera != null) UiLog.Error("すでに初期化している");
        else
        {
            _camera = camera;
            _stage_paths = [.. stage_paths];
            _stage_Ids = [.. stage_Ids];
            _previews = Array.ConvertAll(_stage_paths, _ => new Preview());
            _files = [.. _stage_paths.OfType<string>().Select(Load)];
            camera.Node.Rotation = PreviewCamera.LookingDown(CameraAngleX);
            SetupGestures();
        }
    }

    /// <param name="on_completed_load_stage">Called once, when the stage is shown or could not be loaded.</param>
    public void ShowSingleStage(int preview_index, Action? on_completed_load_stage) =>
        _ShowStage(preview_index, PreviewType.Single, on_completed_load_stage);

    public void ShowTourStage(int preview_index, Action? on_completed_load_stage) =>
        _ShowStage(preview_index, PreviewType.Tour, on_completed_load_stage);

    public void _ShowStage(int preview_index, PreviewType preview_type, Action? on_completed_load_stage)
    {
        // Whoever waits for a stage that is no longer wanted is answered with the new one.
        _on_completed_load_stage += on_completed_load_stage;
        if (GetPreview(preview_index) is not { } preview)
        {
            OnCompletedLoadStage();
            return;
        }
        _current_preview_index = preview_index;
        _is_need_update_preview = true;
        _default_position = null;
        if (preview.preview_state != Preview.States.Unknown) return;
        var motif = preview_type == PreviewType.Single
            ? data.SoloStageStore.GetMotifId(_stage_Ids[preview_index])
            : tour.stagelist.StagePreview.GetMotifId(preview_index, (int)dna.Map.kDefaultMotifId);
        preview.RequestLoadMap(_stage_paths[preview_index], motif);
    }

    public void OnCompletedLoadStage()
    {
        var report = _on_completed_load_stage;
        _on_completed_load_stage = null;
        report?.Invoke();
    }

    public Preview? GetPreview(int preview_index)
    {
        if (preview_index >= 0 && preview_index < _previews.Length) return _previews[preview_index];
        UiLog.Error(_camera == null ? "_previews is null." : "preview_index out of range.");
        return null;
    }

    protected override bool WaitLoading() => _camera != null;

    protected override void Process()
    {
        _touch_manager.Process();
        UpdatePreview();
    }

    protected override void Term()
    {
        _touch_manager.RemAllGesture();
        _touch_manager.Term();
        foreach (var preview in _previews) preview.Shutdown();
        foreach (var file in _files) file.Term();
        _previews = [];
        _files = [];
        _camera = null;
        _on_completed_load_stage = null;
    }

    static Resource<Bytes> Load(string path)
    {
        Resource<Bytes> file = new();
        file.LoadRequest(path, ResourceErrorAction.Nothing);
        return file;
    }

    void SetupGestures()
    {
        GesturePan pan = new();
        pan.BeganEvent += RotationByPan;
        pan.RecognizingEvent += RotationByPan;
        pan.EndedEvent += RotationByPan;
        GesturePinch pinch = new();
        pinch.RecognizingEvent += ScalingByPinch;
        pinch.EndedEvent += ScalingByPinch;
        _touch_manager.Init(2);
        _touch_manager.AddGesture(pan);
        _touch_manager.AddGesture(pinch);
    }

    void UpdatePreview()
    {
        for (var i = 0; i < _previews.Length; i++)
        {
            var preview = _previews[i];
            if (preview.preview_state == Preview.States.Unknown) continue;
            preview.UpdateCOM();
            for (var step = 1; step < LoadingStepsPerFrame && preview.preview_state == Preview.States.Loading; step++) preview.UpdateCOM();
            // The model before stays until the next one is there.
            if (i != _current_preview_index || !_is_need_update_preview || preview.preview_state == Preview.States.Loading) continue;
            _is_need_update_preview = false;
            foreach (var other in _previews) other.SetVisible(other == preview && other.preview_state == Preview.States.Completed);
            if (preview.preview_state == Preview.States.Completed) Frame(preview);
            OnCompletedLoadStage();
        }
    }

    void Frame(Preview preview)
    {
        preview.root!.Angles = new(0, StageInitialAngleY, 0);
        _camera!.Node.Rotation = PreviewCamera.LookingDown(CameraAngleX);
        if (!_framed.TryGetValue(preview, out var position))
        {
            var width = (float)Screen.Width;
            var height = (float)Screen.Height;
            PreviewCamera.Fit(_camera, preview.root, new(
                Margins.Left / width, Margins.Bottom / height,
                1 - (Margins.Left + Margins.Right) / width, 1 - (Margins.Bottom + Margins.Top) / height));
            _framed[preview] = position = _camera.Node.Position;
        }
        _default_position = position;
        _camera.Node.Position = position;
    }

    void RotationByPan(GesturePan pan)
    {
        if (_default_position == null || _camera?.Node is not { } eye) return;
        var turn = Quaternion.About(Vec3.Up, pan.delta_translation.X / PixelsPerDegree);
        eye.Position = turn * eye.Position;
        eye.Rotation = (turn * eye.Rotation).Normalized;
    }

    void ScalingByPinch(GesturePinch pinch)
    {
        if (_default_position is { } framed) PreviewCamera.Zoom(_camera!, framed, pinch.delta_scale);
    }
}
