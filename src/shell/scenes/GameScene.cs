using com.ui;

namespace scene;

/// <summary>A screen of the game: it plays in and out around a change of scene, and the back key leaves it.</summary>
public abstract class Scene : kx.gameplay.scene.Scene, com.backkey.IHandler
{
    Options _sceneOptions;

    [Flags]
    public enum Options { None = 0, HasTutorial = 1 }

    public bool AddOption(Options options)
    {
        _sceneOptions |= options;
        return true;
    }

    /// <summary>True when all the given options are set.</summary>
    public bool HasOption(Options options) => (_sceneOptions & options) == options;

    public virtual int GetBackKeyHandlerPriority() => GetBackKeyPriorityForScene();
    public virtual bool HandleBackKey(out bool handled) => HandleBackKeyForScene(out handled);
    public virtual bool IsSupportedBackKey() => true;

    /// <summary>Plays the scene in, after the fade has uncovered it.</summary>
    public void SystemPlayIn(FooterRule footer_rule, HeaderRule header_rule, Action onCompleted) => PlayIn(onCompleted);

    /// <summary>Plays the scene out, before the fade covers it.</summary>
    /// <param name="skipPlayingOut">Leaves header and footer where they are.</param>
    public void SystemPlayOut(FooterRule rule, bool skipPlayingOut, Action? onCompleted) => PlayOut(onCompleted);

    protected virtual bool HandleBackKeyForScene(out bool handled)
    {
        kernel.SceneManager.RequestRewindScene();
        return handled = true;
    }

    protected virtual int GetBackKeyPriorityForScene() => 500;

    // A scene does its own loading in these: true when done, false to be asked again.
    protected virtual bool SceneBaseBeforeLoad() => true;
    protected virtual bool SceneBaseWaitLoading() => true;
    protected virtual bool SceneBaseAfterLoad() => true;
    protected virtual void SceneBaseTerm() { }

    protected virtual void PlayIn(Action? onCompleted) => onCompleted?.Invoke();
    protected virtual void PlayOut(Action? onCompleted) => onCompleted?.Invoke();

    protected override bool BeforeLoad() => SceneBaseBeforeLoad();
    protected override bool WaitLoading() => base.WaitLoading() && SceneBaseWaitLoading();
    protected override bool AfterLoad() => SceneBaseAfterLoad();

    protected override void Term()
    {
        SceneBaseTerm();
        base.Term();
    }
}
