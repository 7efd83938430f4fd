/*
 * Creates a bare rectangle without widgets, of zero size until SetRect or SetOffset changes that.
 */
using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>A rectangle that shows nothing.</summary>
public class Empty : ComponentBase
{
    public const string EMPTY_GAME_OBJECT_NAME = "dynamic_empty";

    public override bool Create(Node? parent) => CreateGameObject(parent, EMPTY_GAME_OBJECT_NAME, Vec2.Zero);
}
