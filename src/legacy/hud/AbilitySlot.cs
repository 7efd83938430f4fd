/*
 * Keeps three ability slots, shows a moving model in each filled one and reports an ability when
 * it is spent. Init binds the widgets, and two setup phases then request the model files and wait
 * for them. SetAbility builds a model from a loaded file and puts it into a slot; a press leads to
 * InvokeAbility, which empties the slot and raises SelectSlotEvent. Each SlotInfo owns its model,
 * player and mapper, and must go through Release before it is dropped. Process fits the models to
 * their slots in every update.
 */
using com.hud.component;
using kx.frontend.asm;
using static com.ingame.hud.Defines.AnimationTrigger;
using AssetPath = com.tessarunvald.renderer.AssetPath;
using Tables = rna.ingame.database;

namespace com.ingame.hud;

/// <summary>Three slots, each with the moving model of an ability. A press on a slot spends its ability.</summary>
public sealed class AbilitySlot : Component
{
    public const int kNumSlot = 3, kInvalidOrder = -1;
    const string kNodeName = "item", kRootName = "ability_buttom_root/ability_buttom";
    const string kSlotName = "abilitylist/abilitylist_row/raw", kTextName = "abilitylist/abilitylist_row/abilitylist_txt/txt";
    const string kImageName = "abilitylist/abilitylist_L/abilitylist_btn";
    const int kThumbnailOrder = 3000;

    readonly List<Slot> slots_ = [];
    /// <summary>
    /// The model file of each ability by its id. Abilities without a file have no entry, and
    /// SetAbility refuses them.
    /// </summary>
    readonly Dictionary<uint, resource.Resource<ASM>> asm_idle_ = [];
    bool enabled_;
    resource.Set<string>? resources_;
    Tables.Ability? database_ability_;
    Tables.ASM? database_asm_;
    Canvas? com_hud_;

    /// <summary>The ability and the order number that a slot held until it was spent.</summary>
    public event Action<uint, int>? SelectSlotEvent;

    /// <summary>What a slot holds; a new one is empty.</summary>
    public sealed class SlotInfo
    {
        /// <summary>
        /// This id marks the slot as empty, whatever the other fields hold.
        /// </summary>
        public uint ability_id = rna.UniqueObject.kInvalidID;
        public int order = kInvalidOrder;
        public ASM? asm;
        public global::asm.Player? player;
        public MeshDrawer? renderer;
        public ModelRenderRectMapper? mapper;
    }

    /// <summary>The widgets of one slot.</summary>
    sealed record Slot(com.hud.component.Animator animator, Zarvo.Engine.Image image, ImageButton button, com.hud.component.Text name)
    {
        public SlotInfo info = new();

        public bool IsEmpty => info.ability_id == rna.UniqueObject.kInvalidID;
    }

    [MemberNotNullWhen(true, nameof(com_hud_))]
    bool IsSetUp => slots_.Count == kNumSlot && com_hud_ != null;

    /// <summary>Call it before the first update, which begins to load the models of all abilities.</summary>
    public bool Init(Tables.Ability? database_ability, Tables.ASM? database_asm, Canvas? com_hud)
    {
        if (database_ability == null || database_asm == null || com_hud == null)
        {
            // A missing argument also takes down an earlier setup, whereas a second Init with full
            // arguments leaves it alone.
            Term();
            return false;
        }
        if (IsSetUp) return false;
        database_ability_ = database_ability;
        database_asm_ = database_asm;
        com_hud_ = com_hud;
        if (SetupComponents(com_hud.canvas)) return SetEnabled(true);
        Term();
        return Error("Failed to setup components");
    }

    public override bool InitialState() => ClearAllAbility();

    /// <summary>Puts an ability into a slot. When its model cannot be shown, the slot stays as it was.</summary>
    public bool SetAbility(int slot_index, uint ability_id, int order)
    {
        // The cast turns a negative index into a huge one, so a single comparison covers both
        // ends: -1 becomes 4294967295 and is refused.
        if (!IsSetUp || (uint)slot_index >= kNumSlot) return false;
        var slot = slots_[slot_index];
        // Built apart from the slot, so that a failure only has to release the new content.
        var info = new SlotInfo { ability_id = ability_id, order = order };
        if (!CreateThumbnail(info, slot.image.Rect))
        {
            Release(info);
            return false;
        }
        Release(slot.info);
        slot.info = info;
        // Hides the flat image, since the model is now shown in its place.
        slot.image.Colour = Colour.Clear;
        slot.name.SetContent("");
        Switch(slot, kOut, kIn);
        return true;
    }

    public bool ClearAllAbility()
    {
        foreach (var slot in slots_)
        {
            slot.image.Node.Scale = Vec3.One;
            slot.name.SetContent("");
            // Slots that are already empty are skipped, so they do not play their exit again.
            if (!slot.IsEmpty) Empty(slot);
        }
        return IsSetUp;
    }

    public bool InvokeAbility(int slot_index)
    {
        // The range check also handles a search by id that found nothing and passes -1. A search
        // for the invalid id finds an empty slot, which is refused here as well.
        if (!IsSetUp || (uint)slot_index >= kNumSlot || slots_[slot_index].IsEmpty) return false;
        // Taken before Empty puts a new SlotInfo in its place. Its model is gone when the event is
        // raised, so only the id and the order are passed on.
        var spent = slots_[slot_index].info;
        Empty(slots_[slot_index]);
        // Raised last, so that a listener finds the slot empty and may fill it again at once.
        SelectSlotEvent?.Invoke(spent.ability_id, spent.order);
        return true;
    }

    /// <summary>Spends the first slot that holds this ability.</summary>
    public bool InvokeAbilityByAbilityId(uint ability_id) => InvokeAbility(slots_.FindIndex(slot => slot.info.ability_id == ability_id));

    public bool SetEnabled(bool enabled)
    {
        if (!IsSetUp) return false;
        enabled_ = enabled;
        return enabled ? AttachEvent() : DetachEvent();
    }

    /// <summary>
    /// While disabled this gives true without attaching anything, so PlayAppear still shows the
    /// slots but they hear no press.
    /// </summary>
    public bool AttachEvent() => IsSetUp && (!enabled_ || slots_.TrueForAll(slot => slot.button.AttachEvent()));

    public bool DetachEvent()
    {
        foreach (var slot in slots_) slot.button.DetachEvent();
        return IsSetUp;
    }

    public bool PlayAppear() => AttachEvent() && Play("ability_ui_in", "ability_ui_in_h");
    /// <summary>
    /// The buttons are detached before the animation starts, so a slot cannot be pressed on its way
    /// out.
    /// </summary>
    public bool PlayLeave() => DetachEvent() && Play("ability_ui_back", "ability_ui_back_h");

    /// <summary>
    /// The requests must come first, because the second phase waits on the set that the first one
    /// creates.
    /// </summary>
    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, LoadRequestPhase) && AddPhase(PhaseCategories.Initialize, WaitLoadingPhase);

    protected override void Process()
    {
        foreach (var slot in slots_) slot.info.mapper?.CalcModelScale();
    }

    protected override void Term()
    {
        // The buttons and models are reached through slots_, so both steps must come before the
        // list is cleared. The files are let go only after the models made from them.
        DetachEvent();
        foreach (var slot in slots_) Release(slot.info);
        slots_.Clear();
        asm_idle_.Clear();
        resources_?.Term();
        SelectSlotEvent = null;
        resources_ = null;
        database_ability_ = null;
        com_hud_ = null;
    }

    bool SetupComponents(com.hud.Canvas? canvas)
    {
        if (canvas == null) return Error("canvas not found");
        // Each pass has its own index, which the button's callback keeps. Index 0 belongs to the
        // node abilitylist_01_root.
        foreach (var index in Enumerable.Range(0, kNumSlot))
        {
            var root = $"{kRootName}/abilitylist_{index + 1:D2}_root";
            var animator = canvas.FindAnimator(root);
            var image = canvas.FindImage($"{root}/{kSlotName}");
            var button = canvas.FindButton($"{root}/{kImageName}", () => InvokeAbility(index));
            var name = canvas.FindText($"{root}/{kTextName}", "");
            // Checked before the slot is added, because the lookups may have given null.
            if (canvas.HasSetupError()) return false;
            slots_.Add(new(animator!, image!.image!, button!, name!));
        }
        return true;
    }

    bool LoadRequestPhase(float time_step, out bool completed)
    {
        // All requests are made in a single call; the waiting is left to the next phase.
        completed = true;
        if (database_ability_?.parameters?.table is not { } abilities) return false;
        (resources_ = new()).Init();
        foreach (var (id, ability) in abilities)
        {
            var file = database_asm_?.parameters?.table?.GetValueOrDefault(ability.asm_thumbnail)?.filepath;
            if (AssetPath.FromFilename(file) is not { } path) continue;
            // Abilities with the same file share its handle.
            if (!resources_.TryGet<ASM>(path, out var handle)) handle = resources_.Add<ASM>(path, path, kx.resource.ResourceErrorAction.Title);
            if (handle != null) asm_idle_[id] = handle;
        }
        return true;
    }

    bool WaitLoadingPhase(float time_step, out bool completed)
    {
        resources_?.Process();
        // Without a set this is false, not true, and the phase fails through its return value.
        completed = resources_?.IsLoading() == false;
        return resources_ != null;
    }

    /// <summary>
    /// Fills in the info step by step. On false some parts may already exist, so the caller must
    /// release the info.
    /// </summary>
    bool CreateThumbnail(SlotInfo info, RectNode rect)
    {
        // A file that is still loading is refused, not waited for.
        if (kernel.Global.asmmanager is not { } manager || !asm_idle_.TryGetValue(info.ability_id, out var handle) || handle.IsLoading())
            return false;
        if (!manager.CreateASM(handle, out info.asm) || !manager.RequestPlayASM([info.asm], null, out info.player)) return false;
        // The model needs at least one drawer under this node; the first is the one whose draw
        // order is set.
        if (info.asm.root.Find(kNodeName)?.All<MeshDrawer>() is not [var renderer, ..]) return false;
        (info.renderer = renderer).Order = kThumbnailOrder;
        info.mapper = info.asm.root.Add<ModelRenderRectMapper>();
        if (!info.mapper.Init(com_hud_!.camera, rect, com_hud_.render_mode, 1)) return false;
        // Fits the model at once, without waiting for the next Process.
        info.mapper.CalcModelScale();
        return true;
    }

    bool Play(string portrait, string landscape)
    {
        // The trigger depends on how the screen is held at this moment.
        com_hud_!.Play(com_hud_.is_vertical ? portrait : landscape);
        return true;
    }

    static void Empty(Slot slot)
    {
        Release(slot.info);
        slot.info = new();
        Switch(slot, kIn, kOut);
    }

    static void Switch(Slot slot, string withdrawn, string trigger)
    {
        // Withdraws the opposite trigger, which could still be pending if a slot is emptied and
        // filled in quick succession, and would then play after the new one.
        slot.animator.animator?.ResetTrigger(withdrawn);
        slot.animator.PlayAnimation(trigger);
    }

    static void Release(SlotInfo info)
    {
        // Also takes an info that is empty or half built, where the mapper and the player may be
        // null. The player is stopped before the model it plays is destroyed.
        info.mapper?.Shutdown();
        if (info.player != null) kernel.Global.asmmanager?.RequestStopASM(info.player.id);
        kernel.Global.asmmanager?.DestroyASM(info.asm);
    }
}
