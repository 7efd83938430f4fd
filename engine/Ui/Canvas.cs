namespace Zarvo.Engine;

public enum CanvasMode
{
    /// <summary>One unit is one pixel of the virtual screen, origin bottom left.</summary>
    Overlay,
    /// <summary>Fills the camera's view at <see cref="Canvas.Distance"/>.</summary>
    Camera,
    /// <summary>Stands where its node stands.</summary>
    World,
}

public enum CanvasScale { Constant, Match, Expand }

/// <summary>Draws the widgets below it, in tree order.</summary>
public sealed class Canvas : Behaviour
{
    public CanvasMode Mode { get; set; }
    public Camera? Camera { get; set; }
    public float Distance { get; set; } = 100;

    /// <summary>Of equal orders the one set last is on top. Inside another canvas: an order of its own, when set.</summary>
    public int? Order { get; set; }
    /// <summary>False lets touches pass.</summary>
    public bool TakesTouches { get; set; } = true;

    public CanvasScale Scaling { get; set; }
    public float ScaleFactor { get; set; } = 1;
    public Vec2 Reference { get; set; } = new(640, 1136);
    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match { get; set; }

    /// <summary>Pixels per unit, as it is now.</summary>
    public float Scale => throw new NotImplementedException();
    /// <summary>The outermost canvas above, or itself.</summary>
    public Canvas Root => throw new NotImplementedException();

    /// <summary>Settles the layout at once instead of at the end of the step.</summary>
    public static void LayoutNow() => throw new NotImplementedException();

    // For the draw list. In overlay mode the world below a canvas is the virtual screen: one unit is one pixel.

    /// <summary>All that draw by themselves: visible, outermost or with an order of their own.</summary>
    internal static IReadOnlyList<Canvas> Drawn => throw new NotImplementedException();
    internal CanvasPicture Picture => throw new NotImplementedException();
    /// <summary>When the order was last set; of equal orders the higher one is on top.</summary>
    internal long OrderSet => throw new NotImplementedException();
    /// <summary>The drawn canvas to which a node belongs: models and particles are drawn right after it.</summary>
    internal static Canvas? Above(Node node) => throw new NotImplementedException();
}
