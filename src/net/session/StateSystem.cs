using kx.gameplay.com;

namespace State;

/// <summary>
/// What lives as long as the session, whatever screen is shown. A restart makes a new one. It is published only between
/// <see cref="Init"/> and <see cref="Term"/>, so whoever finds it in <see cref="kernel.Global"/> finds all its states.
/// </summary>
public class System
{
    public state.UserAuth userAuth { get; } = new();
    public state.User user { get; } = new();
    public state.SystemSettings systemSettings { get; } = new();
    public state.ServerVersion serverVer { get; } = new();
    public state.StageBlocks stageblocks { get; } = new();
    public state.LanguageVersion langageVer { get; } = new();
    public state.Single single { get; } = new();
    public state.Mission mission { get; } = new();
    public state.Replay replay { get; } = new();
    public state.SoloPlayData soloPlayData { get; } = new();
    public state.Tour tour { get; } = new();
    public state.BattleResult battleResult { get; } = new();
    /// <summary>The tables that games are made of.</summary>
    public state.ingame.Database ingame_database { get; } = new();
    public state.ingame.GamePlay ingame_gameplay { get; } = new();
    public state.ingame.Result ingame_result { get; } = new();
    public state.Config config { get; } = new();
    public state.BaseUrl baseUrl { get; } = new();
    public state.Home home { get; } = new();
    /// <summary>The services that outlive a change of screen; see <see cref="kernel.COM"/>.</summary>
    public Set<rna.GlobalCOM.Type>? global_com_manager { get; private set; }

    public bool Init()
    {
        Morsk.Assert(global_com_manager == null, "Do already initialized");
        global_com_manager = new();
        stageblocks.Init();
        user.Init();
        ingame_database.Init();
        systemSettings.Init();
        return global_com_manager.Init((int)rna.GlobalCOM.Type.Max);
    }

    public void Process() => user.Process();

    public void Term()
    {
        global_com_manager?.Term();
        global_com_manager = null;
        ingame_gameplay.Term();
        ingame_database.Term();
        stageblocks.Term();
        user.Term();
    }
}
