/*
 * Builds and drives the item animations of a game. Initialize creates an idle sequence per valid
 * item, grouped by user, and then the shared first animation, whose completion is passed on as an
 * event. WaitLoading updates them all until they are ready, and Term shuts them down. Subclasses
 * can replace the source of users and items by overriding the two getters that CreateAnimations
 * reads.
 */
using com.item;
using Zarvo.Engine;

namespace com.ingame;

/// <summary>The sequence that plays when items are used, and one idle sequence for each item that a player has brought.</summary>
public class ItemAnimation : Component
{
    /// <summary>
    /// The outer index is the user. The inner index counts the sequences created, not the ids: if
    /// the first of two ids is invalid, the second item sits at 0.
    /// </summary>
    readonly List<List<HUDIdleAnimation>> hud_idle_animation_ = [];
    state.ingame.GamePlay? state_gameplay_;
    FirstAnimation? first_animation_;

    public event Action? FinishedPlayFirstAnimationEvent;

    IEnumerable<HUDIdleAnimation> AllIdle => hud_idle_animation_.SelectMany(user => user);

    public bool Initialize(state.ingame.GamePlay? state_gameplay, Factory? item_factory)
    {
        if (IsCompletedInitialization() || state_gameplay == null || item_factory == null) return false;
        // Must be set before CreateAnimations, because the default getters read it.
        state_gameplay_ = state_gameplay;
        if (CreateAnimations(item_factory)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, "failed to init");
        state_gameplay_ = null;
        return false;
    }

    public bool IsCompletedInitialization() => first_animation_ != null;

    public bool PlayFirstAnimation() => first_animation_?.Play() ?? false;

    public void SetVisible(bool visible)
    {
        foreach (var idle in AllIdle) idle.SetVisible(visible);
    }

    public bool PlayHUDAnimation(int user, int item, Node parent) => With(user, item, idle => idle.Play(parent));
    public bool StopHUDAnimation(int user, int item) => With(user, item, idle => idle.Stop());
    public bool PlayLeaveHUDAnimation(int user, int item) => With(user, item, idle => idle.SetActive(false));
    public bool SetModelSortingOrder(int user, int item, int order) => With(user, item, idle => idle.SetModelSortingOrder(order));

    protected virtual int GetCapacityUser() => state_gameplay_?.user_capacity ?? 0;
    protected virtual int[]?[]? GetUserTakenItemIds() => state_gameplay_?.user_taken_item_id;

    protected bool CreateAnimations(Factory factory)
    {
        if (GetUserTakenItemIds() is not { } users) return false;
        foreach (var ids in users.Take(GetCapacityUser()))
        {
            hud_idle_animation_.Add([]);
            // A user with null ids still gets an empty list, so later users keep their index.
            foreach (var id in ids ?? [])
            {
                // A failed check aborts the whole creation, while an id found invalid is only
                // skipped.
                if (!factory.IsValidItemId(id, out var valid)) return false;
                HUDIdleAnimation idle = new();
                if (valid && factory.CreateItem(id, out var item) && idle.Initialize(item)) hud_idle_animation_[^1].Add(idle);
            }
        }

        FirstAnimation first = new();
        if (!first.Initialize())
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to initialize");
            return false;
        }
        first.CompletedPlayEvent += () => FinishedPlayFirstAnimationEvent?.Invoke();
        // Assigned last, since a non-null value is what marks initialization as complete.
        first_animation_ = first;
        return true;
    }

    protected override bool WaitLoading()
    {
        if (first_animation_ == null) return false;
        Component[] all = [.. AllIdle, first_animation_];
        foreach (var animation in all) animation.UpdateCOM();
        // One animation below Process holds back all of them, and the layer is set only after
        // that.
        if (Array.Exists(all, animation => animation.condition < Conditions.Process)) return false;
        foreach (var idle in AllIdle) idle.SetLayer(gpu.Layers.ui);
        return true;
    }

    protected override void Term()
    {
        first_animation_?.Shutdown();
        // AllIdle reads the lists anew at each use, so this must come before Clear.
        foreach (var idle in AllIdle) idle.Shutdown();
        hud_idle_animation_.Clear();
        state_gameplay_ = null;
        first_animation_ = null;
    }

    bool With(int user, int item, Action<HUDIdleAnimation> action)
    {
        // A negative or too large index gives null and so false; true means only that the sequence
        // was found.
        if (hud_idle_animation_.ElementAtOrDefault(user)?.ElementAtOrDefault(item) is not { } idle) return false;
        action(idle);
        return true;
    }
}
