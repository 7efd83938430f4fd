using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>An overlay canvas of the design size that is built in code, for developer screens.</summary>
public class CanvasBase
{
    public const string DEFAULT_LAYER_NAME = "UI";

    public RectNode? game_object { get; private set; }

    /// <summary>False when it exists already.</summary>
    public virtual bool Create(string name)
    {
        if (game_object != null) return false;
        var design = System.GetInstance();
        game_object = World.Add(new RectNode(name) { Layer = Math.Max(0, Layers.Find(DEFAULT_LAYER_NAME)) }
            .With(new Canvas { Scaling = CanvasScale.Expand, Reference = new(design.screen_width, design.screen_height) }));
        return true;
    }

    public virtual bool SetCanvasSortOrder(int order)
    {
        game_object?.Get<Canvas>().Order = order;
        return game_object != null;
    }

    public virtual void Destroy()
    {
        game_object?.Destroy();
        game_object = null;
    }
}
