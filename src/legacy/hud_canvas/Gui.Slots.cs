/*
 * Runs the ability slots on parallel arrays of backgrounds, icons, texts and SlotInfo, which share
 * the slot number as index. SetupSlot fills the arrays, and SetStateAbility must supply the
 * ability tables before SetSlot can succeed. UpdateSlot then grows new icons frame by frame, and a
 * press goes through OnSlot, which empties the slot and raises selected_slot_event_. Before the
 * set-up and after TermSlot the SlotInfo array is empty, so the loops do nothing and SetSlot and
 * AllClearSlot return false.
 */
namespace com.ingame.hud.legacy;

// Six slots, each with the picture and the name of an ability. A press empties a slot and reports its ability.
public sealed partial class Gui
{
    public const int SlotNum = 6;
    /// <summary>The order number of an empty slot.</summary>
    public const int InvalidId = -99999;
    /// <summary>How fast an icon grows in, in full sizes a second.</summary>
    public const float SlotScaleSpeed = 8;
    /// <summary>
    /// The slots that are switched together with the shot controls are the first ones, 0 to 2.
    /// </summary>
    const int kShotUISlotNum = 3;

    /// <summary>
    /// Keyed by the id of the ability's row. Only pictures that were found are stored, so a missing
    /// one is looked up again next time.
    /// </summary>
    readonly Dictionary<uint, Sprite> sprite_cache_ = [];
    Image[] slot_bg_list_ = [], slot_list_ = [];
    Text[] slot_text_list_ = [];
    SlotInfo[] slot_info_list_ = [];
    rna.ingame.database.Ability? ability_;
    /// <summary>
    /// Read from the first icon at set-up and used as the full size of all six.
    /// </summary>
    Vec3 slot_origin_scale_ = Vec3.One;

    /// <summary>What a slot holds, and how far its icon has grown.</summary>
    public struct SlotInfo(uint key, int order)
    {
        public uint key_ = key;
        public int order_ = order;
        public Vec2 scale_ = Vec2.One;
        public bool on_scale_;

        /// <summary>
        /// Replaces the whole struct, which also ends any growth: the new value has full scale and
        /// on_scale_ false.
        /// </summary>
        public void Clear() => this = new(rna.UniqueObject.kInvalidID, InvalidId);
    }

    public bool SetStateAbility(rna.ingame.database.Ability? ability)
    {
        if (ability == null) return false;
        // The cached pictures came from the previous ability's thumbnails, and the same row ids
        // may now mean others.
        sprite_cache_.Clear();
        ability_ = ability;
        return true;
    }

    /// <summary>Fills a slot; while the ball is under way its icon grows in. False for an ability without a name or a loaded picture.</summary>
    /// <param name="order">Comes back unchanged when the slot is pressed.</param>
    public bool SetSlot(int slot, uint key, int order)
    {
        // The cast turns a negative slot into a huge number, so one comparison rejects both ends
        // of the range.
        if ((uint)slot >= slot_info_list_.Length || ability_?.parameters?.table?.GetValueOrDefault(key) is not { name: { Length: > 0 } name } row ||
            GetSlotSprite(row) is not { } sprite)
            return false;
        var icon = slot_list_[slot];
        var text = slot_text_list_[slot];
        icon.Sprite = sprite;
        text.Content = name;
        Show(true, icon, text);
        var grows = IsIn(TransitionType.OnShotOpV);
        slot_info_list_[slot] = new(key, order) { scale_ = grows ? Vec2.Zero : Vec2.One, on_scale_ = grows };
        // Z keeps its value; UpdateSlot brings X and Y up to the original scale.
        icon.Node.Scale = grows ? new(0, 0, icon.Node.Scale.Z) : slot_origin_scale_;
        return true;
    }

    public bool AllClearSlot()
    {
        for (var i = 0; i < slot_info_list_.Length; i++)
        {
            ClearSlot(i);
            // ClearSlot leaves the scale and the text's switch alone, so an icon caught while
            // growing is restored here.
            slot_list_[i].Node.Scale = slot_origin_scale_;
            slot_text_list_[i].Enabled = false;
        }
        return slot_info_list_.Length > 0;
    }

    bool SetupSlot()
    {
        if (!FindAll(kSlotBGNames, out slot_bg_list_) || !FindAll(kSlotNames, out slot_list_)) return false;
        slot_text_list_ = new Text[SlotNum];
        for (var i = 0; i < SlotNum; i++)
            if (!Find(kSlotTextNames[i], out slot_text_list_[i]!)) return false;

        slot_origin_scale_ = slot_list_[0].Node.Scale;
        slot_info_list_ = new SlotInfo[SlotNum];
        foreach (var (index, icon) in slot_list_.Index())
        {
            slot_info_list_[index].Clear();
            Show(false, slot_bg_list_[index], icon, slot_text_list_[index]);
            OnPress(icon, () => OnSlot(index));
        }
        return true;
    }

    Sprite? GetSlotSprite(rna.ingame.database.ability.Parameter row)
    {
        if (sprite_cache_.TryGetValue(row.id, out var sprite)) return sprite;
        sprite = ability_!.thumbnails?.table?.GetValueOrDefault(row.thumbnail_id)?.sprite?.GetAsset();
        return sprite == null ? null : sprite_cache_[row.id] = sprite;
    }

    void UpdateSlot()
    {
        for (var i = 0; i < slot_info_list_.Length; i++)
        {
            ref var info = ref slot_info_list_[i];
            if (!info.on_scale_) continue;
            // Growth takes 1/8 s: at 60 frames a second each frame adds about 0.133, so the eighth
            // reaches full size. Min stops at exactly one, which the next line's comparison relies
            // on.
            info.scale_ = Vec2.Min(info.scale_ + Vec2.One * (Time.Step * SlotScaleSpeed), Vec2.One);
            info.on_scale_ = info.scale_ != Vec2.One;
            slot_list_[i].Node.Scale = new(info.scale_.X * slot_origin_scale_.X, info.scale_.Y * slot_origin_scale_.Y, slot_origin_scale_.Z);
        }
    }

    void OnSlot(int slot)
    {
        if (slot >= slot_info_list_.Length) return;
        // A copy, because ClearSlot overwrites the entry before the event needs its values.
        var info = slot_info_list_[slot];
        if (info.key_ == rna.UniqueObject.kInvalidID || info.order_ == InvalidId) return;
        // Emptied before the event, so that a handler may refill this slot at once without losing
        // the new content.
        ClearSlot(slot);
        selected_slot_event_?.Invoke(info.key_, info.order_);
    }

    void ClearSlot(int slot)
    {
        slot_info_list_[slot].Clear();
        slot_list_[slot].Sprite = null;
        slot_list_[slot].Enabled = false;
        slot_text_list_[slot].Content = "";
    }

    void SetSlotBGVisible(bool visible)
    {
        for (var i = 0; i < slot_info_list_.Length; i++)
        {
            Show(visible, slot_bg_list_[i]);
            // An empty slot has no sprite, so only its background comes back.
            Show(visible && slot_list_[i].Sprite != null, slot_list_[i], slot_text_list_[i]);
        }
    }

    /// <summary>
    /// The length is tested first because taking three elements of an empty array would throw.
    /// </summary>
    bool SetSlotShotUIActive(bool is_active) => slot_info_list_.Length > 0 &&
        SetActive(is_active, [.. slot_bg_list_[..kShotUISlotNum], .. slot_list_[..kShotUISlotNum], .. slot_text_list_[..kShotUISlotNum]]);

    void TermSlot()
    {
        sprite_cache_.Clear();
        slot_bg_list_ = [];
        slot_list_ = [];
        slot_text_list_ = [];
        slot_info_list_ = [];
        ability_ = null;
    }
}
