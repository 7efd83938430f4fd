/*
 * Offers music, effect and jingle controls as static methods without arguments, so that one array
 * can bind them to the buttons. OnCreated binds them and notes the master volumes. OnDestroyed
 * brings the sound system back if it was disposed of, stops what plays, ends a fade and restores
 * those volumes. SoundTestCreator only creates the screen.
 */
using kx.gameplay.sound;
using Zarvo.Engine;

namespace sample.soundtest;

/// <summary>The screen of <see cref="SoundTest"/>.</summary>
public sealed class SoundTestCreator : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/SoundTest/sound_test";

    public override string GetPrefabName() => kPrefabName;

    protected override void OnAwake() => Create();
}

/// <summary>Plays, pauses, fades and stops music, an effect and a jingle. It leaves the sound as it found it.</summary>
public sealed class SoundTest : Behaviour
{
    const string kBGM1 = "sound/bgm/bgm_selectstage", kBGM2 = "sound/bgm/bgm_tour_ingame";
    const string kSE = "sound/se/se_result_success", kJingle = "sound/jingle/jingle_cutin_clear_stage";
    const float kFadeSeconds = 5;

    /// <summary>The operations in the order of their buttons.</summary>
    public static readonly Action[] Operations =
    [
        BGM1Play, BGM1Stop, BGMPause, BGM2Play, BGM2Stop, BGMUnPause, BGMFadeStart, BGMFadeEnd, BGMStopAll,
        BGMVolumeMax, BGMVolumeHalf, BGMVolumeMin, SEVolumeMax, SEVolumeHalf, SEVolumeMin,
        SEPlay, SEStop, SEPause, JinglePlay, JingleStop, SEUnPause, SoundDispose, SoundInit,
    ];

    (float Music, float Effects) volumes_;

    /// <summary>
    /// Needs the manager to exist, which is why OnCreated and OnDestroyed test the global for null
    /// before they use this.
    /// </summary>
    static SoundManager Sounds => kernel.Global.soundmanager!;

    public static void SoundInit()
    {
        // Initialises only when there is no sound system, so a second call does nothing.
        if (!SoundSystem.Exists) Settings.Init();
    }

    public static void SoundDispose() => Settings.Dispose();
    public static void BGMFadeStart() => Sounds.BGM.FadeStart(kFadeSeconds, decreaseRate: 1);
    public static void BGMFadeEnd() => Sounds.BGM.FadeEnd(kFadeSeconds);
    /// <summary>
    /// This track asks for other music to stop, while the second one does not. Played in the order
    /// 1, 2 they can be heard together; in the order 2, 1 only the first remains.
    /// </summary>
    public static void BGM1Play() => Sounds.BGM.Play(kBGM1, stopOther: true);
    public static void BGM2Play() => Sounds.BGM.Play(kBGM2, stopOther: false);
    public static void BGM1Stop() => Sounds.BGM.Stop(kBGM1);
    public static void BGM2Stop() => Sounds.BGM.Stop(kBGM2);
    public static void BGMStopAll() => Sounds.BGM.StopAll();
    public static void BGMPause() => Sounds.BGM.PauseAll();
    public static void BGMUnPause() => Sounds.BGM.UnPauseAll();
    public static void SEPlay() => Sounds.SE.Play(kSE);
    public static void SEStop() => Sounds.SE.Stop(kSE);
    public static void SEPause() => Sounds.SE.PauseAll();
    public static void SEUnPause() => Sounds.SE.UnPauseAll();
    public static void JinglePlay() => Sounds.Jingle.Play(kJingle);
    public static void JingleStop() => Sounds.Jingle.Stop(kJingle);
    /// <summary>
    /// The volume buttons use 1, 0.5 and 0 of the master volume, for the music here and for the
    /// effects below.
    /// </summary>
    public static void BGMVolumeMax() => Sounds.BGM.ChangeMasterVolume(1);
    public static void BGMVolumeHalf() => Sounds.BGM.ChangeMasterVolume(0.5f);
    public static void BGMVolumeMin() => Sounds.BGM.ChangeMasterVolume(0);
    public static void SEVolumeMax() => Sounds.SE.ChangeMasterVolume(1);
    public static void SEVolumeHalf() => Sounds.SE.ChangeMasterVolume(0.5f);
    public static void SEVolumeMin() => Sounds.SE.ChangeMasterVolume(0);

    protected override void OnCreated()
    {
        Node.BindButtons(Operations);
        // The volumes are read before a button can change them; without a manager there is nothing
        // to note.
        if (kernel.Global.soundmanager != null) volumes_ = (Sounds.BGM.GetMasterVolume(), Sounds.SE.GetMasterVolume());
    }

    protected override void OnDestroyed()
    {
        if (kernel.Global.soundmanager == null) return;
        // The dispose button may have been the last one pressed, and the calls below need the
        // sound system.
        SoundInit();
        // Everything is stopped before the volumes return, so a track that was tested at 0 does
        // not become loud on the way out.
        BGMStopAll();
        // A paused jingle would keep the music of the game lowered.
        Sounds.SE.StopAll();
        // With 0 seconds the fade ends at once, where the button takes kFadeSeconds.
        Sounds.BGM.FadeEnd(0);
        Sounds.BGM.ChangeMasterVolume(volumes_.Music);
        Sounds.SE.ChangeMasterVolume(volumes_.Effects);
    }
}
