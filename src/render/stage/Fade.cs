/*
 * Plays one of two loaded sequences over the view and tracks which one is running. Setup waits for
 * the ASM manager, loads both sequences, then creates a player for each and subscribes to its
 * completion. PlayScene sets active_player, and OnCompletedPlay clears it again.
 */
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.game;

/// <summary>Fades the view of a game out and in. A fade-out stays until a fade-in has finished.</summary>
public sealed class Fade : AssetRender<Fade.Resources>
{
    public enum Resources { FadeIn, FadeOut, Max }
    public enum Players { Unknown, FadeIn, FadeOut, Max }

    readonly Dictionary<Players, (Sequence asm, asm.Player player)> fades_ = [];

    /// <summary>The fade that was started last and has not finished.</summary>
    public Players active_player { get; private set; }

    // The sequences decide how long they take.
    public bool PlayFadeIn(double time) => PlayScene(Players.FadeIn);
    public bool PlayFadeOut(double time) => PlayScene(Players.FadeOut);

    public bool PlayScene(Players scene)
    {
        // The state changes only after Play has succeeded, so a refused start leaves the running
        // fade as the active one.
        if (!IsInitialized() || !fades_.TryGetValue(scene, out var fade) || !fade.player.Play(kPlay)) return false;
        active_player = scene;
        return true;
    }

    protected override bool SetupPhase() => AddInitializePhases(WaitForASMManagerPhase) && AddLoadPhases() && AddInitializePhases(CreateASMPhase);

    protected override bool RequestResources() =>
        LoadASM(Resources.FadeIn, "asm/ingame/asm_fade_in") && LoadASM(Resources.FadeOut, "asm/ingame/asm_fade_out");

    protected override void Shutdown()
    {
        fades_.Clear();
        active_player = Players.Unknown;
        base.Shutdown();
    }

    /// <summary>
    /// Both results are the same value, so a sequence or player that cannot be created fails the
    /// phase instead of leaving it waiting.
    /// </summary>
    bool CreateASMPhase(double time_step, out bool completed) =>
        completed = Create(Resources.FadeIn, Players.FadeIn) && Create(Resources.FadeOut, Players.FadeOut);

    bool Create(Resources key, Players scene)
    {
        if (CreateASM(key) is not { } sequence || CreatePlayer(sequence) is not { } player) return false;
        player.CompletedPlayEvent += OnCompletedPlay;
        fades_[scene] = (sequence, player);
        return true;
    }

    void OnCompletedPlay(asm.Player player)
    {
        // Ignores a fade that has been replaced. If a fade-out starts during a fade-in, a late
        // completion of the fade-in must not clear the fade-out.
        if (!fades_.TryGetValue(active_player, out var active) || player != active.player) return;
        // Switches off both sequences, including the fade-out that was left standing.
        if (active_player == Players.FadeIn)
            foreach (var fade in fades_.Values) fade.asm.SetActive(false);
        active_player = Players.Unknown;
    }
}
