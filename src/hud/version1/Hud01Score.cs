using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The points of version 1, in a bar of their own.</summary>
public sealed class Score : hud.Score
{
    protected override bool GetNumberObject(out Node number_object) => Find("pt_bar/pt_bar_root/header_pt_base_number", out number_object);
}
