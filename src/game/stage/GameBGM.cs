/*
 * Chooses a track by the rule of the game: SingleTour takes the one of the level's motif, any
 * other rule the tour track.
 */
using rna.tessarunvald;

namespace com.tessarunvald.game;

/// <summary>Starts the music of the stage when a game starts; the editor stays silent.</summary>
public class BGM : COM
{
    const string kTourMusic = "sound/bgm/bgm_tour_ingame";

    /// <summary>
    /// True does not mean that music plays: Game with Edit, or a mode without Game, succeeds
    /// silently.
    /// </summary>
    public bool PlayMode(GameplayParameter.Modes mode) =>
        IsInitialized() && (!mode.HasFlag(GameplayParameter.Modes.Game) || mode.HasFlag(GameplayParameter.Modes.Edit) || PlayBGM());

    public bool PlayBGM()
    {
        if (!IsInitialized()) return false;
        var path = gameplay_parameter.rule == GameplayParameter.Rules.SingleTour
            ? data.SoloStageStore.GetBGMOfMotif(gameplay_parameter.level.motif.value)
            : kTourMusic;
        kernel.Global.soundmanager?.BGM.Play(path, stopOther: true);
        return true;
    }

    protected override bool SetupPhase() => true;
}
