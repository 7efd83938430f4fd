using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The hearts of version 0, in a bar of their own.</summary>
public sealed class Stamina : hud.Stamina
{
    protected override bool GetStaminaBarRoot(out RectNode bar_root) => Find("stamina_bar/stamina_bar_root", out bar_root);
}
