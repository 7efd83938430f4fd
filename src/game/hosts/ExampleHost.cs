/*
 * Loads the stage's level file, starts a replay from its bytes and, once the game has settled,
 * tells its root to play the example.
 */
using kx.resource;
using Zarvo.Engine;
using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace scene;

/// <summary>The scene that plays back the example play inside the level file of a stage.</summary>
public class TessarunvaldForExample() : HostScene(Modes.Game | Modes.Replay)
{
    Instance<Bytes>? level_;

    static state.ingame.GamePlay Session => kernel.Global.statesystem!.ingame_gameplay;

    protected override bool SceneBaseBeforeLoad()
    {
        com.outgame.basic.Utility.TermComponentAll();
        if (Session.example_stage_filename is { Length: > 0 } path) level_ ??= Api.LoadRequest<Bytes>(path, ResourceErrorAction.Title, null);
        // False only while a request is loading; without a filename level_ is null, and a null
        // binary goes on to InitReplayWithExample.
        if (level_?.load_finish == false) return false;
        var binary = (level_?.resource_object?.asset as Bytes)?.Data;
        if (binary == null) kx.Log.Error(dna.LogChannel.kScene, "failed to get text asset");
        // A failed game counts as settled too, so the loading of the scene still ends.
        if (Session.InitReplayWithExample(binary) && Session.InitDefaultRadii()) game.Start(camera);
        else game.Fail();
        return true;
    }

    protected override bool SceneBaseAfterLoad()
    {
        if (!base.SceneBaseAfterLoad()) return false;
        // After a failure root is null, and this does nothing.
        game.root?.NotifyPlayExample();
        return true;
    }

    protected override void SceneBaseTerm()
    {
        base.SceneBaseTerm();
        Api.DisposeInstance(level_);
        level_ = null;
    }
}
