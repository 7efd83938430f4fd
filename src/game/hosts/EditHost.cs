using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace scene;

/// <summary>The scene of the level editor, in which a course is built and tried. The back key does not leave it.</summary>
public class TessarunvaldForEdit : kx.gameplay.scene.Scene
{
    public HostedGame game { get; } = new(Modes.Game | Modes.Edit, id => kernel.SceneManager.RequestReplaceScene(id));

    protected override bool BeforeLoad()
    {
        com.outgame.basic.Utility.TermComponentAll();
        game.Start(camera);
        return true;
    }

    protected override bool AfterLoad()
    {
        game.Drive();
        return game.IsSettled;
    }

    protected override void Process() => game.Process();
    protected override void FixedProcess() => game.FixedProcess();
    protected override void LateProcess() => game.LateProcess();

    protected override void Term()
    {
        game.Term();
        base.Term();
    }
}
