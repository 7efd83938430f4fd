using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

// The animation sequences of a renderer, and their players.
public abstract partial class AssetRender<TKey>
{
    protected const string kPlay = "play";

    readonly List<Sequence> asms_ = [];
    readonly List<asm.Player> players_ = [];
    protected asm.Manager? asmmanager_;

    /// <summary>A starting phase that waits for the manager of sequences.</summary>
    protected bool WaitForASMManagerPhase(double time_step, out bool completed)
    {
        completed = (asmmanager_ = kernel.Global.asmmanager) != null;
        return true;
    }

    /// <summary>A starting phase that fails without the manager of sequences, for what a game need not wait for.</summary>
    protected bool RequireASMManagerPhase(double time_step, out bool completed) => completed = (asmmanager_ = kernel.Global.asmmanager) != null;

    protected bool LoadASM(TKey key, string path) => Load<Sequence>(key, path);

    /// <summary>Makes an inactive copy of a loaded sequence, on the game layer.</summary>
    protected Sequence? CreateASM(TKey key)
    {
        if (asmmanager_ == null || GetResource<Sequence>(key) is not { } resource || !asmmanager_.CreateASM(resource, out var sequence)) return null;
        sequence.SetLayer(gpu.Layers.game);
        asms_.Add(sequence);
        return sequence;
    }

    protected void DestroyASM(Sequence? sequence)
    {
        if (sequence != null && asms_.Remove(sequence)) asmmanager_!.DestroyASM(sequence);
    }

    /// <summary>Creates a player for one sequence, which is bound to nothing and not started.</summary>
    protected asm.Player? CreatePlayer(Sequence? sequence)
    {
        if (sequence == null || !asmmanager_!.CreatePlayASM([sequence], new asm.Player.Parameter(), out var player)) return null;
        players_.Add(player);
        return player;
    }

    /// <summary>Starts a new player on sequences that follow each other. Null when one of them is missing.</summary>
    protected asm.Player? PlayASM(asm.Player.Parameter? parameter, params Sequence?[] sequences)
    {
        if (asmmanager_ == null || sequences.Contains(null) || !asmmanager_.RequestPlayASM(sequences!, parameter, out var player, kPlay)) return null;
        players_.Add(player);
        return player;
    }

    /// <summary>Stops a player and disposes of it.</summary>
    protected void StopASM(ref asm.Player? player)
    {
        if (player != null && players_.Remove(player)) asmmanager_!.RequestStopASM(player.id);
        player = null;
    }

    protected static asm.Player.Parameter BindTarget(kx.lowlevelrender.Model model)
    {
        var node = new asm.node.Target();
        node.Init(model);
        return new() { target = node };
    }

    /// <summary>Puts a sequence at a place of its parent before it begins.</summary>
    protected static void Place(Sequence sequence, Vec3 position, Quaternion rotation)
    {
        sequence.root.Position = position;
        sequence.root.Rotation = rotation;
    }

    void ShutdownSequences()
    {
        foreach (var player in players_) asmmanager_!.RequestStopASM(player.id);
        foreach (var sequence in asms_) asmmanager_!.DestroyASM(sequence);
        players_.Clear();
        asms_.Clear();
        asmmanager_ = null;
    }
}
