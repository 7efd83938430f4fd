using System.Collections;
using Zarvo.Engine;

/// <summary>The one behaviour through which the engine runs the game: it steps the application, and restarts and ends it on request.</summary>
public sealed class EntryPoint : Behaviour
{
    public const string kUnsavedQuestion = "ui/bundle/unsaved_question";

    ApplicationEntryPoint? application_entrypoint_;
    Phase? update_phase_, fixed_update_phase_, late_update_phase_;

    public delegate void Phase();

    /// <summary>Asks for the scene that follows the start-up, in place of the logo.</summary>
    public Action? RequestFirstScene { get; init; }
    /// <summary>Lets the player pass as one who has seen every tutorial.</summary>
    public bool SkipsTutorials { get; init; }

    /// <summary>Tells the player that the game cannot start, and ends the program with code 1.</summary>
    public static void ReportFailedStart(string reason)
    {
        kx.Log.Fatal(dna.LogChannel.kKernel, $"Failed to start entry point. {reason}");
        Platform.ShowMessage("Zarvo", "The game could not start. The log says why.");
        App.Quit(1);
    }

    protected override void OnCreated()
    {
        kx.core.StringBuilder.Create();
        EngineContext.instance.SetBehaviour(this);
        application_entrypoint_ = new() { RequestFirstScene = RequestFirstScene, SkipsTutorials = SkipsTutorials };
        application_entrypoint_.RequestRestartEvent += () => RunInPlaceOfPhases(RestartProcess());
        application_entrypoint_.RequestShutdownEvent += () => RunInPlaceOfPhases(ShutdownProcess());
        Platform.Paused += () => application_entrypoint_?.DidEnterBackground();
        Platform.Resumed += () => application_entrypoint_?.WillEnterForeground();
        Platform.LowMemory += () => kernel.SceneManager.NotifyLowMemoryWarning();
        Platform.Quit += DisposeApplicationEntryPoint;
        Platform.AskWhenUnsaved = AskWhenUnsaved;
        // The log window is hidden unless somebody calls Morsk.SetLogVisible.
        Overlay.DrawOverlay += overlay => MorskLog.DrawWindow(overlay, new(0, 0, Screen.Width, 0.2f * Screen.Height));
    }

    protected override void OnStarted() => Setup();
    protected override void Update() => update_phase_?.Invoke();
    protected override void FixedStep() => fixed_update_phase_?.Invoke();
    protected override void LateStep() => late_update_phase_?.Invoke();
    protected override void OnDestroyed() => DisposeApplicationEntryPoint();

    static void AskWhenUnsaved(Action tryAgain, Action close)
    {
        var question = World.Add(Assets.LoadNow<Node>(kUnsavedQuestion).Copy());
        question.FindAny<Button>("try_again_btn").Clicked += tryAgain;
        question.FindAny<Button>("close_btn").Clicked += close;
    }

    void Setup()
    {
        try
        {
            if (application_entrypoint_!.Setup()) SetDefaultPhase();
            else ReportFailedStart("A manager refused.");
        }
        catch (Exception e) { ReportFailedStart(e.ToString()); }
    }

    void SetDefaultPhase()
    {
        update_phase_ = UpdatePhase;
        fixed_update_phase_ = () => application_entrypoint_?.FixedUpdate(Time.Step);
        late_update_phase_ = () => application_entrypoint_?.LateUpdate();
    }

    void UpdatePhase()
    {
        application_entrypoint_?.Update(Time.Step);
        if (Keys.Released(KeyCode.Escape)) application_entrypoint_?.NotifyPushBackKey();
    }

    /// <summary>Starts the routine in the next frame, outside of whatever asked for it. No manager is stepped from now on.</summary>
    void RunInPlaceOfPhases(IEnumerator routine)
    {
        fixed_update_phase_ = late_update_phase_ = null;
        update_phase_ = () =>
        {
            update_phase_ = null;
            // Routines of the old session would call into managers that have gone.
            StopRoutines();
            Run(routine);
        };
    }

    IEnumerator RestartProcess()
    {
        try { application_entrypoint_?.Shutdown(); }
        catch (Exception e)
        {
            ReportFailedStart(e.ToString());
            yield break;
        }
        Assets.Collect();
        // The nodes of the old session leave at the end of this step.
        yield return null;
        if (application_entrypoint_ != null) Setup();
    }

    IEnumerator ShutdownProcess()
    {
        try { DisposeApplicationEntryPoint(); }
        finally { App.Quit(); }
        yield break;
    }

    void DisposeApplicationEntryPoint()
    {
        var application = application_entrypoint_;
        application_entrypoint_ = null;
        application?.Shutdown();
    }
}
