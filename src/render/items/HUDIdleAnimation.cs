/*
 * Plays an item's idle sequence in the HUD, with visibility switched separately from playback.
 * Initialize takes the item, whose path the base class loads; AfterLoad then gets a player,
 * collects the mesh drawers below the item node and hides the sequence. A filled drawer list is
 * the sign of readiness, so Play and Stop answer false before that and again after Term.
 */
using Zarvo.Engine;

namespace com.item;

/// <summary>An item as it moves in the HUD's item popup. It plays hidden until it is shown.</summary>
public sealed class HUDIdleAnimation : HUDAnimation
{
    public const string kItemNode = "item";

    Item? item_;
    List<MeshDrawer> renderers_ = [];

    /// <summary>
    /// Null before Initialize and for an item without an idle sequence; BeforeLoad then logs an
    /// error.
    /// </summary>
    protected override string? path => item_?.GetHUDIdleAnimationPath();

    public bool Initialize(Item? item)
    {
        if (item == null || IsCompletedInitialization()) return false;
        item_ = item;
        return (asm_manager_ = kernel.Global.asmmanager) != null;
    }

    public bool IsCompletedInitialization() => renderers_.Count > 0;

    /// <summary>Starts the sequence from the beginning, in front of the parent if one is given.</summary>
    public bool Play(Node? parent)
    {
        if (!IsCompletedInitialization()) return false;
        var root = animation_!.root!;
        if (parent != null)
        {
            root.SetParent(parent, keepWorld: false);
            root.Position = new(0, 0, -10);
        }
        root.Active = false;
        player_!.Play("play");
        return true;
    }

    public bool Stop() => IsCompletedInitialization() && player_!.Stop();

    public bool SetVisible(bool visible)
    {
        if (IsCompletedInitialization()) animation_!.SetVisible(visible);
        return IsCompletedInitialization();
    }

    public bool SetActive(bool is_active)
    {
        if (IsCompletedInitialization()) animation_!.SetActive(is_active);
        return IsCompletedInitialization();
    }

    public bool SetLayer(int layer) => animation_?.SetLayer(layer) ?? false;

    public bool SetModelSortingOrder(int sorting_order)
    {
        foreach (var renderer in renderers_) renderer.Order = sorting_order;
        return IsCompletedInitialization();
    }

    protected override bool AfterLoad()
    {
        // A player from an earlier call is kept instead of requesting another.
        if (!base.AfterLoad() || player_ == null && !RequestPlayer()) return false;
        if (animation_!.root!.Child(kItemNode) is not { } item) return Error("no item node found");
        renderers_ = item.All<MeshDrawer>();
        // SetVisible answers whether the drawer list is filled, so an item node without mesh
        // drawers ends in this error. The list must therefore be set first.
        return SetVisible(false) || Error("item model not found");
    }

    protected override void Term()
    {
        // Once the list is empty, the methods that check it no longer reach for the sequence,
        // which the base class destroys next.
        renderers_ = [];
        base.Term();
    }
}
