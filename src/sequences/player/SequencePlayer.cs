using kx.frontend.asm;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace asm;

/// <summary>Plays a fixed list of sequences one after the other and connects their placeholders to things of the game.</summary>
public sealed class Player : com.Component
{
    readonly List<ASM> asms_ = [];
    readonly List<Source> sources_ = [];
    readonly List<source.Node> nodes_ = [];
    Parameter? parameter_;
    Manager? asmmanager_;
    ASM? listened_;
    bool is_playing_;
    int next_asm_index_;

    /// <summary>The things of the game on which the sequences act.</summary>
    public sealed class Parameter
    {
        public OrderedDictionary<int, node.Character>? characters;
        public node.Target? target;
        public node.Obstacle? obstacle;
        public node.ContactPoint? contact_point;
        public Dictionary<string, node.Model>? models;
    }

    /// <summary>The placeholders of one sequence.</summary>
    public sealed class Source
    {
        public readonly Dictionary<int, source.Character> characters = [];
        public source.Target? target;
        public source.Obstacle? obstacle;
        public source.ContactPoint? contact_point;
        public source.Camera? camera;
    }

    public delegate void SettingVisibleCharacterDelegate(int character_index, bool visible);

    public event Action<Player, ASM>? StartPlayEvent;
    /// <summary>Raised when a sequence other than the last has ended and was stopped.</summary>
    public event Action<Player, ASM>? FinishedPlayEvent;
    public event Action<Player, ASM, string>? PlayEventEvent, StopEventEvent;
    /// <summary>Raised when the last sequence has ended. It is not stopped.</summary>
    public event Action<Player>? CompletedPlayEvent;

    public SettingVisibleCharacterDelegate? SettingVisibleCharacterEvent { get; set; }

    public uint id { get; set; }
    public Parameter? parameter => parameter_;
    public IReadOnlyList<ASM> asms => asms_;

    /// <summary>Binds the placeholders of all sequences. False for an empty list or a missing sequence.</summary>
    public bool Init(IReadOnlyList<ASM?>? asms, Parameter? parameter)
    {
        if (asms is not { Count: > 0 } || asms_.Count > 0 || !asms.All(sequence => sequence.Exists())) return false;
        asmmanager_ = kernel.Global.asmmanager;
        parameter_ = parameter;
        foreach (var sequence in asms)
        {
            if (!asms_.Contains(sequence!)) sequence!.PlaySourceEvent += OnPlaySource;
            asms_.Add(sequence!);
            sources_.Add(Bind(sequence!));
        }
        return InitNodeEvents();
    }

    /// <summary>Makes the characters of the parameter report to this player when they are shown or hidden.</summary>
    public bool InitNodeEvents()
    {
        if (parameter_?.characters is not { } characters) return false;
        foreach (var character in characters.Values) character.SettingVisibleCharacterEvent = OnSettingVisible;
        return true;
    }

    /// <summary>Starts from the first sequence, always with the trigger "play".</summary>
    public bool Play(string? state = null)
    {
        next_asm_index_ = 0;
        return PlayNext() || Defines.Refuse("failed to play next asm");
    }

    public bool Stop()
    {
        Listen(null);
        foreach (var sequence in asms_)
            if (sequence.animator != null) sequence.Stop();
        is_playing_ = false;
        return asms_.Count > 0;
    }

    public bool SetTrigger(string? state) => !string.IsNullOrEmpty(state) && GetCurrentASM(out var sequence) && sequence.SetTrigger(state);

    public bool IsPlaying() => is_playing_;

    public bool GetCurrentASM([NotNullWhen(true)] out ASM? sequence)
    {
        sequence = GetCurrentSource(out _) && asms_[next_asm_index_ - 1].Exists() ? asms_[next_asm_index_ - 1] : null;
        return sequence != null;
    }

    public bool GetCurrentSource([NotNullWhen(true)] out Source? source) => GetSource(next_asm_index_ - 1, out source);

    public bool GetSource(int index, [NotNullWhen(true)] out Source? source) =>
        (source = index >= 0 && index < sources_.Count ? sources_[index] : null) != null;

    public bool GetCurrentCharacterSource(int character_index, [NotNullWhen(true)] out source.Character? character) =>
        (character = GetCurrentSource(out var source) ? source.characters.GetValueOrDefault(character_index) : null) != null;

    public bool GetCurrentTargetSource([NotNullWhen(true)] out source.Target? target) =>
        (target = GetCurrentSource(out var source) ? source.target : null) != null;

    // These attach and detach models in the current sequence. They return false when it has no such placeholder.

    public bool AttachCharacter(int character_index, Model? model) => GetCurrentCharacterSource(character_index, out var at) && at.AttachModel(model);
    public bool DetachCharacter(int character_index) => GetCurrentCharacterSource(character_index, out var at) && at.DetachModel();
    public bool AttachTarget(Model? model) => GetCurrentTargetSource(out var at) && at.AttachModel(model);
    public bool DetachTarget() => GetCurrentTargetSource(out var at) && at.DetachModel();

    public bool SetCharacterRadius(int character_index, float radius)
    {
        if (!GetCurrentCharacterSource(character_index, out var at)) return false;
        at.SetCharacterOffsetRadius(radius);
        return true;
    }

    public bool DetachAll()
    {
        if (!GetCurrentSource(out var source)) return false;
        source.target?.DetachModel();
        foreach (var character in source.characters.Values) character.DetachModel();
        return true;
    }

    /// <summary>Lets the sequences' node of this name trigger the model. False when the name is taken.</summary>
    public bool AttachModel(string name, Model? model)
    {
        var added = new node.Model();
        if (parameter_ == null || !added.Init(model)) return false;
        parameter_.models ??= [];
        return parameter_.models.TryAdd(name, added);
    }

    /// <summary>Adds a character. An index that is bound already keeps the one it has.</summary>
    public bool NotifyAddCharacter(int character_index, com.character.Render? render)
    {
        if (parameter_?.characters is not { } characters) return false;
        if (characters.ContainsKey(character_index)) return true;
        var added = new node.Character { SettingVisibleCharacterEvent = OnSettingVisible };
        return added.Init(render) && characters.TryAdd(character_index, added);
    }

    /// <summary>Binds a character for this player alone, in place of the one that the manager has under the index.</summary>
    public bool BindCharacter(int character_index, com.character.Render? render) =>
        NotifyRemoveCharacter(character_index) && NotifyAddCharacter(character_index, render);

    public bool NotifyRemoveCharacter(int character_index)
    {
        if (parameter_?.characters is not { } characters) return false;
        if (characters.Remove(character_index, out var removed)) removed.Shutdown();
        return true;
    }

    protected override void LateProcess()
    {
        if (!is_playing_) return;
        foreach (var placeholder in nodes_) placeholder.LateUpdate();
    }

    protected override void Term()
    {
        Listen(null);
        foreach (var sequence in asms_) sequence.PlaySourceEvent -= OnPlaySource;
        foreach (var (_, character) in parameter_?.characters ?? []) character.SettingVisibleCharacterEvent = null;
        SettingVisibleCharacterEvent = null;
        parameter_ = null;
        asmmanager_ = null;
        is_playing_ = false;
        asms_.Clear();
        sources_.Clear();
        nodes_.Clear();
    }

    Source Bind(ASM sequence)
    {
        var bound = new Source();
        foreach (var listed in sequence.sources?[SourceType.kNode] ?? [])
        {
            if (CreatePlaceholder(bound, listed.GetName()) is not { } placeholder) continue;
            if (!placeholder.Init(listed)) kx.Log.Fatal(dna.LogChannel.kAsm, "fatal!");
            nodes_.Add(placeholder);
        }
        return bound;
    }

    /// <summary>Null for a name that is not reserved.</summary>
    static source.Node? CreatePlaceholder(Source bound, string? name)
    {
        for (var index = 0; index < Defines.kCharacterCount; index++)
            if (name == Defines.GetCharacterNodeName(index)) return bound.characters[index] = new();
        if (name == Defines.GetGimmickTargetNodeName()) return bound.target = new();
        if (name == Defines.GetGimmickObstacleNodeName()) return bound.obstacle = new();
        if (name == Defines.GetContactPointNodeName()) return bound.contact_point = new();
        return name == Defines.GetGimmickCameraNodeName() ? bound.camera = new() : null;
    }

    bool PlayNext()
    {
        is_playing_ = false;
        if (asms_.Count == 0) return Defines.Refuse("playable asm not found");
        if (next_asm_index_ >= asms_.Count) return Defines.Refuse("next asm index is not valid");
        var sequence = asms_[next_asm_index_];
        var bound = sources_[next_asm_index_];
        if (!sequence.Exists()) return Defines.Refuse("next asm is null");
        is_playing_ = true;
        next_asm_index_++;
        sequence.SetActive(true);
        Listen(sequence);

        asmmanager_?.SyncObstacleSources();
        Manager.Sync(bound.contact_point, parameter_?.contact_point, with_rotation: true);

        if (!sequence.Play(ASM.kPlayStateName))
        {
            Listen(null);
            is_playing_ = false;
            return Defines.Refuse("failed to play asm");
        }
        StartPlayEvent?.Invoke(this, sequence);
        return true;
    }

    /// <summary>Listens to one sequence at a time, so that no end or event is heard twice.</summary>
    void Listen(ASM? sequence)
    {
        if (listened_ != null)
        {
            listened_.OnEndAnimation -= OnEnd;
            listened_.PlayEventEvent -= OnPlayEvent;
            listened_.StopEventEvent -= OnStopEvent;
        }
        listened_ = sequence;
        if (sequence == null) return;
        sequence.OnEndAnimation += OnEnd;
        sequence.PlayEventEvent += OnPlayEvent;
        sequence.StopEventEvent += OnStopEvent;
    }

    void OnEnd(ASM sequence)
    {
        // An earlier listener of the same end may have stopped this player.
        if (sequence != listened_) return;
        Listen(null);
        is_playing_ = false;
        if (next_asm_index_ == asms_.Count)
        {
            CompletedPlayEvent?.Invoke(this);
            return;
        }
        sequence.Stop();
        FinishedPlayEvent?.Invoke(this, sequence);
        if (asms_.Count > 0 && !is_playing_) PlayNext();
    }

    void OnPlayEvent(ASM sequence, string text) => PlayEventEvent?.Invoke(this, sequence, text);
    void OnStopEvent(ASM sequence, string text) => StopEventEvent?.Invoke(this, sequence, text);
    void OnSettingVisible(int character_index, bool visible) => SettingVisibleCharacterEvent?.Invoke(character_index, visible);

    /// <summary>Passes the parameter of a played node on to the thing that the node stands for.</summary>
    void OnPlaySource(SourceType type, kx.frontend.asm.Source played, string? text)
    {
        if (type != SourceType.kNode || parameter_ is not { } things || played.GetName() is not { } name) return;
        for (var i = 0; i < things.characters?.Count; i++)
        {
            var (index, character) = things.characters.GetAt(i);
            if (name != Defines.GetCharacterNodeName(index)) continue;
            character.Play(text);
            return;
        }
        if (name == Defines.GetGimmickTargetNodeName()) things.target?.Play(text);
        if (name == Defines.GetGimmickObstacleNodeName()) things.obstacle?.Play(text);
        things.models?.GetValueOrDefault(name)?.Play(text);
    }
}
