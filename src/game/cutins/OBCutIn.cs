namespace com.ingame.hud.cutin;

/// <summary>The banner of a ball that has left the course.</summary>
public class OB : CutIn
{
    protected override string GetPrefabName() => "ui/cutin/tessarunvald/game_ob/game_ob_cutin";
}
