namespace kernel;

/// <summary>Gives the game access to the record of the play under way.</summary>
public static class UserConfig
{
    public static bool SetUserStateAsCompleted(dna.ingame.Result? result) => RunningPlay.End(result);
}
