namespace apinetwork;

/// <summary>The login record of the running session, as answers change it.</summary>
public static class SavedLogin
{
    public static void Change(Action<dna.UserAuth> change)
    {
        var state = kernel.Global.statesystem?.userAuth;
        Morsk.Assert(state != null, "sUserAuth.GetData is null");
        var login = state.GetData();
        change(login);
        state.SetData(login);
    }
}
