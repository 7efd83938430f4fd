namespace apinetwork.serverping;

/// <summary>Knows whether the player's day has ended, after which every change of scene pings.</summary>
public sealed class Scheduler : com.Component
{
    /// <summary>Whether a ping is due. The answer is false without a session.</summary>
    public bool CheckNeedSending(out bool needSending)
    {
        var user = kernel.Global.statesystem?.user;
        needSending = user != null && ActiveSession.Now >= user.TodaysEndDateTime;
        return user != null;
    }
}
