using scene;

namespace Zarvo.Tests.journeys;

// The parts that many journeys have in common.
sealed partial class Journey
{
    /// <summary>Starts the program at the title, without the movies, and goes home.</summary>
    public static Journey StartAtHome([System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var player = Start(OpenTitle, name);
        try { player.GoesHomeFromTitle(); }
        catch
        {
            player.Dispose();
            throw;
        }
        return player;
    }

    /// <summary>Follows the link of the first notice. Only a shared server has it.</summary>
    public void GoesToBattlesFromHome()
    {
        Tap("News");
        Tap("Battle a friend!");
        Tap("Take me there");
    }

    public static void OpenTitle() => kernel.SceneManager.RequestReplaceScene(IDs.kTitle);

    /// <summary>Taps the title, accepts what has not been accepted yet, and closes the notice that is shown when there is no lesson.</summary>
    public void GoesHomeFromTitle()
    {
        Reaches(IDs.kTitle);
        var isNew = kernel.Global.statesystem!.user.GetUserTermsProgress() == 0;
        Tap("Click to tee off!");
        foreach (var title in isNew ? ["Terms of use", "Privacy"] : Array.Empty<string>())
        {
            Sees(title);
            Tap("Accept");
        }
        Reaches(IDs.kHome);
        if (!isNew || HasTutorials) return;
        Tap("CancelButton");
        Until(() => !IsShown("CancelButton") && kernel.Global.scenemanager!.GetBusyReason() == null);
    }
}
