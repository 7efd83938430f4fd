namespace kernel;

/// <summary>What screens ask about tutorials.</summary>
public static class Tutorial
{
    /// <summary>Whether the active scene has a tutorial that the player has not finished.</summary>
    public static bool HasTutorial() => Global.scenemanager?.ExistsAvailableTutorial(out _) ?? false;
}
