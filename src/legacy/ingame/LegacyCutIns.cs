namespace com.ingame.hud.cutin;

/// <summary>The banner of a game that was lost.</summary>
public sealed class GameOver : CutIn
{
    protected override string GetPrefabName() => "gui_prefab/ingame/cutin/game_gameover/game_gameover_cutin";
    protected override string GetJingleName() => "sound/jingle/jingle_cutin_gameover";
}

/// <summary>The banner of a ball in the cup.</summary>
public sealed class Goal : CutIn
{
    protected override string GetPrefabName() => "gui_prefab/ingame/cutin/game_goal/game_goal_cutin";
    protected override string GetJingleName() => "sound/jingle/jingle_cutin_goal";
}

/// <summary>The banner of a ball that reached the cup with the first stroke.</summary>
public sealed class HoleInOne : CutIn
{
    protected override string GetPrefabName() => "gui_prefab/ingame/cutin/game_hole_in_one/game_hole_in_one_cutin";
    protected override string GetJingleName() => "sound/jingle/jingle_cutin_hio";
}

/// <summary>The banner at the start of a game; it has no jingle.</summary>
public sealed class Start : CutIn
{
    protected override string GetPrefabName() => "gui_prefab/ingame/cutin/game_start/game_start_cutin";
}
