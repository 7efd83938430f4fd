using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud;

/// <summary>The player's lives as a row of hearts; shown only under rules in which a shot costs one.</summary>
public abstract class Stamina : hud00.Component
{
    /// <summary>The most hearts that are drawn: as many as fit across the screen. Another player's replay may claim any number of lives.</summary>
    const int kMaxHearts = 20;
    const float kHeartWidth = 30, kBarPadding = 25;

    readonly List<Animator> _hearts = [];
    /// <summary>Whose hearts are drawn, and how many of them are full; null before the first row.</summary>
    (int ball, int life)? _shown;

    /// <summary>Raised for every heart that the player gets.</summary>
    public Action? BeganInCallback { get; set; }
    /// <summary>Raised for every heart that the player loses.</summary>
    public Action? BeganOutCallback { get; set; }

    /// <summary>Draws the life of the active player, whichever ball has changed.</summary>
    public void NotifyUpdateBallLife(int ball_index, int life)
    {
        if (IsInitialized()) DispatchHeartForHeartCount();
    }

    public bool GetHeartCapacity(out int count) => (count = _hearts.Count) > 0;

    public bool SetHeartLocalPosition(int heart_index, Vec3 position)
    {
        if ((uint)heart_index >= _hearts.Count) return false;
        _hearts[heart_index].Node.Position = position;
        return true;
    }

    protected abstract bool GetStaminaBarRoot(out RectNode bar_root);

    protected override bool EnabledIn() => gameplay_parameter.rna_rule?.IsDecreaseLifeWhenShoot() ?? false;
    protected override void AfterIn() => PlayFrames("frame_in");
    protected override void AfterOut() => PlayFrames("frame_out");

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("stamina", Triggers.StaminaIn, Triggers.StaminaOut), CreateHearts);

    protected override void InternalShutdown()
    {
        foreach (var heart in _hearts) heart.Node.Destroy();
        _hearts.Clear();
        _shown = null;
    }

    bool CreateHearts()
    {
        if (!GetStaminaBarRoot(out var bar) || !Find(bar, "stamina_locale", out Node row) ||
            !_body.GetResource(Body.Resources.Stamina, out var template)) return false;
        var capacity = Math.Min(gameplay_parameter.user.capacity_life, kMaxHearts);
        for (var i = 0; i < capacity; i++)
        {
            if (!Find(template.CreateGenericInstance(), "", out Animator heart)) return false;
            heart.Node.SetLayer(gpu.Layers.ui, all: true);
            heart.Node.SetParent(row, keepWorld: false);
            heart.Node.Position = new(kHeartWidth * (i + 0.5f), 0, 0);
            _hearts.Add(heart);
        }
        bar.Size = bar.Size with { X = capacity * kHeartWidth + kBarPadding };
        return true;
    }

    void PlayFrames(string trigger)
    {
        if (!EnabledIn()) return;
        DispatchHeartForHeartCount();
        foreach (var heart in _hearts) heart.Trigger(trigger);
    }

    void DispatchHeartForHeartCount()
    {
        if (ball is not { } balls || !balls.GetActiveBallIndex(out var active) || !balls.GetLife(active, out var life)) return;
        // The next player of a battle has hearts of their own: nobody has got or lost any.
        var before = _shown is { } shown && shown.ball == active ? shown.life : life;
        for (var i = 0; i < _hearts.Count; i++)
        {
            _hearts[i].Trigger(i < life ? "content_in" : "content_out");
            _hearts[i].Trigger(i + 1 == life ? "frame_use" : "frame_not_use");
            if ((i < before) != (i < life)) (i < life ? BeganInCallback : BeganOutCallback)?.Invoke();
        }
        _shown = (active, life);
    }
}
