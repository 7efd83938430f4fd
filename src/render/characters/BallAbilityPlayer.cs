using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>The looping sequences of one ability of one ball, keyed 0, 1, 2 and so on. It stands outside the registry; its owner drives it.</summary>
public abstract class BallAbilityPlayer : AssetRender<int>
{
    asm.Player?[] players_ = [];
    bool[] play_states_ = [];
    int asm_resource_count_;

    public uint ability_id { get; private set; } = rna.UniqueObject.kInvalidID;

    public bool InitializeAbility(uint ability_id)
    {
        this.ability_id = ability_id;
        return Initialize();
    }

    /// <summary>Starts the loop that fits the spin.</summary>
    public virtual bool Play(short horizontal_spin, short vertical_spin) => true;

    public void Stop()
    {
        for (var key = 0; key < players_.Length; key++) StopASM(key);
    }

    public bool SetTransform(Vec3 position, Quaternion orientation)
    {
        foreach (var player in players_) Place(player!.asms[0], position, orientation);
        return IsInitialized();
    }

    public bool PlayASM(int key)
    {
        if ((uint)key >= (uint)players_.Length) return false;
        play_states_[key] = asmmanager_!.PlayASM(players_[key]);
        return play_states_[key];
    }

    /// <summary>False for a loop that is not playing.</summary>
    public bool StopASM(int key)
    {
        if ((uint)key >= (uint)players_.Length || !play_states_[key]) return false;
        play_states_[key] = false;
        return asmmanager_!.StopPlayASM(players_[key]!.id);
    }

    /// <summary>Calls <see cref="AddASMResource"/> for each sequence. False ends the start.</summary>
    protected abstract bool NotifyRequestLoadASM();

    protected bool AddASMResource(string name, out int key)
    {
        key = asm_resource_count_++;
        return LoadASM(key, "asm/character/ability/" + name);
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForASMManagerPhase) && AddLoadPhases() && AddInitializePhases(SetupAbilityASMPhase);

    protected sealed override bool RequestResources() => NotifyRequestLoadASM();

    protected override void Shutdown()
    {
        players_ = [];
        play_states_ = [];
        base.Shutdown();
    }

    bool SetupAbilityASMPhase(double time_step, out bool completed)
    {
        players_ = [.. Enumerable.Range(0, asm_resource_count_).Select(key => CreatePlayer(CreateASM(key)))];
        play_states_ = new bool[players_.Length];
        return completed = !players_.Contains(null);
    }
}

/// <summary>Plays the loops of the two plain shots: by side spin for the rolling one, by top and back spin for the flying one.</summary>
public sealed class CommonAbilityPlayer : BallAbilityPlayer
{
    public const uint kGroundShot = 2020051604, kFlyShot = 2053711646;

    int none_spin_, top_spin_, back_spin_, left_side_spin_, right_side_spin_;

    public override bool Play(short horizontal_spin, short vertical_spin)
    {
        if (!IsInitialized()) return false;
        if (ability_id == kFlyShot) PlayASM(vertical_spin > 0 ? top_spin_ : vertical_spin < 0 ? back_spin_ : none_spin_);
        if (ability_id == kGroundShot) PlayASM(horizontal_spin > 0 ? right_side_spin_ : horizontal_spin < 0 ? left_side_spin_ : none_spin_);
        return true;
    }

    protected override bool NotifyRequestLoadASM() => ability_id switch
    {
        kFlyShot => AddASMResource("fly_idle_loop", out none_spin_) && AddASMResource("fly_top_spin_loop", out top_spin_) &&
            AddASMResource("fly_back_spin_loop", out back_spin_),
        kGroundShot => AddASMResource("goro_idle_loop", out none_spin_) && AddASMResource("goro_spin_l_loop", out left_side_spin_) &&
            AddASMResource("goro_spin_r_loop", out right_side_spin_),
        _ => true,
    };
}

/// <summary>The player for a character's own ability. It has no sequences and never starts; the target ability render shows these.</summary>
public sealed class CharacterAbilityPlayer : BallAbilityPlayer
{
    protected override bool NotifyRequestLoadASM() => false;
}

/// <summary>The player for a target's ability. It has no sequences and never starts; the target ability render shows these.</summary>
public sealed class TargetAbilityPlayer : BallAbilityPlayer
{
    protected override bool NotifyRequestLoadASM() => false;
}
