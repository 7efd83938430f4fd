using apinetwork;
using com.popup.accountbackup;
using com.popup.accountlinkage;
using com.popup.share;
using kx.gameplay.apinetwork;
using kx.gameplay.language;
using Qon.Library.Platform.Sdk;
using Zarvo.Tests.net;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using Facebook = Qon.Library.Platform.Service.Facebook;

namespace Zarvo.Tests.outgame;

/// <summary>The server does not link Facebook accounts, so the test answers these requests itself.</summary>
public sealed class FacebookAccountTests : IDisposable
{
    const string Yes = "PositiveButton", Check = Define.kAPIExternalFacebookUserCheck, Connect = Define.kAPIExternalFacebookUserConnect;

    readonly IFacebookSdk before = Facebook.Sdk;
    readonly WillingFacebook facebook = new();

    public FacebookAccountTests() => Facebook.Sdk = facebook;

    public void Dispose() => Facebook.Sdk = before;

    [Fact]
    public void An_account_is_linked_unlinked_and_taken_over_and_a_refused_token_is_replaced_once()
    {
        using var game = new Online();
        var player = game.Player;
        var me = state.User.GetUserId();
        var linked = (ConnectionUserInfo?)null;
        var hasLink = false;
        UserSwitchLoginInfo? login = null;
        game.Disturb = call => call.Path switch
        {
            Check => Answer(new APIExternalFacebookUserCheckResponse { connectionUserInfo = linked, loginUserConnectionFlag = hasLink }),
            Connect or Define.kAPIExternalFacebookUserDisconnect => Answer(new ResponseBase()),
            Define.kAPIExternalFacebookUserSwitch => Answer(new APIExternalFacebookUserSwitchResponse { userSwitchLoginInfo = login }),
            _ => null,
        };

        BackUp(329);
        hasLink = true;
        BackUp(333, 329);
        linked = new() { userId = me + 1, userName = "Ash", lastLoginDatetime = 1 };
        BackUp(321);
        Assert.False(facebook.IsLoggedIn);
        Unlink(642);
        linked.userId = me;
        Unlink(641);
        Assert.Equal((2, 1), (game.CallsOf(Connect), game.CallsOf(Define.kAPIExternalFacebookUserDisconnect)));

        var checks = game.CallsOf(Check);
        var answering = game.Disturb;
        player.Expect("20602");
        game.Disturb = null;
        BackUp(320);
        Assert.Equal(checks + 2, game.CallsOf(Check));

        game.Disturb = answering;
        AccountLinkageMethodSelect.Open();
        player.Tap("BtnFacebook");
        Confirm(302, 336);
        login = new() { userId = me + 1, userName = "Ash" };
        player.Tap("BtnFacebook");
        Confirm(302, 309);
        player.Sees(AppText.GetText(TypeEtc.e_AccountLinkageTakenOverText));
        Assert.Equal(me + 1, state.User.GetUserId());
        Assert.Equal(["public_profile"], facebook.Permissions);
        Assert.DoesNotContain(player.Lines, line => line.Contains(WillingFacebook.Token));

        void BackUp(params int[] dialogs)
        {
            FacebookBackup.Ask();
            Confirm([323, .. dialogs]);
        }

        void Unlink(int outcome)
        {
            PopupAccountDisconnect.Open();
            player.Tap("BtnFacebook");
            Confirm(639, outcome);
        }

        void Confirm(params int[] dialogs)
        {
            foreach (var text in dialogs.Select(id => AppText.GetText(e_Etc, id)))
            {
                player.Sees(text);
                player.Tap(Yes);
                player.SeesNo(text);
                player.Wait(0.3f);
            }
        }
    }

    static ScriptedServer.Reply Answer<T>(T answer) where T : ResponseBase
    {
        answer.common = new();
        return new(PackInterface.PackRequest(answer)!);
    }

    sealed class WillingFacebook : IFacebookSdk
    {
        public const string Token = "secret-token";

        public HashSet<string> Permissions { get; } = [];
        public bool IsConfigured => true;
        public bool IsInitialized => true;
        public bool IsLoggedIn { get; private set; }

        public void LogIn(IReadOnlyList<string> permissions, bool withPublish, Action<LoginResult> onResult)
        {
            Permissions.UnionWith(permissions);
            IsLoggedIn = true;
            RefreshCurrentAccessToken(onResult);
        }

        public void Init(Action onCompleted) => onCompleted();
        public void RefreshCurrentAccessToken(Action<LoginResult> onResult) => onResult(new(new(Token), null));
        public void LogOut() => IsLoggedIn = false;
        public void Post(string path, HttpContent form, Action<GraphResult> onResult) => Assert.Fail("Nothing is to be posted.");
        public void ActivateApp() { }
    }
}
