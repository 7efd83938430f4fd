using kx.gameplay.com;

namespace State;

/// <summary>What lives as long as the session, whatever screen is shown. A restart makes a new one.</summary>
public class System
{
    public Set<rna.GlobalCOM.Type>? global_com_manager { get; private set; }
    /// <summary>The tables that games are made of.</summary>
    public state.ingame.Database? ingame_database { get; private set; }
    public state.UserAuth? userAuth { get; private set; }
    public state.User? user { get; private set; }

    public bool Init()
    {
        Morsk.Assert(global_com_manager == null, "Do already initialized");
        global_com_manager = new();
        ingame_database = new();
        ingame_database.Init();
        userAuth = new();
        user = new();
        return global_com_manager.Init((int)rna.GlobalCOM.Type.Max);
    }

    public void Term()
    {
        global_com_manager?.Term();
        global_com_manager = null;
        ingame_database?.Term();
        ingame_database = null;
        userAuth = null;
        user = null;
    }
}
