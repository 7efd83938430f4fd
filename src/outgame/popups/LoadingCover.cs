using com.fade;

namespace com.popup;

/// <summary>The spinner that covers the screen while a popup waits for the server.</summary>
public static class LoadingCover
{
    /// <summary>Covers the screen unless it is covered already, then runs the action.</summary>
    public static void Show(Action then)
    {
        if (!kernel.Fade.GetManager(out var fades)) kernel.SceneManager.ResetButtonControl();
        else if (fades.WillCover(FadeTypes.LoadingCenter)) then();
        else if (!fades.RequestPlayOut(FadeTypes.LoadingCenter, then)) kernel.SceneManager.ResetButtonControl();
    }

    /// <summary>Covers the screen, asks, shows the answer and uncovers. The request must answer even when it fails.</summary>
    public static void While<T>(Action<Action<T>> ask, Action<T> show) => Show(() => ask(answer =>
    {
        try { show(answer); }
        finally { Hide(); }
    }));

    /// <summary>Uncovers the screen and releases the tap lock. The action runs even when nothing covered the screen.</summary>
    public static void Hide(Action? then = null)
    {
        if (!kernel.Fade.GetManager(out var fades) || !fades.WillCover(FadeTypes.LoadingCenter)
            || !fades.RequestPlayIn(FadeTypes.LoadingCenter, Finish)) Finish();

        void Finish()
        {
            kernel.SceneManager.ResetButtonControl();
            then?.Invoke();
        }
    }
}
