using kx.frontend.asm;
using rna.ingame.database.gimmick;
using Record = state.ingame.Target;
using Row = rna.ingame.database.gimmick.Target;
using States = state.ingame.Target.States;

namespace com.ingame;

/// <summary>
/// Looks after the marked points of a course: their states, their sequences, and which of them is near a ball. Start, return and cup
/// points share the records, but only the others, the play targets, can be taken.
/// </summary>
public sealed class Target : Component
{
    readonly Dictionary<uint, asm.Player> players_ = [];
    rna.ingame.database.Gimmick? rna_gimmick_;
    Record[]? state_target_;
    Dictionary<uint, ASMMotions>? motions_;
    double target_radius_;
    gimmick.Render? com_gimmick_render_;
    asm.Manager? asmmanager_;

    /// <summary>Every target has its first motion.</summary>
    public event Action? CompletedAppearEvent;
    /// <summary>Raised for every target in every frame, with its index, position and orientation.</summary>
    public event Action<uint, Vector3, Quat>? UpdateTransformEvent;
    public event Action<uint, bool>? UpdateVisibleEvent;
    public event Action<uint, string>? PlayMotionEvent;

    public enum MotionType { Appear, Idle, Disappear }

    readonly record struct ASMMotions(ASM? appear, ASM? idle, ASM? disappear);

    /// <summary>Without a sequence manager the targets work, but do not move.</summary>
    /// <param name="shadow_material">Must be given, but is not used: targets have no shadow of their own.</param>
    /// <param name="com_gimmick_render">Has the models, by target index.</param>
    /// <param name="asm_resources">By the id of a target's row.</param>
    /// <param name="parent">Not used.</param>
    public bool InitTarget(
        rna.ingame.database.Gimmick? rna_gimmick, Record[]? state_target, double target_radius, Material[]? shadow_material,
        gimmick.Render? com_gimmick_render, Dictionary<uint, Dictionary<MotionType, resource.Resource<ASM>>>? asm_resources, Node? parent)
    {
        Morsk.Assert(rna_gimmick != null && state_target != null && shadow_material != null && com_gimmick_render != null && asm_resources != null,
            "invalid variables");
        rna_gimmick_ = rna_gimmick;
        state_target_ = state_target;
        target_radius_ = target_radius;
        com_gimmick_render_ = com_gimmick_render;
        asmmanager_ = kernel.Global.asmmanager;
        return asmmanager_ == null || CreateASM(asm_resources);
    }

    public override bool InitialState()
    {
        if (state_target_ == null) return false;
        for (uint i = 0; i < state_target_.Length; i++) Change(i, ~States.HasTerritory, States.Idle);
        return PlayAppear();
    }

    /// <summary>Gives every target its idle motion.</summary>
    public bool PlayAppear()
    {
        for (uint i = 0; i < state_target_?.Length; i++)
        {
            state_target_[i].state |= States.Idle;
            PlayMotion(i, MotionType.Idle);
            PlayMotionEvent?.Invoke(i, "target_idle_loop");
        }
        CompletedAppearEvent?.Invoke();
        return true;
    }

    /// <summary>Stops the motion that plays, even when the target does not have the new one.</summary>
    public bool PlayMotion(uint target_index, MotionType motion)
    {
        if (asmmanager_ == null || motions_ == null) return false;
        if (players_.Remove(target_index, out var running)) asmmanager_.RequestStopASM(running.id);
        var (appear, idle, disappear) = motions_.GetValueOrDefault(target_index);
        var sequence = motion switch { MotionType.Appear => appear, MotionType.Idle => idle, MotionType.Disappear => disappear, _ => null };
        asm.node.Target node = new();
        if (sequence == null || !GetTargetModel(target_index, out var model) || !node.Init(model) ||
            !asmmanager_.RequestPlayASM([sequence], new() { target = node }, out var player))
            return false;
        players_[target_index] = player;
        return true;
    }

    /// <summary>The first target that is the cup, or else the nearest idle one; of equally near ones the later.</summary>
    public bool FindNearestTarget(Vector3 position, out int near_index)
    {
        near_index = Array.FindIndex(state_target_ ?? [], target => IsInPlay(target) && target.state.HasFlag(States.Cup));
        if (near_index < 0) near_index = FindNearest(position, IsInPlay);
        return near_index >= 0;
    }

    public bool FindNearestReturnPoint(Vector3 position, out Vector3 return_point)
    {
        var index = FindNearest(position, target => RowOf(target)?.type.HasFlag(TargetTypes.ReturnPoint) == true);
        return_point = index < 0 ? Vector3.zero : state_target_![index].position;
        return index >= 0;
    }

    /// <summary>Finds the first target that a sphere touches.</summary>
    public bool Test(Vector3 center, double radius, out uint test_index)
    {
        for (test_index = 0; test_index < state_target_?.Length; test_index++)
        {
            var target = state_target_[test_index];
            if (IsInPlay(target) && kx.physics.baselevel.collision.TestSphereSphere.Test(center, radius, target.position, target_radius_))
                return true;
        }
        test_index = Record.kInvalidID;
        return false;
    }

    public bool GetAbilityID(uint target_index, out uint ability_id)
    {
        var row = RowOf(state_target_?[target_index]);
        ability_id = row?.ability ?? Record.kInvalidID;
        return row != null;
    }

    public bool GetTargetModel(uint target_index, [NotNullWhen(true)] out kx.lowlevelrender.Model? model) =>
        (model = com_gimmick_render_?.models?.GetValueOrDefault(target_index)) != null;

    /// <summary>A ball has taken the target. False unless it was idle.</summary>
    public bool AcquiredTarget(uint target_index)
    {
        if (!IsIdle(target_index)) return false;
        PlayMotion(target_index, MotionType.Disappear);
        Change(target_index, States.Idle, States.Catcing);
        return true;
    }

    /// <summary>The cup has moved onto the target. False unless it was idle.</summary>
    public bool ChangedCupTarget(uint target_index)
    {
        if (!IsIdle(target_index)) return false;
        Change(target_index, States.Idle, States.Cup);
        return true;
    }

    /// <summary>Marks every play target, except the cup, as taken or free.</summary>
    public bool SetupTarget(bool[]? target_occupied)
    {
        if (target_occupied == null || state_target_?.Length != target_occupied.Length) return false;
        for (uint i = 0; i < state_target_.Length; i++)
            if (IsPlayTarget(state_target_[i]) && !state_target_[i].state.HasFlag(States.Cup))
                Change(i, States.Idle | States.Catcing, target_occupied[i] ? States.Catcing : States.Idle);
        return true;
    }

    protected override void Process()
    {
        for (uint i = 0; i < state_target_?.Length; i++) UpdateTransformEvent?.Invoke(i, state_target_[i].position, state_target_[i].orientation);
    }

    protected override void Term()
    {
        DisposeASM();
        rna_gimmick_ = null;
        state_target_ = null;
        CompletedAppearEvent = null;
        UpdateTransformEvent = null;
        UpdateVisibleEvent = null;
    }

    bool CreateASM(Dictionary<uint, Dictionary<MotionType, resource.Resource<ASM>>> asm_resources)
    {
        if (motions_ != null) return false;
        motions_ = [];
        foreach (var (index, target) in state_target_!.Index())
        {
            if (!IsPlayTarget(target) || !asm_resources.TryGetValue(target.rna_id, out var handles)) continue;
            motions_[(uint)index] = new(Create(MotionType.Appear), Create(MotionType.Idle), Create(MotionType.Disappear));

            ASM? Create(MotionType motion) =>
                handles.TryGetValue(motion, out var handle) && asmmanager_!.CreateASM(handle, out var made) ? made : null;
        }
        return true;
    }

    void DisposeASM()
    {
        if (asmmanager_ == null) return;
        foreach (var player in players_.Values) asmmanager_.RequestStopASM(player.id);
        players_.Clear();
        foreach (var (_, (appear, idle, disappear)) in motions_ ?? [])
        {
            asmmanager_.DestroyASM(appear);
            asmmanager_.DestroyASM(idle);
            asmmanager_.DestroyASM(disappear);
        }
        motions_ = null;
        asmmanager_ = null;
    }

    Row? RowOf(Record? target) => target == null ? null : rna_gimmick_?.target?.table?.GetValueOrDefault(target.rna_id);

    bool IsPlayTarget(Record target) => RowOf(target) is { } row && (row.type & Row.kRemoveFromGamePlay) == 0;
    bool IsInPlay(Record target) => IsPlayTarget(target) && (target.state & (States.Idle | States.Cup)) != 0;
    bool IsIdle(uint target_index) => state_target_?[target_index].state.HasFlag(States.Idle) == true;

    /// <summary>Changes a target's flags, and reports it as shown when it has become idle and as hidden otherwise.</summary>
    void Change(uint target_index, States cleared, States set)
    {
        var target = state_target_![target_index];
        target.state = target.state & ~cleared | set;
        UpdateVisibleEvent?.Invoke(target_index, set == States.Idle);
    }

    int FindNearest(Vector3 position, Predicate<Record> counts)
    {
        var nearest = -1;
        var least = double.PositiveInfinity;
        for (var i = 0; i < state_target_?.Length; i++)
        {
            if (counts(state_target_[i]) && Vector3.Distance(position, state_target_[i].position) is var distance && distance <= least)
            {
                nearest = i;
                least = distance;
            }
        }
        return nearest;
    }
}
