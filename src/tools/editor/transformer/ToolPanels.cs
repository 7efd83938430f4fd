using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The panel of one tool of the transformer. It only reports its buttons.</summary>
public abstract class ToolPanel(string name) : EditPanel(name)
{
    public event Action? CloseEvent;

    protected override bool Connect() => OnClose(() => CloseEvent?.Invoke());
}

/// <summary>A tool panel with the buttons plus and minus.</summary>
public abstract class StepPanel(string name) : ToolPanel(name)
{
    public event Action? PlusEvent, MinusEvent;

    protected override bool Connect() => base.Connect() && OnClick("plus", () => PlusEvent?.Invoke()) && OnClick("minus", () => MinusEvent?.Invoke());
}

/// <summary>The panel that turns the pieces, each in its place or all about their middle.</summary>
public sealed class LevelRotation() : ToolPanel("level_rotation")
{
    const double kUnchosenOpacity = 0.5;

    public enum Modes { Simple, Collect }

    Modes mode_;
    Image simple_image_ = null!, collect_image_ = null!;

    public event Action<Modes>? ClockwiseEvent, LevorotationEvent;

    protected override bool Connect()
    {
        if (!base.Connect() || !GetWidget("simple", out simple_image_) || !GetWidget("collect", out collect_image_)) return false;
        Choose(Modes.Simple);
        return OnClick("clockwise", () => ClockwiseEvent?.Invoke(mode_)) && OnClick("levorotation", () => LevorotationEvent?.Invoke(mode_))
            && OnClick("simple", () => Choose(Modes.Simple)) && OnClick("collect", () => Choose(Modes.Collect));
    }

    void Choose(Modes mode)
    {
        mode_ = mode;
        SetOpacity(mode == Modes.Simple ? 1 : kUnchosenOpacity, simple_image_);
        SetOpacity(mode == Modes.Collect ? 1 : kUnchosenOpacity, collect_image_);
    }
}

/// <summary>The panel for the size of obstacles.</summary>
public sealed class LevelScale() : StepPanel("level_scale");

/// <summary>The panel for the height of lands.</summary>
public sealed class LandExtrude() : StepPanel("land_extrude");

/// <summary>The panel for the rise of the lands' shapes.</summary>
public sealed class LandStep() : StepPanel("land_step");

/// <summary>The panel for the height of targets above the ground. Obstacles always stand on it.</summary>
public sealed class GimmickHeight() : StepPanel("gimmick_height");

/// <summary>The panel shown while the ends of a bumper are dragged.</summary>
public sealed class LevelBumper() : ToolPanel("level_bumper");

/// <summary>The panel shown while the ends of a conveyor are dragged.</summary>
public sealed class LevelConveyor() : ToolPanel("level_conveyor");

/// <summary>The panel shown while the ends of a way are dragged.</summary>
public sealed class LevelWay() : ToolPanel("level_way");
