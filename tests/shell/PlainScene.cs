using scene;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.shell;

/// <summary>An empty screen with a title and a button that leads home. It replaces every screen, so that the shell can be tested alone.</summary>
sealed class PlainScene : scene.outgame.Base
{
    Node? canvas;

    /// <summary>The scenes that have been loaded since the start, in order.</summary>
    public static List<IDs> Visited { get; } = [];

    public static Journey Start(IDs first, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        Visited.Clear();
        return Journey.Start(() => Open(first), name);
    }

    public static void Open(IDs first)
    {
        foreach (var id in Enum.GetValues<IDs>().Except([IDs.kUnknown, IDs.kStartup, IDs.kTourMission]))
            kernel.Global.scenemanager!.AddSceneCreator<PlainScene>(id);
        kernel.SceneManager.RequestReplaceScene(first);
    }

    protected override bool SceneBaseAfterLoad()
    {
        Visited.Add(kernel.Global.scenemanager!.active_scene_id);
        var button = Kit.Area("home", 260, 96, y: -200).With(new Image { Colour = Palette.Go }, new Button(), new com.hud.ButtonTrigger());
        button.Get<Button>().Clicked += () => RequestReplaceScene(IDs.kHome);
        canvas = World.Add(Kit.Stretch("plain").With(new Canvas())
            .WithChildren(Kit.Stretch("ground").With(new Image { Colour = Palette.SkyLow, TakesTouches = false }),
                Kit.Label("title", $"This is {Visited[^1]}", Kit.Regular(28), 400), button));
        return true;
    }

    protected override void SceneBaseTerm() => canvas?.Destroy();
}
