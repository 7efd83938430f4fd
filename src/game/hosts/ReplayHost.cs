using com.ingame.replay;
using static kx.gameplay.language.MessageDefine;
using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace scene;

/// <summary>The scene that plays back the replay file which the screen before has left in the session.</summary>
public class TessarunvaldForReplay() : HostScene(Modes.Game | Modes.Replay)
{
    protected override bool SceneBaseBeforeLoad()
    {
        com.outgame.basic.Utility.TermComponentAll();
        if (kernel.Global.statesystem is not { replay: { binary: { } binary } holder, ingame_gameplay: var session }) return false;
        holder.Clear();
        var outcome = new Importer().CreateDNA(binary, out var replay);
        if (outcome.HasFlag(Importer.Results.VersionError)) game.Fail(message: TypeError.e_OldReplayText);
        // After a file that cannot be read the program starts over: its data may be at fault.
        else if (outcome.HasFlag(Importer.Results.Failure)) game.Fail(Restart);
        else if (session.InitReplay(replay) && session.InitDefaultRadii()) game.Start(camera);
        else game.Fail();
        return true;
    }

    static void Restart() => kernel.Global.entrypoint?.RequestRestart();
}
