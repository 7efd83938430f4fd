using Engine = Zarvo.Engine;

namespace com.hud.component;

/// <summary>An image that can be shown and hidden.</summary>
public class Image() : Component(ComponentType.Image)
{
    public Engine.Image? image { get; private set; }

    public bool Initialize(Engine.Image? image)
    {
        if (this.image != null) return false;
        this.image = image;
        return image != null;
    }

    /// <summary>Switches the image's node on or off, with all below it.</summary>
    public bool SetActive(bool is_active)
    {
        image?.Node.Active = is_active;
        return image != null;
    }

    /// <summary>Switches the image alone on or off.</summary>
    public bool SetEnabled(bool is_enabled)
    {
        image?.Enabled = is_enabled;
        return image != null;
    }

    public override void Term() => image = null;
}
