using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

/// <summary>Shows an item at the ball when it is used. The end is counted in turns, so that it falls alike in a replay.</summary>
public sealed class ItemAppearance : TakenItemRender
{
    /// <param name="animation">Null for a kind that does not appear at the ball.</param>
    sealed record Animation(int user_index, int item_id, Sequence? animation);

    readonly List<Animation> user_animation_ = [];
    Animation? current_;
    asm.Player? player_;
    /// <summary>The place beside the ball for the next item that follows it.</summary>
    int equipment_index_;
    /// <summary>The time left of the current appearance, in seconds.</summary>
    float calculate_animation_time_;

    /// <summary>Raised with user index and item id when an appearance is over.</summary>
    public event Action<int, int>? FinishedPlayEvent;

    public bool IsCompletedASM() => calculate_animation_time_ <= 0;

    /// <summary>
    /// Shows an item at the ball. The item takes effect at the end of its appearance, so one that is still running is finished first.
    /// </summary>
    public bool Play(int user_index, int item_id)
    {
        if (user_animation_.Find(known => known.user_index == user_index && known.item_id == item_id) is not { } record) return false;
        if (current_ != null) Finish();
        StopASM(ref player_);
        current_ = record;
        if (record.animation == null || !Start(user_index, record.animation)) Finish();
        return true;
    }

    public override bool InitialState()
    {
        StopASM(ref player_);
        current_ = null;
        equipment_index_ = 0;
        calculate_animation_time_ = 0;
        return true;
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(GettingCOMPhase, WaitForASMManagerPhase) && AddLoadPhases() && AddInitializePhases(AfterLoadingResourcePhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, ASMProcessPhase);

    protected override bool RequestResources() => LoadASMs(item => item.GetAppearanceAnimationPath());

    protected override void Shutdown()
    {
        user_animation_.Clear();
        FinishedPlayEvent = null;
        current_ = null;
        player_ = null;
        base.Shutdown();
    }

    bool AfterLoadingResourcePhase(double time_step, out bool completed)
    {
        completed = true;
        foreach (var (user_index, items) in taken_items.Index())
            foreach (var item in items)
            {
                Sequence? animation = null;
                if (item.GetAppearanceAnimationPath() is { } path)
                {
                    animation = CreateASM(path);
                    if (animation == null) return Error("failed to create animation");
                }
                user_animation_.Add(new(user_index, item.GetId(), animation));
            }
        return true;
    }

    bool ASMProcessPhase(double time_step, out bool completed)
    {
        if (current_ != null)
        {
            calculate_animation_time_ -= (float)time_step;
            if (calculate_animation_time_ <= 0) Finish();
        }
        return completed = true;
    }

    bool Start(int user_index, Sequence animation)
    {
        var coordinate = GetCoordinate(animation);
        if (simulation_ball is not { } ball || !ball.GetEquipmentItemPosition(user_index, equipment_index_, coordinate, true, out Vec3 position)
            || !ball.GetAimingOrientation(user_index, out Quaternion orientation)) return false;
        player_ = PlayASM(null, animation);
        if (player_ == null) return false;
        Place(animation, position, orientation);
        if (coordinate == ItemCoordinates.Follow) equipment_index_++;
        return animation.GetPlayTimeLength(out calculate_animation_time_);
    }

    void Finish()
    {
        var finished = current_!;
        current_ = null;
        calculate_animation_time_ = 0;
        FinishedPlayEvent?.Invoke(finished.user_index, finished.item_id);
    }
}
