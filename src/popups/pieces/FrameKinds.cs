using com.gui;
using Zarvo.Engine;

namespace com.hud.popup.frame;

/// <summary>A frame whose child "frame" has another place in landscape.</summary>
public abstract class TurningFrame(Vec3 landscapePosition) : Frame
{
    Node? _frameTransform;
    Vec3 _initialLocalPosition;

    protected override bool SetupViewEventForFrame(Node root)
    {
        _frameTransform = root.Child("frame");
        if (_frameTransform == null) return UiLog.Fail($"Failed to find the object: frame in {GetFrameResourcePath()}");
        _initialLocalPosition = _frameTransform.Position;
        return true;
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation)
    {
        _frameTransform?.Position = orientation == ScreenOrientation.Portrait ? _initialLocalPosition : landscapePosition;
        return _frameTransform != null;
    }
}

/// <summary>
/// The frame of dialogs, with a positive and a negative button. In landscape it is smaller and moves down, to leave room for the figure on top.
/// </summary>
public class Cute() : TurningFrame(new(0, -80, 0))
{
    protected override Vec2 LandscapeSize => new(1440, 811);
    protected override float LandscapeMargin => 192;

    public override FrameType GetFrameType() => FrameType.Cute;
    protected override string GetFrameResourcePath() => "ui/popup/frame/popup_frame_cute";
}

/// <summary>The usual frame, with a close button. In landscape it moves to the middle of the screen.</summary>
public class Simple() : TurningFrame(Vec3.Zero)
{
    public override FrameType GetFrameType() => FrameType.Simple;
    protected override string GetFrameResourcePath() => "ui/popup/frame/popup_frame_simple";
}

/// <summary>The frame of popups during play, without buttons.</summary>
public class Tessarunvald : Frame
{
    public override float Dimming => 0.7f;

    public override FrameType GetFrameType() => FrameType.Tessarunvald;
    protected override string GetFrameResourcePath() => "ui/popup/frame/popup_frame_inpop";
}

/// <summary>A frame with a close button whose header stands above it.</summary>
public class Separate : Frame
{
    public override FrameType GetFrameType() => FrameType.Separate;
    protected override string GetFrameResourcePath() => "ui/popup/frame/popup_frame_separate";
}
