using com.outgame.basic;
using com.ui;
using static rna.GlobalCOM.Type;

namespace scene;

/// <summary>A screen of the game: it plays in and out around a change of scene, and the back key leaves it.</summary>
public abstract class Scene : kx.gameplay.scene.Scene, com.backkey.IHandler
{
    protected readonly HeaderController _header = new();
    protected readonly FooterController _footer = new();
    protected readonly BGController _bg = new();

    readonly List<string> _tutorialFunctions = [];
    bool _useHeader, _useFooter, _useBg;
    Options _sceneOptions;

    [Flags]
    public enum Options { None = 0, HasTutorial = 1 }

    /// <summary>Whether its tutorial waits until the scene calls <see cref="Manager.PlayDelayedTutorial"/>.</summary>
    public virtual bool DelaysTutorial => false;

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
    public void SystemPlayIn(FooterRule footer_rule, HeaderRule header_rule, Action onCompleted)
    {
        if (header_rule.NeedPlayIn) _header.PlayIn();
        _footer.PlayIn(footer_rule);
        PlayIn(() =>
        {
            onCompleted();
            _header.SetButtonRaycastTarget(true);
        });
    }

    /// <summary>Plays the scene out, before the fade covers it.</summary>
    /// <param name="skipPlayingOut">Leaves header and footer where they are.</param>
    public void SystemPlayOut(FooterRule rule, bool skipPlayingOut, Action? onCompleted)
    {
        if (!skipPlayingOut) ForceOut(rule);
        PlayOut(onCompleted);
    }

    /// <summary>Plays header and footer out.</summary>
    public void ForceOut(FooterRule rule)
    {
        _footer.ForceOut(rule);
        _header.PlayOut();
    }

    public void SetHeaderRaycastTargetOff() => _header.SetButtonRaycastTarget(false);

    /// <summary>Lets the scripts of tutorials call a function of this scene, until the scene ends.</summary>
    protected void AddTutorialFunction(string name, com.tutorial.Manager.GenericHandler handler)
    {
        if (kernel.SceneManager.AddTutorialGenericEventHandler(name, handler)) _tutorialFunctions.Add(name);
    }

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

    protected override bool BeforeLoad()
    {
        _useHeader = Exists(OutGameHeader);
        _useFooter = Exists(OutGameFooter);
        _useBg = Exists(OutGameBG);
        if (_useHeader && _header.Init()) _header.SetCamera(camera, rna.OutGame.Priority.Header);
        if (_useFooter && _footer.Init()) _footer.SetCamera(camera);
        if (_useBg && _bg.Init()) _bg.SetCamera(camera);
        return SceneBaseBeforeLoad();

        static bool Exists(rna.GlobalCOM.Type key) => Utility.InternalGetComponent(key) != null;
    }

    protected override bool WaitLoading() =>
        base.WaitLoading() && (!_useHeader || _header.IsCompletedLoad) && (!_useFooter || _footer.IsCompletedLoad)
        && (!_useBg || _bg.IsCompletedLoad) && SceneBaseWaitLoading();

    protected override bool AfterLoad()
    {
        _header.UpdateHeaderInfo();
        _footer.UpdateLanguage();
        _footer.UpdateCharacterIcon();
        return SceneBaseAfterLoad();
    }

    protected override void Term()
    {
        foreach (var name in _tutorialFunctions) kernel.SceneManager.RemoveTutorialGenericEventHandler(name);
        _tutorialFunctions.Clear();
        SceneBaseTerm();
        _header.Shutdown();
        _footer.Shutdown();
        _bg.Shutdown();
        base.Term();
    }
}
