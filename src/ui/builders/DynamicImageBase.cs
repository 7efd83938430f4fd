/*
 * Puts one image widget on a rectangle of its own and passes each setter's value on to it through
 * the base's Set, which returns false before Create and after Destroy.
 */
using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>An image that is built in code.</summary>
public class ImageBase : ComponentBase
{
    public const string IMAGE_GAME_OBJECT_NAME = "dynamic_image";

    /// <summary>
    /// The size starts at zero, so the caller has to give the rectangle an area.
    /// </summary>
    public override bool Create(Node? parent) => CreateGameObject(parent, IMAGE_GAME_OBJECT_NAME, Vec2.Zero, new Image());

    /// <summary>
    /// Null is accepted and replaces the current sprite.
    /// </summary>
    public virtual bool SetSourceImage(Sprite? sprite) => Set<Image>(image => image.Sprite = sprite);
    public virtual bool SetColor(float r, float g, float b, float a) => Set<Image>(image => image.Colour = new(r, g, b, a));
    public virtual bool SetMaterial(Material? material) => Set<Image>(image => image.Material = material);
    public virtual bool SetType(ImageKind type) => Set<Image>(image => image.Kind = type);
    public virtual bool SetPreserveAspect(bool preserve) => Set<Image>(image => image.KeepsAspect = preserve);
    public virtual bool SetRaycastTarget(bool target) => Set<Image>(image => image.TakesTouches = target);
}
