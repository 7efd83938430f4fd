namespace scene;

public partial class Home
{
    /// <summary>The pages of the carousel. Each has the number of the scene that it leads to.</summary>
    public enum MainMenuNo { eSingle = IDs.kSingleAreaSelect, eTour = IDs.kTourTop }

    /// <summary>The scene's state; eGameStart is the arrival from the title.</summary>
    public enum HomeState { eOther, eGameStart }
}
