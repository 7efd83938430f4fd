using kx.multiplay.gamemanagement;

namespace com.ingame;

/// <summary>Prepares the session for a game of one player on a level file.</summary>
public class Setup : Component
{
    public bool SetupSingle(string? stage_path)
    {
        if (stage_path == null) return false;
        var multiplayer = kernel.Global.multiplayer;
        Morsk.Assert(multiplayer != null, "not initialize");
        return multiplayer.Init(Multiplayer.TNetworkMode.kOffline) && kernel.Global.statesystem?.ingame_gameplay.InitStage(stage_path) == true;
    }
}
