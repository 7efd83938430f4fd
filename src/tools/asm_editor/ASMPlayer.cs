using kx.frontend.asm;
using Zarvo.Engine;
using Player = asm.Player;

namespace com.asmeditor;

/// <summary>Plays the scene's sequences one after the other, and puts the chosen models where their placeholders are.</summary>
public sealed class ASMPlayer : Component
{
    // All that were started and not stopped; the last one places the models.
    readonly List<Player> players_ = [];
    ASM[]? asms_;
    asm.Manager? asmmanager_;

    public Player.Parameter? parameter => player?.parameter;

    Player? player => players_ is [.., var latest] ? latest : null;

    public bool Init(ASM[]? asms, Zarvo.Engine.Camera? camera) => asms is { Length: > 0 } && AttachASM(asms, camera);

    /// <summary>Only the first sequence is registered with the manager, so only its sounds are loaded ahead.</summary>
    public bool AttachASM(ASM[] asms, Zarvo.Engine.Camera? camera)
    {
        if (asms_ != null || !kernel.ASM.GetManager(out asmmanager_) || !asmmanager_.AddASM(asms[0], active: true)) return false;
        if (camera != null && asms[0].TryGet<Canvas>(out var canvas)) canvas.Camera = camera;
        asms_ = asms;
        return true;
    }

    public void DetechASM() => asms_ = null;

    public bool Play(Player.Parameter parameter, string state_name)
    {
        if (asms_ == null || asmmanager_ == null) return false;
        var is_playing = asmmanager_.RequestPlayASM(asms_, parameter, out var started, state_name);
        if (started != null) players_.Add(started);
        return is_playing;
    }

    /// <summary>Stops all players, and hides this user's character and those that they showed. False when none was started.</summary>
    public bool Stop(int user_index)
    {
        if (asms_ == null || players_.Count == 0) return false;
        if (asmmanager_!.GetCharacter(user_index, out var character)) character.GetTransform()?.Active = false;
        StopPlayers();
        return true;
    }

    public bool GetSource(int asm_index, [NotNullWhen(true)] out Player.Source? source)
    {
        source = null;
        return player != null && player.GetSource(asm_index, out source);
    }

    protected override void Process()
    {
        if (parameter is not { } things || !player!.GetCurrentSource(out var source)) return;
        Place(things.target, source.target);
        for (var key = 0; key < source.characters.Count; key++)
            if (things.characters!.TryGetValue(key, out var character) && source.characters.TryGetValue(key, out var at)) Place(character, at);
    }

    protected override void Term()
    {
        StopPlayers();
        asmmanager_?.DestroyASM(asms_?[0]);
        asms_ = null;
        asmmanager_ = null;
    }

    /// <summary>The local pose of the placeholder becomes the world pose of the model, so placeholders must stand at the origin.</summary>
    static void Place(asm.node.Node? thing, asm.source.Node? placeholder)
    {
        if (thing?.GetTransform() is { } model && placeholder?.GetTransformNode() is { } moved)
        {
            model.WorldPosition = moved.Position;
            model.WorldRotation = moved.Rotation;
            model.Scale = moved.Scale;
        }
    }

    void StopPlayers()
    {
        foreach (var started in players_)
        {
            started.parameter?.characters?.GetValueOrDefault(0)?.GetTransform()?.Active = false;
            asmmanager_!.RequestStopASM(started.id);
        }
        players_.Clear();
    }
}
