using apinetwork;
using apinetwork.enums;
using kx.gameplay.apinetwork;
using kx.resource;
using rna.zarvoserver;
using static apinetwork.enums.StatusDefines;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.error;

/// <summary>
/// The one place that tells the player of failed requests, maintenance, updates and missing data. Until it has started, every operation
/// does nothing and answers false.
/// </summary>
public sealed class Handler : Component
{
    APIErrorHandler api_error_handler_ = null!;
    PartialMaintenanceHandler partial_maintenance_handler_ = null!;
    TotalMaintenanceHandler total_maintenance_handler_ = null!;
    ApplicationUpdateHandler application_update_handler_ = null!;
    kx.resource.Manager? manager_;
    bool isShowingResourceError;

    public enum COMType { APIErrorHandler, PartialMaintenanceHandler, TotalMaintenanceHandler, ApplicationUpdateHandler, Max }

    /// <summary>The session's handler.</summary>
    public static Handler? Current => kernel.COM.TryGetCOM<Handler>(rna.GlobalCOM.Type.ErrorHandler, out var handler) ? handler : null;

    /// <summary>Deals with a failed request. When this answers false, the continuation has not run and will not.</summary>
    public bool NotifyAPIError(HttpParam param, Action after_handled) => IsInitialized() && api_error_handler_.Handle(param, false, after_handled);

    /// <summary>Tells the player, runs the continuation and restarts. A program that is too old gets the update dialog instead.</summary>
    public bool NotifyAPIFatalError(HttpParam param, Action after_handled) => IsInitialized() && (StatusCodeType)param.Status switch
    {
        StatusCodeType.APP_UPDATE_REQUIRED => NotifyCheckUpdate(new((int)AppVersionStatusType.ForceUpdate, ""), null),
        StatusCodeType.AUTH_BAD_SIGNATURE or StatusCodeType.AUTH_NO_SUCH_USER_AUTH => AskToRegisterAnew(after_handled),
        _ => api_error_handler_.Handle(param, true, after_handled),
    };

    /// <summary>Shows the balance of gems to a player who has too few; the action runs when that has closed.</summary>
    public bool NotifyGemShortageError(Action? after_closed)
    {
        if (IsInitialized()) popup.gem.Gem.OpenUntilClosed(after_closed);
        return IsInitialized();
    }

    /// <summary>The action runs unless the player has to update first.</summary>
    public bool NotifyCheckUpdate(Status.ApplicationVersion appVersion, Action? after_handle) =>
        IsInitialized() && application_update_handler_.OpenDialog(appVersion, after_handle);

    public bool NotifyRefreshServerStatus(Status? status) => IsInitialized() && status != null && total_maintenance_handler_.SaveServerStatus(status);

    /// <summary>The maintenance is over: forgets it and goes to the logo.</summary>
    public bool NotifyOpenMaintenance() => IsInitialized() && total_maintenance_handler_.ClearMaintenance();

    /// <summary>The home screen calls it when it has loaded; shows the maintenance that sent the player there, if one did.</summary>
    public bool NotifyTransitionToHome() => IsInitialized() && partial_maintenance_handler_.ProcessAfterTransition();

    /// <summary>Whether the latest word from the server, in this run or an earlier one, is that the whole service is closed.</summary>
    public bool CheckTotalMaintenance() => total_maintenance_handler_.IsTotalMaintenance();

    public bool GetMaintenanceInformation([NotNullWhen(true)] out dna.localdata.MaintenanceInfo? info) =>
        total_maintenance_handler_.GetMaintenanceInformation(out info);

    /// <summary>Tells the player of data that could not be loaded, then restarts or reloads the scene. One such dialog at a time.</summary>
    public void NotifyResourceError(kx.resource.Object obj)
    {
        if (isShowingResourceError || obj.ErrorAction is not (ResourceErrorAction.Title or ResourceErrorAction.Reload)) return;
        var restarts = obj.ErrorAction == ResourceErrorAction.Title;
        isShowingResourceError = ErrorDialog.Open(
            TypeError.e_ResourcesErrorTitle,
            restarts ? TypeError.e_ResourcesErrorText1 : TypeError.e_ResourcesErrorText2,
            new(TypeCommon.e_Common_Screen_Ok, restarts ? Restart : () => kernel.Global.scenemanager?.RequestReloadScene()),
            onClosed: () => isShowingResourceError = false);
    }

    /// <summary>Says that the friend's server does not answer, and how to play without it; null when the player has not joined one.</summary>
    public static TextMessage? SilentServerText =>
        Define.JoinedServer is { } server ? new(TypeError.e_Silent_Server_Message, server) : null;

    internal static void Restart() => kernel.Global.entrypoint?.RequestRestart();

    protected override int GetCapacityChild() => (int)COMType.Max;

    protected override bool AddChildPhase()
    {
        api_error_handler_ = AddChild<APIErrorHandler>((int)COMType.APIErrorHandler)!;
        partial_maintenance_handler_ = AddChild<PartialMaintenanceHandler>((int)COMType.PartialMaintenanceHandler)!;
        total_maintenance_handler_ = AddChild<TotalMaintenanceHandler>((int)COMType.TotalMaintenanceHandler)!;
        application_update_handler_ = AddChild<ApplicationUpdateHandler>((int)COMType.ApplicationUpdateHandler)!;
        return api_error_handler_.Initialize(this, partial_maintenance_handler_, total_maintenance_handler_);
    }

    // The resource manager keeps earlier failures for its first listener, so listening begins only when a dialog can be shown.
    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, (_, out completed) =>
    {
        if (manager_ == null && kernel.Popup.IsWaiting(out completed))
        {
            manager_ = kx.resource.Manager.GetInstance();
            if (manager_ != null) manager_.OnResourceLoadError += NotifyResourceError;
        }
        return completed = true;
    });

    protected override void Finish() => manager_?.OnResourceLoadError -= NotifyResourceError;

    /// <summary>
    /// The server does not know this login. Without the question every start would end in the same fatal error. Who declines keeps the login, but
    /// no session: by that the title knows that it may be replaced with a transfer code, even while a play is pending.
    /// </summary>
    static bool AskToRegisterAnew(Action after_handled) => ErrorDialog.Open(
        TypeError.e_Unknown_Player_Title, TypeError.e_Unknown_Player_Message, new(TypeCommon.e_YesBtn, ForgetPlayer),
        new(TypeCommon.e_NoBtn, () => ActiveSession.Auth.ResetSession()), () =>
        {
            after_handled();
            Restart();
        });

    static void ForgetPlayer()
    {
        // The new player has neither those plays nor that character. So the login goes last: the program may end on the way.
        RunningPlay.ForgetPlayer();
        ActiveSession.User.SavePlayCharacterId(ActiveSession.Config.GetOptionDefaultPlayCharacterId());
        kernel.Global.scenemanager?.UpdateTutorialStatus(0);
        ActiveSession.Auth.SetData(new());
    }
}
