using com.gui;
using Zarvo.Engine;

namespace com.hud.popup.frame;

/// <summary>The frame of dialogs, with a positive and a negative button.</summary>
public class Cute : Frame
{
    public override FrameType GetFrameType() => FrameType.Cute;
    protected override string GetFrameResourcePath() => "ui/popup/frame/popup_frame_cute";
}

/// <summary>The usual frame, with a close button. In landscape it moves to the middle of the screen.</summary>
public class Simple : Frame
{
    Node? _frameTransform;
    Vec3 _initialLocalPosition;

    public override FrameType GetFrameType() => FrameType.Simple;
    protected override string GetFrameResourcePath() => "ui/popup/frame/popup_frame_simple";

    protected override bool SetupViewEventForFrame(Node root)
    {
        if ((_frameTransform = root.Child("frame")) == null) return UiLog.Fail($"Failed to find the object: frame in {GetFrameResourcePath()}");
        _initialLocalPosition = _frameTransform.Position;
        return true;
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation)
    {
        _frameTransform?.Position = orientation == ScreenOrientation.Portrait ? _initialLocalPosition : Vec3.Zero;
        return _frameTransform != null;
    }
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
