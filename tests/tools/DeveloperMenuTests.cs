/*
 * Checks both sides of access to the developer tools: a developer can open each entry of
 * DeveloperTool.All and return to the list, while a player's request for any of their scenes is
 * refused.
 */
using sample;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.tools;

public class DeveloperMenuTests
{
    [Fact]
    public void Every_tool_opens_and_the_list_comes_back()
    {
        using var developer = Journey.StartAsDeveloper();
        foreach (var (i, tool) in DeveloperTool.All.Index())
        {
            developer.OpensTool(tool.Title);
            developer.Wait(0.5f);
            developer.Photograph("tool " + tool.Title);
            // Even positions leave through LeavesTool and odd ones with Escape, which exercises
            // both ways back.
            if (i % 2 == 0) developer.LeavesTool();
            else developer.Key(KeyCode.Escape);
        }
        developer.Sees("Developer tools");
    }

    [Fact]
    public void A_player_reaches_none_of_their_scenes()
    {
        using var player = Journey.Start(Journey.OpenTitle);
        player.Reaches(scene.IDs.kTitle);
        player.Expect("There is no class for the scene");
        Assert.All(DeveloperTool.All, tool => Assert.False(kernel.SceneManager.RequestReplaceScene(tool.SceneId)));
    }
}
