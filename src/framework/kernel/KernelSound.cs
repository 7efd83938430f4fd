/*
 * Passes each interface sound on to the player found among the global COMs, with no state of its
 * own.
 */
namespace kernel;

/// <summary>Plays the interface sounds; does nothing while there is no sound player.</summary>
public static class Sound
{
    public static void NotifyProceed() => Player?.NotifyProceed();
    public static void NotifyRetire() => Player?.NotifyRetire();
    public static void NotifyCancel() => Player?.NotifyCancel();
    public static void NotifyFocus() => Player?.NotifyFocus();
    public static void NotifyPlay() => Player?.NotifyPlay();
    public static void NotifyPlayTessarunvald() => Player?.NotifyPlayTessarunvald();
    public static void NotifyAchievedMission() => Player?.NotifyAchievedMission();
    public static void NotifyPaging() => Player?.NotifyPaging();

    /// <summary>
    /// Looked up anew for each sound and not kept, so a player that is registered later or replaced
    /// serves the very next call.
    /// </summary>
    static com.sound.Player? Player => COM.TryGetCOM<com.sound.Player>(rna.GlobalCOM.Type.SoundPlayer, out var player) ? player : null;
}
