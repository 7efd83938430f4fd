using kx.frontend.asm;
using kx.gameplay.sound;
using Zarvo.Engine;

namespace asm;

/// <summary>The registry of all sequences, of the players that play them, and of the characters on which they may act.</summary>
public sealed class Manager
{
    readonly Dictionary<uint, ASM> asms_ = [];
    readonly OrderedDictionary<uint, Player> players_ = [];
    readonly OrderedDictionary<int, node.Character> characters_ = [];
    uint asm_id_, player_id_;
    SoundManager? sound_manager_;
    Node? root_;

    public event Action<Player>? PlayedASMEvent, StopedASMEvent;

    /// <summary>False when it is initialised already.</summary>
    public bool Init()
    {
        if (root_ != null) return false;
        sound_manager_ = kernel.Global.soundmanager;
        root_ = World.Add(new Node("asm-manager"));
        asm_id_ = player_id_ = 0;
        return true;
    }

    /// <summary>Ends all players and destroys all sequences.</summary>
    public void Shutdown()
    {
        PlayedASMEvent = null;
        StopedASMEvent = null;
        foreach (var index in characters_.Keys.ToArray()) RemoveCharacter(index);
        foreach (var id in players_.Keys.ToArray()) DisposePlayASM(id);
        foreach (var id in asms_.Keys.ToArray()) DestroyASM(id);
        root_?.Destroy();
        sound_manager_ = null;
        root_ = null;
    }

    /// <summary>Makes a sequence from a loaded template and registers it, switched off.</summary>
    public bool CreateASM(resource.Resource<ASM>? resource, [NotNullWhen(true)] out ASM? sequence)
    {
        sequence = null;
        if (resource == null) return Defines.Refuse("invalid variables");
        if (root_ == null) return Defines.Refuse("do not initializeld");
        sequence = resource.CreateGenericInstance();
        return sequence != null ? AddASM(sequence, active: false) : Defines.Refuse("failed to create asm");
    }

    /// <summary>Registers a sequence that was made elsewhere.</summary>
    public bool AddASM(ASM? sequence, bool active)
    {
        if (sequence == null) return false;
        if (root_ == null) return Defines.Refuse("do not initializeld");
        sound_manager_?.SE.PreLoad(sequence.sounds);
        sound_manager_?.Jingle.PreLoad(sequence.sound_jingles);
        sequence.id = ++asm_id_;
        asms_.Add(sequence.id, sequence);
        sequence.root.SetParent(root_);
        sequence.SetActive(active);
        return true;
    }

    public bool DestroyASM(ASM? sequence) => sequence != null && DestroyASM(sequence.id);

    /// <summary>False for an unknown id, and when somebody else has destroyed the node already.</summary>
    public bool DestroyASM(uint id)
    {
        if (!asms_.Remove(id, out var sequence)) return false;
        ResourceControl.Unload(sound_manager_ != null ? [.. sequence.sounds, .. sequence.sound_jingles] : []);
        if (!sequence.Exists()) return false;
        sequence.Term();
        sequence.root.Destroy();
        return true;
    }

    /// <summary>Creates a player over the sequences and binds every registered character into it.</summary>
    public bool CreatePlayASM(IReadOnlyList<ASM?>? asms, Player.Parameter? parameter, [NotNullWhen(true)] out Player? player)
    {
        player = null;
        if (root_ == null) return false;
        var created = new Player();
        parameter ??= new();
        parameter.characters ??= [];
        if (!created.Init(asms, parameter))
        {
            created.Shutdown();
            return false;
        }
        foreach (var (index, character) in characters_) created.NotifyAddCharacter(index, character.character);
        created.id = ++player_id_;
        player = created;
        players_.Add(created.id, created);
        return true;
    }

    public bool PlayASM(Player? player, string? state = ASM.kPlayStateName)
    {
        if (player == null) return false;
        if (!player.Play(state))
        {
            kx.Log.Fatal(dna.LogChannel.kAsm, "failed to play");
            return false;
        }
        PlayedASMEvent?.Invoke(player);
        return true;
    }

    /// <summary>Creates a player and starts it.</summary>
    public bool RequestPlayASM(
        IReadOnlyList<ASM?>? asms, Player.Parameter? parameter, [NotNullWhen(true)] out Player? player, string? state = ASM.kPlayStateName) =>
        CreatePlayASM(asms, parameter, out player) && PlayASM(player, state);

    public bool StopPlayASM(uint id)
    {
        if (!players_.TryGetValue(id, out var player) || !player.Stop()) return false;
        StopedASMEvent?.Invoke(player);
        return true;
    }

    /// <summary>Ends the player. Its sequences stay registered.</summary>
    public bool DisposePlayASM(uint id)
    {
        if (!players_.Remove(id, out var player)) return false;
        player.Shutdown();
        return true;
    }

    /// <summary>Stops the player and ends it.</summary>
    public bool RequestStopASM(uint id) => StopPlayASM(id) && DisposePlayASM(id);

    /// <summary>Registers a character for all present and future players. False when the index is taken.</summary>
    public bool AddCharacter(int user_index, com.character.Render? render)
    {
        var character = new node.Character();
        if (root_ == null || characters_.ContainsKey(user_index) || !character.Init(render)) return false;
        foreach (var player in players_.Values) player.NotifyAddCharacter(user_index, render);
        characters_.Add(user_index, character);
        return true;
    }

    public bool RemoveCharacter(int user_index)
    {
        if (!characters_.Remove(user_index, out var character)) return false;
        foreach (var player in players_.Values) player.NotifyRemoveCharacter(user_index);
        character.Shutdown();
        return true;
    }

    public bool GetCharacter(int user_index, [NotNullWhen(true)] out node.Character? character) => characters_.TryGetValue(user_index, out character);

    /// <summary>The offset, turn and size that all playing sequences together give a character.</summary>
    public bool GetCharacterTransform(int user_index, out Vec3 position, out Quaternion rotation, out float scale)
    {
        position = Vec3.Zero;
        rotation = Quaternion.Identity;
        scale = 1;
        foreach (var (_, player) in players_)
        {
            if (!player.IsPlaying() || !player.GetCurrentCharacterSource(user_index, out var placeholder)) continue;
            if (placeholder.GetTransformNode() is not { } moved) continue;
            position += moved.Position;
            rotation *= moved.Rotation;
            scale *= moved.Scale.X;
        }
        return root_ != null;
    }

    /// <summary>Has nothing to do: the engine advances the clips.</summary>
    public void Process() { }

    public void FixedProcess()
    {
        foreach (var (_, player) in players_) player.UpdateCOM();
    }

    /// <summary>Moves the attached models along with their placeholders.</summary>
    public void LateProcess()
    {
        foreach (var (_, player) in players_) player.LateUpdate();
    }

    // These move placeholders onto the things that they stand for.

    public void SyncSources() => SyncObstacleSources();

    public void SyncObstacleSources()
    {
        foreach (var (_, player) in players_)
            if (player.GetCurrentSource(out var source)) Sync(source.obstacle, player.parameter?.obstacle, with_rotation: false);
    }

    public void SyncTargetSources()
    {
        foreach (var (_, player) in players_)
            if (player.GetCurrentSource(out var source)) Sync(source.target, player.parameter?.target, with_rotation: false);
    }

    public void SyncCharacterSources()
    {
        foreach (var (index, character) in characters_)
        {
            foreach (var (_, player) in players_)
                if (player.IsPlaying() && player.GetCurrentCharacterSource(index, out var at)) Sync(at, character, with_rotation: true);
        }
    }

    internal static void Sync(source.Node? placeholder, node.Node? thing, bool with_rotation)
    {
        if (placeholder?.GetRoot() is not { } root || thing?.GetTransform() is not { } place) return;
        root.WorldPosition = place.WorldPosition;
        if (with_rotation) root.WorldRotation = place.WorldRotation;
    }
}
