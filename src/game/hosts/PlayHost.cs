using com.tutorial;
using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace scene;

/// <summary>The scene of a game that is played: a solo stage, a tour, a tutorial, a battle, or one of these resumed.</summary>
public class Tessarunvald() : HostScene(Modes.Game), IBeforePlayReceiver, eventhandler.IMemoryEventHandler
{
    public BeforePlayReceiverType GetTutorialType() => BeforePlayReceiverType.Tessarunvald;

    public bool BeforeTutorialPlay()
    {
        game.root?.NotifyBeforePlayTutorial();
        return game.root != null;
    }

    public void NotifyLowMemoryWarning() => game.root?.NotifyLowMemoryWarning();

    protected override bool HandleBackKeyForScene(out bool handled) => handled = game.PlayBackKey();

    protected override bool SceneBaseBeforeLoad()
    {
        if (HasOption(Options.HasTutorial)) kernel.Global.statesystem?.ingame_gameplay.ActivateTutorial();
        game.Start(camera);
        return true;
    }
}
