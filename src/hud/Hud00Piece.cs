namespace com.tessarunvald.ui.game.hud00;

public partial class Piece
{
    /// <summary>The slices of the round shot menu.</summary>
    public enum Pizzas { Grounder, Fly, Shoot, Max }
}
