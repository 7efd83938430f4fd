namespace com.tutorial.hud;

/// <summary>The orders of the tutorial's canvases.</summary>
public enum Orders { Start = 9000, RectangleFilter, Cutin, Balloon, Arrow, Finger }

/// <summary>Serves some kinds of event for one script player, and resumes it when the user has done what they ask.</summary>
public abstract class Guide : Component
{
    /// <summary>Present from <see cref="Register"/> on.</summary>
    protected Player tutorial_player_ { get; private set; } = null!;

    protected bool Bind(Player? player)
    {
        if (player != null) tutorial_player_ = player;
        return player != null;
    }

    /// <summary>Gives the player its callbacks. That comes after all guides are bound: two of them refuse a player that can talk.</summary>
    protected abstract void Register(Player player);

    protected T? AddWidget<T>(int key, Orders order) where T : GuideWidget, new() =>
        AddChild<T>(key) is { } widget && widget.InitializeOrder((int)order) ? widget : null;

    protected sealed override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, RegisterPhase);

    bool RegisterPhase(float time_step, out bool completed)
    {
        completed = tutorial_player_ != null;
        if (completed) Register(tutorial_player_!);
        return true;
    }
}
