using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The hearts of version 1, inside the stroke counter.</summary>
public sealed class Stamina : hud.Stamina
{
    protected override bool GetStaminaBarRoot(out RectNode bar_root) => Find("shotcount/shotcount_root", out bar_root);
}
