namespace kernel;

/// <summary>What the session knows of the last game and of another try.</summary>
public static class Tessarunvald
{
    public static bool GetDNAResult([NotNullWhen(true)] out dna.ingame.Result? dnaResult) =>
        (dnaResult = Global.statesystem?.ingame_result.GetData()) != null;

    /// <summary>Whether the player has the lives to start the selected stage again.</summary>
    public static void CheckEnergyToRetry(out bool valid) => valid = Global.statesystem?.single.CanPlayStart() ?? false;
}
