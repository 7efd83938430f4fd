using System.Globalization;
using scene.transition;

namespace scene;

// What the scripts of tutorials can ask of home.
public partial class Home
{
    /// <summary>Starts a game of the tutorial.</summary>
    /// <param name="arguments">Stage id, stage option id, whether it is a free play, and the scene to return to.</param>
    public bool PlayTutorialPlay(string[]? arguments)
    {
        if (arguments is not [var stageText, var optionText, var freePlayText, var backScene]
            || !int.TryParse(stageText, CultureInfo.InvariantCulture, out var stageId)
            || !int.TryParse(optionText, CultureInfo.InvariantCulture, out var optionId)
            || !bool.TryParse(freePlayText, out var isFreePlay)) return Refuse("Invalid argument passed");
        if (!new StringParameterParser().Parse(backScene, out var map)) return Refuse("Failed to parse parameter");
        if (!new ParameterBuilder().Build(map, out var back)) return Refuse("Failed to parse backscene");
        if (!com.tutorial.Manager.PrepareTutorialGame(stageId, optionId, isFreePlay, back)) return Refuse($"Failed to prepare stage {stageId}");
        EventRequestChangeScene(IDs.kTessarunvald);
        return true;

        static bool Refuse(string reason)
        {
            kx.Log.Fatal(dna.LogChannel.kScene, $"[Tutorial] TutorialPlay: {reason}");
            return false;
        }
    }

    void AddTutorialFunctions()
    {
        AddTutorialFunction("TutorialPlay", (player, arguments) =>
        {
            if (!PlayTutorialPlay(arguments)) player.Resume();
        });
        AddTutorialFunction("OpenUserRegistration", (player, _) => com.popup.option.ProfileSettings.Open(isTutorial: true, () =>
        {
            // The answer that stores the name also pays the tutorial's reward.
            _header.UpdateHeaderInfo();
            player.Resume();
        }));
        AddTutorialFunction("OpenUserProfileName", (player, _) =>
            com.popup.profile.UserProfile.Open(global::state.User.GetUserId(), () => player.Resume(), isTutorial: true));
    }
}
