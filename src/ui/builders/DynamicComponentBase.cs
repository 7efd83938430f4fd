using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>The base of widgets that are built in code; each owns one rectangle. Before it is created every setter is false.</summary>
public abstract class ComponentBase
{
    public RectNode? game_object { get; private set; }

    /// <summary>False without a parent, and when it exists already.</summary>
    public abstract bool Create(Node? parent);

    public void Destroy()
    {
        InheritanceDestroy();
        game_object?.Destroy();
        game_object = null;
    }

    public virtual bool SetAnchoredPosition(float x, float y) => Set<RectNode>(rect => rect.Anchored = new(x, y));
    public virtual bool SetLocalRotation(float x, float y, float z, float w) => Set<RectNode>(rect => rect.Rotation = new(x, y, z, w));
    public virtual bool SetRotation(float x, float y, float z, float w) => Set<RectNode>(rect => rect.WorldRotation = new(x, y, z, w));
    public virtual bool SetLocalAngle(float x, float y, float z) => Set<RectNode>(rect => rect.Angles = new(x, y, z));
    public virtual bool SetAngle(float x, float y, float z) => Set<RectNode>(rect => rect.WorldAngles = new(x, y, z));
    public virtual bool SetRect(float width, float height) => Set<RectNode>(rect => rect.Size = new(width, height));
    public virtual bool SetPivot(float x, float y) => Set<RectNode>(rect => rect.Pivot = new(x, y));
    public virtual bool SetScale(float x, float y, float z) => Set<RectNode>(rect => rect.Scale = new(x, y, z));

    public virtual bool SetAnchor(float min_x, float min_y, float max_x, float max_y) =>
        Set<RectNode>(rect =>
        {
            rect.AnchorMin = new(min_x, min_y);
            rect.AnchorMax = new(max_x, max_y);
        });

    public virtual bool SetOffset(float min_x, float min_y, float max_x, float max_y) =>
        Set<RectNode>(rect =>
        {
            rect.OffsetMin = new(min_x, min_y);
            rect.OffsetMax = new(max_x, max_y);
        });

    protected virtual void InheritanceDestroy() { }

    /// <summary>Creates the rectangle in the middle of its parent, on the parent's layer.</summary>
    protected virtual bool CreateGameObject(Node? root, string name, Vec2 size, params ReadOnlySpan<Behaviour> widgets)
    {
        if (root == null || string.IsNullOrEmpty(name) || game_object != null) return false;
        game_object = new RectNode(name, size.X, size.Y) { Layer = root.Layer }.With(widgets);
        root.WithChildren(game_object);
        return true;
    }

    /// <summary>Changes the rectangle or a widget on it; false when there is none.</summary>
    protected bool Set<T>(Action<T> change) where T : class
    {
        if (game_object == null || !game_object.TryGet<T>(out var part)) return false;
        change(part);
        return true;
    }
}
