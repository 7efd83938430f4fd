using Zarvo.Engine;

namespace com.outgame.battle.top;

/// <summary>The names of three or four stages in four slots, which slide to the left one slot at a time. The second slot is featured.</summary>
public sealed class StageNameRibbon
{
    /// <summary>The speed of the slide, in slots a second.</summary>
    public const float StageNameMoveScale = 0.2f;
    /// <summary>The size of a name beside the featured one, and what it loses with each slot.</summary>
    public const float StageSideScale = 0.775f, StageDiifScale = 1 - StageSideScale;
    /// <summary>Seconds of rest after each slot.</summary>
    public const float WaitMoveTime = 1;

    readonly List<Text> slots_;
    readonly string[] stage_name_;
    readonly float first_x_, stage_name_range_;
    /// <summary>Counts the names that have entered.</summary>
    int stage_temporary_pos_;
    float wait_move_timer_;

    /// <param name="slots">From left to right, evenly spaced.</param>
    public StageNameRibbon(Text[] slots, string[] names)
    {
        slots_ = [.. slots];
        stage_name_ = names;
        first_x_ = slots[0].Rect.Anchored.X;
        stage_name_range_ = slots[1].Rect.Anchored.X - slots[0].Rect.Anchored.X;
        foreach (var slot in slots) Enter(slot);
    }

    /// <summary>A slide has ended, and the next name is featured.</summary>
    public event Action? Swapped;

    /// <summary>How far the names have slid towards the next slot, from 0 to 1.</summary>
    public float move_rate { get; private set; }

    /// <param name="haste">A factor for the speed; above 1 the ribbon takes no rest.</param>
    public void Step(float haste)
    {
        if (haste <= 1 && wait_move_timer_ > 0) wait_move_timer_ -= Time.Step;
        else move_rate += Time.Step * StageNameMoveScale * haste;
        if (move_rate >= 1)
        {
            move_rate = 0;
            wait_move_timer_ = WaitMoveTime;
            slots_.Add(slots_[0]);
            slots_.RemoveAt(0);
            Enter(slots_[^1]);
            Swapped?.Invoke();
        }
        for (var i = 0; i < slots_.Count; i++) Place(slots_[i], i - move_rate);
    }

    void Enter(Text slot) => slot.Content = stage_name_[stage_temporary_pos_++ % stage_name_.Length];

    void Place(Text slot, float place)
    {
        var scale = 1 - StageDiifScale * MathF.Abs(place - 1);
        slot.Rect.Anchored = slot.Rect.Anchored with { X = first_x_ + place * stage_name_range_ };
        slot.Rect.Scale = new(scale, scale, 1);
        var fade = slot.Get<CustomOutline>();
        fade.leftProperty = EdgeColour(place);
        fade.rightProperty = EdgeColour(place + 1);
        fade.SetVerticesDirty();

        // Edges 1 and 2 are those of the featured name; edges 0 and 3 have faded out.
        static Colour EdgeColour(float edge) => Colour.White.WithAlpha(Math.Clamp(MathF.Min(edge, 3 - edge), 0, 1));
    }
}
