using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The points of version 0, inside the target bar.</summary>
public sealed class Score : hud.Score
{
    protected override bool GetNumberObject(out Node number_object) =>
        Find("target_bar/target_bar_root/pt_bar/header_pt_base_number", out number_object);
}
