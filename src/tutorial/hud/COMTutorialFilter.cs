using Zarvo.Engine;

namespace com.tutorial;

/// <summary>Takes the touches on the barrier of a <see cref="RectangleFilter"/>, and passes those on one button through to it.</summary>
public class COMTutorialFilter : Behaviour, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    string? _filtering_canvasname, _filtering_objectname;
    /// <summary>The press began on the button.</summary>
    bool _is_dragging;
    Button? _filtering_button;
    CanvasMode _button_rendermode;

    [NotCopied]
    public Action? ClickFilteringObjectCallback { get; set; }

    /// <summary>A button that is attached already stays so until <see cref="Clear"/>.</summary>
    public bool RequestFilterForObject(string? canvasname, string? objectname)
    {
        if (string.IsNullOrEmpty(canvasname) || string.IsNullOrEmpty(objectname)) return false;
        _filtering_canvasname = canvasname;
        _filtering_objectname = objectname;
        return true;
    }

    public void Clear()
    {
        _filtering_button?.Clicked -= OnClickButton;
        _filtering_button = null;
        _filtering_objectname = null;
        _is_dragging = false;
    }

    public void OnPointerDown(PointerEvent e)
    {
        _is_dragging = IsOnUsableButton(e.Position);
        if (_is_dragging) _filtering_button!.OnPointerDown(e);
    }

    public void OnPointerClick(PointerEvent e)
    {
        var isClick = _is_dragging && IsOnUsableButton(e.Position);
        _is_dragging = false;
        // Sent to everybody on the button's node, so that its sound plays too.
        if (isClick) Pointer.Send<IPointerClick>(_filtering_button!.Node, e, static (taker, e) => taker.OnPointerClick(e));
    }

    public void OnPointerUp(PointerEvent e) => AttachButton()?.OnPointerUp(e);
    public void OnPointerEnter(PointerEvent e) => AttachButton()?.OnPointerEnter(e);
    public void OnPointerExit(PointerEvent e) => AttachButton()?.OnPointerExit(e);

    /// <summary>Whether a touch at this point of the screen reaches the button in the hole.</summary>
    public bool IsOnUsableButton(Vec2 point) =>
        AttachButton() is { IsRunning: true, Interactable: true } button
        && button.TryGet<Image>(out var image) && image is { Enabled: true, TakesTouches: true }
        && RectangleContainsScreenPoint(image.Rect, point);

    void OnClickButton() => ClickFilteringObjectCallback?.Invoke();

    Button? AttachButton()
    {
        if (_filtering_button.Exists() || _filtering_objectname == null) return _filtering_button;
        _filtering_button = null;
        foreach (var canvas in Canvas.Running)
        {
            if (canvas.Node.Name != _filtering_canvasname || canvas.Node.Find(_filtering_objectname) is not { } node) continue;
            if (node.TryGet(out _filtering_button)) _filtering_button.Clicked += OnClickButton;
            else kx.Log.Error(dna.LogChannel.kCOM, "not found button: " + _filtering_objectname);
            _button_rendermode = canvas.Root.Mode;
            break;
        }
        return _filtering_button;
    }

    bool RectangleContainsScreenPoint(RectNode rect, Vec2 point)
    {
        if (_button_rendermode == CanvasMode.Overlay) return rect.Contains(point, null);
        if (_button_rendermode == CanvasMode.Camera)
            return World.Find(kx.gameplay.scene.Camera.kCameraRootName) is { } camera && rect.Contains(point, camera.Get<Camera>());
        kx.Log.Error("not impl");
        return false;
    }
}
