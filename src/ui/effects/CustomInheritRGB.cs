using Zarvo.Engine;

/// <summary>Tints the widgets below an image with that image's colour while it differs from its first one. Alpha is not passed on.</summary>
public class CustomInheritRGB : Behaviour
{
    /// <summary>The image whose colour is passed on. Unless set, it is the one on this node.</summary>
    public Image? ParentImage;

    (Widget Widget, Colour Tint)[] followers_ = [];
    Colour initial_color_;
    bool set_initialize_;

    protected override void OnCreated()
    {
        if (ParentImage == null) TryGet(out ParentImage);
        initial_color_ = ParentImage?.Colour.WithAlpha(1) ?? Colour.White;
        followers_ = [.. Node.All<Widget>(activeOnly: true).Skip(1).Select(widget => (widget, widget.Tint))];
    }

    protected override void Update()
    {
        if (!ParentImage.Exists()) return;
        var colour = ParentImage.Colour;
        var differs = colour.WithAlpha(1) != initial_color_;
        if (!differs && !set_initialize_) return;
        set_initialize_ = differs;
        foreach (var (widget, tint) in followers_) widget.Tint = differs ? colour.WithAlpha(widget.Tint.A) : tint;
    }
}
