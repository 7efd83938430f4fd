/*
 * Carries a player from the stored identity to a running session as a chain of callbacks, in which
 * each step starts the next. RegistAndAuthCheck is the hub: it asks the session what is still
 * needed and goes on to Register, Authenticate or AnnounceStart. After the announcement come the
 * master tables, then the user tables, and CallBack reports how it ended. The steps share status_,
 * retryCount_ and callback_, which GameStartCheck has to set first.
 */
using kx.gameplay.apinetwork;
using Zarvo.Engine;

namespace apinetwork.logic;

/// <summary>The log-in: registers or authenticates, announces the start, updates master and user tables, and pings.</summary>
public sealed class GameStart
{
    /// <summary>How many more registrations or authentications are tried after a first one that did not help.</summary>
    const int kNetworkRetryMax = 3;

    GameStartStatus status_;
    int retryCount_;
    GameStartCallback? callback_;

    public enum GameStartStatus { eSuccess, eFailRegist, eFailAuth, eFailGameStart, eFailServerSync }

    public delegate void GameStartCallback(GameStartStatus status);

    public static APIUserRegisterRequest CreateRegistRequest() => new() { osVersion = Platform.System, deviceName = Platform.Device };

    public static APIUserAuthRequest CreateAuthRequest()
    {
        var login = ActiveSession.Auth.GetData();
        return new() { userUuid = login.userUuId, signature = login.signature };
    }

    /// <summary>Logs in, or waits for the log-in that is running. Reports once, unless a fatal error restarts the program.</summary>
    public void GameStartCheck(GameStartCallback callback)
    {
        var common = Manager.GetInstance().GetCommonInterface() as Common;
        Morsk.Assert(common != null, "not initialized");
        common.ShareLogin(callback, onEnd =>
        {
            callback_ = onEnd;
            status_ = GameStartStatus.eFailRegist;
            retryCount_ = kNetworkRetryMax;
            RegistAndAuthCheck();
        });
    }

    void RegistAndAuthCheck()
    {
        var auth = ActiveSession.Auth;
        var needsRegistration = auth.IsNeedRegistUser();
        // IsNeedTokenUpdate stands last because asking clears the need: a true answer has to lead
        // to Authenticate in this same pass.
        if (!needsRegistration && !auth.IsNeedAuthUser() && !auth.IsNeedTokenUpdate()) AnnounceStart();
        else if (retryCount_-- < 0) CallBack(status_);
        else if (needsRegistration) Register();
        else Authenticate();
    }

    void Register()
    {
        status_ = GameStartStatus.eFailRegist;
        new APIUserRegister().Send(CreateRegistRequest(), response =>
        {
            if (ActiveSession.Auth.IsNeedRegistUser())
            {
                RegistAndAuthCheck();
                return;
            }
            // The call below skips the countdown in RegistAndAuthCheck, so the count starts one
            // lower: 2, 1 and 0 each allow another try, which makes four authentications at most.
            retryCount_ = kNetworkRetryMax - 1;
            state.User.Identify();
            kernel.DataMining.Mark(com.datamining.MarkType.Registration, response.userId);
            // Asking clears the need for a new token: the authentication that follows brings one.
            ActiveSession.Auth.IsNeedTokenUpdate();
            Authenticate();
        }, _ => RegistAndAuthCheck());
    }

    void Authenticate()
    {
        status_ = GameStartStatus.eFailAuth;
        // An answer is checked against the session again, but an error repeats the request from
        // here: RegistAndAuthCheck could find the need for a token already cleared, and would
        // announce the start without a new one.
        new APIUserAuth().Send(CreateAuthRequest(), _ => RegistAndAuthCheck(), _ =>
        {
            if (retryCount_-- >= 0) Authenticate();
            else CallBack(status_);
        });
    }

    void AnnounceStart()
    {
        kernel.DataMining.Mark(com.datamining.MarkType.StartGame);
        new APIUserGameStart().Send(
            new() { osVersion = Platform.System, deviceName = Platform.Device },
            _ => ServerMasterSyncCheck(), _ => CallBack(GameStartStatus.eFailGameStart));
    }

    void ServerMasterSyncCheck()
    {
        var version = ActiveSession.System.serverVer.NewServerVersion?.masterVersion ?? state.ServerVersion.kDefaultVer;
        new MasterUpdate().CheckAndVersionUpMaster(version, success =>
        {
            if (success) ServerUserSyncCheck();
            else CallBack(GameStartStatus.eFailServerSync);
        });
    }

    /// <summary>
    /// Life is requested even after a failed sync. When NotifyUserLogin returns false the result is
    /// reported here; otherwise that is left to the action passed to it.
    /// </summary>
    void ServerUserSyncCheck() => new UserDataUpdate().RequestNewUserData(success =>
    {
        var status = success ? GameStartStatus.eSuccess : GameStartStatus.eFailServerSync;
        ActiveSession.User.RequestLifeUpdate();
        if (!kernel.SceneManager.NotifyUserLogin(() => CallBack(status))) CallBack(status);
    });

    void CallBack(GameStartStatus status)
    {
        // The field is emptied before the call, so a second report does nothing, and the callback
        // may start another log-in without its entry being wiped.
        var callback = callback_;
        callback_ = null;
        callback?.Invoke(status);
    }
}
