namespace com.tessarunvald.ui.game.hud00;

public partial class Controller
{
    /// <summary>The widgets of the in-game HUD.</summary>
    public enum Components
    {
        Ability, Camera, FrontSpin, Handle, Item, Pause, Score, SideSpin, Stamina, Target, Piece, Wind, Pull, SelectAbilities, Spin,
        Stroke, Max,
    }
}
