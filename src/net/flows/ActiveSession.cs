namespace apinetwork;

/// <summary>The states of the running session that flows and stores work on. Asking for one without a session is an error of the caller.</summary>
public static class ActiveSession
{
    public static State.System System
    {
        get
        {
            Morsk.Assert(kernel.Global.statesystem != null, "kernel.Global.statesystem is null");
            return kernel.Global.statesystem;
        }
    }

    public static state.User User => System.user;
    public static state.UserAuth Auth => System.userAuth;
    public static state.Config Config => System.config;
    public static state.SoloPlayData SoloPlayData => System.soloPlayData;

    /// <summary>The server's time in seconds since 1970.</summary>
    public static long Now => kx.gameplay.unixtime.Manager.GetInstance().GetNowTime();

    public static void ChangeLogin(Action<dna.UserAuth> change)
    {
        var login = Auth.GetData();
        change(login);
        Auth.SetData(login);
    }
}
