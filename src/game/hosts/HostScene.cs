using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace scene;

/// <summary>A scene that shows a game. The game's whole start belongs to its loading, and its end leads back to the result scene.</summary>
public abstract class HostScene(Modes mode) : Scene
{
    public HostedGame game { get; } = new(mode, kernel.SceneManager.RequestRewindScene);

    protected override bool SceneBaseAfterLoad()
    {
        game.Drive();
        return game.IsSettled;
    }

    protected override void Process() => game.Process();
    protected override void FixedProcess() => game.FixedProcess();
    protected override void LateProcess() => game.LateProcess();
    protected override void SceneBaseTerm() => game.Term();
}
