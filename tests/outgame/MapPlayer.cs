using System.Runtime.CompilerServices;
using scene;
using Zarvo.Tests.net;

namespace Zarvo.Tests.outgame;

/// <summary>Starts journeys with the real map and course list. The screens around them are empty ones, and plays are ended by code.</summary>
static class MapPlayer
{
    /// <param name="now">The time of the server; by default a day without an event.</param>
    public static Online Start(DateTimeOffset? now = null, [CallerMemberName] string name = "")
    {
        var ahead = (now ?? new(2030, 3, 20, 12, 0, 0, default)) - DateTimeOffset.UtcNow;
        using var clock = new ServerClock(() => ahead);
        var game = new Online(name: name);
        kernel.Global.scenemanager!.AddSceneCreator<SingleAreaSelect>(IDs.kSingleAreaSelect);
        kernel.Global.scenemanager.AddSceneCreator<SingleCourseSelect>(IDs.kSingleCourseSelect);
        // The real title screen would do this.
        com.outgame.basic.Utility.GetComponent<com.outgame.basic.BG>(rna.GlobalCOM.Type.OutGameBG)!.PlayIn();
        return game;
    }

    /// <summary>Clears all stages up to this one. The last play is not ended, like one that the stage list passes on.</summary>
    public static void ClearUpTo(this Online game, int lastStageId, int shots = 2)
    {
        for (var id = 1; id <= lastStageId; id++)
        {
            if (id > 1) Online.Single.ResultEnd();
            Online.Clear(id, shots);
            Assert.True(game.SendResult());
        }
    }

    public static void Open(this Online game, IDs id)
    {
        kernel.SceneManager.RequestReplaceScene(id);
        game.Player.Reaches(id);
    }
}
