/*
 * Builds a clickable rectangle from a sliced image and a button widget. Create attaches both
 * through the base and then requests the sprite, which a callback fills in. The setters reach the
 * widgets through the base's Set, so they return false while no rectangle exists. Changing one
 * tint reads the whole block, replaces one field and writes the block back.
 */
using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>A button that is built in code.</summary>
public class ButtonBase : ComponentBase
{
    public const string BUTTON_GAME_OBJECT_NAME = "dynamic_button";
    public const float DEFAULT_BUTTON_WIDTH = 160, DEFAULT_BUTTON_HEIGHT = 30;

    public enum ColorType { Normal, Highlighted, Pressed, Disabled, Max }

    /// <summary>The tints of a button. Fingers do not hover, so the highlighted one is kept but never shown.</summary>
    public readonly record struct ColorBlock(Colour Normal, Colour Highlighted, Colour Pressed, Colour Disabled);

    /// <summary>
    /// The button widget is given only three tints, so this one is kept here. It outlasts Destroy
    /// and is still there after another Create.
    /// </summary>
    Colour highlighted_ = Colour.White;

    public override bool Create(Node? parent)
    {
        var image = new Image { Kind = ImageKind.Sliced };
        if (!CreateGameObject(parent, BUTTON_GAME_OBJECT_NAME, new(DEFAULT_BUTTON_WIDTH, DEFAULT_BUTTON_HEIGHT), image, new Button())) return false;
        // The callback holds this image rather than game_object, so a late sprite cannot land on a
        // rectangle created afterwards. If the sprite cannot be loaded, the image stays without
        // one.
        Builtin.GetBuiltinSprite(Builtin.Type.UISprite, sprite => image.Sprite = sprite);
        return true;
    }

    public virtual bool SetInteractable(bool interactable) => Set<Button>(button => button.Interactable = interactable);
    public virtual bool SetRaycastTarget(bool target) => Set<Image>(image => image.TakesTouches = target);
    public virtual bool SetClickEvent(Action? callback) => callback != null && Set<Button>(button => button.Clicked += callback);
    public virtual bool RemoveClickEvent(Action? callback) => callback != null && Set<Button>(button => button.Clicked -= callback);
    public virtual bool RemoveAllClickEvent() => Set<Button>(button => button.RemoveListeners());

    /// <summary>
    /// For Pressed, a block (N, H, P, D) is written back as (N, H, color, D). Max and undefined
    /// values return false and change nothing.
    /// </summary>
    public virtual bool SetTintColor(ColorType type, Colour color) => GetTintColor(out var block) && type switch
    {
        ColorType.Normal => SetTintColor(block with { Normal = color }),
        ColorType.Highlighted => SetTintColor(block with { Highlighted = color }),
        ColorType.Pressed => SetTintColor(block with { Pressed = color }),
        ColorType.Disabled => SetTintColor(block with { Disabled = color }),
        _ => false,
    };

    /// <summary>
    /// The block is deconstructed by position, so these targets must keep the order of ColorBlock's
    /// parameters.
    /// </summary>
    public virtual bool SetTintColor(ColorBlock block) =>
        Set<Button>(button => (button.NormalTint, highlighted_, button.PressedTint, button.DisabledTint) = block);

    /// <summary>Without a button it returns false and the usual tints.</summary>
    public virtual bool GetTintColor(out ColorBlock block)
    {
        // Without a rectangle, a fresh button that is attached to nothing supplies the default
        // tints.
        var button = game_object?.Get<Button>() ?? new();
        block = new(button.NormalTint, highlighted_, button.PressedTint, button.DisabledTint);
        return game_object != null;
    }

    /// <summary>
    /// The base calls this before it destroys the rectangle, while Set can still find the button.
    /// </summary>
    protected override void InheritanceDestroy() => RemoveAllClickEvent();
}
