using kx.frontend.gui;
using Zarvo.Engine;

namespace com.asmeditor.hud;

/// <summary>Turns a copy of a template into a canvas that is seen through the editor's camera.</summary>
public abstract class Canvas : Component
{
    /// <summary>Just behind the camera's near plane.</summary>
    const float kPlaneDistance = 5.1f;

    public Node? prefab { get; set; }
    public RootCanvasBase? canvas { get; set; }
    public Animator? animator { get; set; }

    /// <summary>False for a template without a canvas on its root.</summary>
    public bool CreateCanvas(Node prefab_instance, Zarvo.Engine.Camera camera, Node? parent)
    {
        Morsk.Assert(prefab_instance != null, "invalid variables");
        prefab = prefab_instance;
        canvas = prefab.TryGet<RootCanvasBase>(out var own) ? own : prefab.Add<RootCanvasBase>();
        animator = prefab.TryGet<Animator>(out var found) ? found : null;
        if (canvas.canvas is not { } drawn) return false;
        if (parent != null)
        {
            prefab.SetParent(parent, keepWorld: false);
            prefab.Position = Vec3.Zero;
        }
        drawn.Camera = camera;
        drawn.Mode = CanvasMode.Camera;
        drawn.Distance = kPlaneDistance;
        AttachGUI();
        return true;
    }

    public void SetActive(bool active) => prefab?.Active = active;

    /// <summary>Called once the canvas is made.</summary>
    protected virtual void AttachGUI() { }

    /// <summary>The nodes stay in the scene.</summary>
    protected override void Term()
    {
        prefab = null;
        canvas = null;
        animator = null;
    }
}
