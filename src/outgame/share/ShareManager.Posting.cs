/*
 * Carries a share from the chosen network to a post, a saved file or a message about the failure.
 * PostSNS picks the path: a service that is not configured saves to disk, Twitter signs in with
 * the screen left free, and Facebook signs in under the loading cover and has the account link
 * checked first. The paths meet in CreateShareData, which reads _subject and passes the bytes to
 * PostShareData or SaveShareData. The message waits in _shareSendMessage meanwhile.
 */
using apinetwork;
using com.gui;
using com.popup;
using com.popup.accountbackup;
using Qon.Library.Platform;
using Qon.Library.Platform.Service;
using static apinetwork.enums.StatusDefines;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.share;

// From the player's choice to the post: sign in, make the bytes, send. Errors are logged by their type only: their texts may hold tokens.
public partial class ShareManager
{
    /// <summary>A larger animation is replaced by the still picture.</summary>
    public const int kMaxTwitterBytes = 5 * 1024 * 1024;

    /// <summary>
    /// Set by PostSNS and read only when the bytes are ready, after sign-in and encoding.
    /// </summary>
    string _shareSendMessage = "";

    /// <summary>Makes the service of a network.</summary>
    public Func<ServiceType, IService?> CreateService { get; set; } = ServiceCreator.Create;

    void PostSNS(ServiceType serviceType, string message)
    {
        _shareSendMessage = message;
        if (CreateService(serviceType) is not { } service) ShowMessageDialog(TypeEtc.e_ShareChooseServiceTitle, TypeEtc.e_ShareChooseServiceText);
        else if (!service.IsConfigured) CreateShareData(serviceType, int.MaxValue, SaveShareData);
        else if (serviceType == ServiceType.Twitter) PostTwitter(service);
        else PostFacebook(service, mayRepeat: true);
    }

    // The player may never come back from the sign-in in the browser, so the screen stays usable meanwhile.
    void PostTwitter(IService service)
    {
        // Remembered to recognize the same share when the sign-in answers; clearing the flag below
        // lets another one open meanwhile.
        var subject = _subject;
        _isShareOpened = false;
        service.Connect([Permission.PublishActions], _ =>
        {
            // A late answer is dropped when another share is open or has been prepared. The
            // references are compared because two records with equal values would count as equal.
            if (_isShareOpened || !ReferenceEquals(subject, _subject)) return;
            _isShareOpened = true;
            CreateShareData(ServiceType.Twitter, kMaxTwitterBytes, (type, bytes) => PostShareData(service, type, bytes));
        }, error => Fail(TypeEtc.e_TwitterUnreachable, $"Twitter sign-in failed: {error.GetType().Name}"));
    }

    void PostFacebook(IService service, bool mayRepeat) => LoadingCover.Show(() => service.Connect([Permission.PublishActions],
        session => CheckFacebookUserAndPostData(service, ((Qon.Library.Platform.Session.Facebook)session).AccessToken.TokenString, mayRepeat),
        error => Fail(TypeEtc.e_FacebookUnreachable, $"Facebook sign-in failed: {error.GetType().Name}")));

    void CheckFacebookUserAndPostData(IService service, string token, bool mayRepeat)
    {
        var store = new AccountBackupStore();
        store.CheckFacebookUserInfo(token, OnChecked, status =>
        {
            // Only a refused sign-in is tried again, with a new token and mayRepeat false, so a
            // second refusal ends in the message. Any other status closes the share.
            if (status != (int)StatusCodeType.EXTERNAL_INVALID_ACCESS_AUTH) LoadingCover.Hide(OnShareClose);
            else if (mayRepeat) SignOut(() => PostFacebook(service, mayRepeat: false));
            else Fail(TypeEtc.e_FacebookUnreachable, "The server refused the Facebook sign-in twice");
        });

        void OnChecked(ConnectionUserInfo? user, bool hasLink)
        {
            // Posting follows at once for a linked account and after a yes for the two questions;
            // the remaining case signs out and explains why.
            switch (FacebookBackup.Decide(user, hasLink, state.User.GetUserId()))
            {
                case FacebookBackup.Step.AlreadyLinked: Post(); break;
                case FacebookBackup.Step.AskToOverwrite:
                    AskToLink(TypeEtc.e_AccountLinkageDialogQTitle, TypeEtc.e_AccountLinkageDialogQText, TypeCommon.e_CommonOverwrite);
                    break;
                case FacebookBackup.Step.Link:
                    AskToLink(TypeEtc.e_AccountLinkageQuestionTitle, TypeEtc.e_ShareLinkAccountText, PopupOpener.Ok);
                    break;
                default:
                    // The text needs the name and last login, so a step that can come without a
                    // user must get a case of its own above.
                    var lastLogin = PopupTimes.Format(user!.lastLoginDatetime, PopupTimes.kDateTimeFormat);
                    SignOut(() => ShowMessageDialog(
                        TypeEtc.e_AccountLinkageDialogLTitle, new(TypeEtc.e_AccountLinkageDialogLText, user.userName, lastLogin)));
                    break;
            }
        }

        // The cover goes first so that the question can be answered. A no signs out of Facebook
        // before the share closes.
        void AskToLink(TypeEtc title, TypeEtc question, TextMessage yes) => LoadingCover.Hide(() =>
            PopupOpener.Ask(title, question, yes, ConnectToFacebook, onNo: () => SignOut(OnShareClose)));

        void ConnectToFacebook() => LoadingCover.Show(() => store.ConnectToFacebook(token, Post, _ => LoadingCover.Hide(OnShareClose)));
        void Post() => CreateShareData(ServiceType.Facebook, int.MaxValue, (type, bytes) => PostShareData(service, type, bytes));
        // Goes on even when signing out fails, so the flow cannot stop here.
        void SignOut(Action then) => service.Disconnect(then, _ => then());
    }

    /// <summary>Covers the screen and encodes the animation or the still picture. The action runs once, and only on success.</summary>
    void CreateShareData(ServiceType serviceType, int maxAnimationBytes, Action<PostDataType, byte[]> use) => LoadingCover.Show(() =>
    {
        // Read inside the cover's callback, since the subject may have been cleared by then.
        if (_subject is not { } subject) LoadingCover.Hide(OnShareClose);
        else if (subject.TypeFor(serviceType) == PostDataType.Png) UseStill();
        else if (!RequestCreateGifAnimation(subject.Frames, UseAnimation)) Fail(TypeEtc.e_ShareNoAnimation, "movie create request error!!");

        void UseStill()
        {
            // Reads the subject anew because this may run after a long encoding, when the picture
            // may be gone.
            if (_subject?.Texture is { } texture) use(PostDataType.Png, texture.ToPng());
            else Fail(TypeEtc.e_ShareNoPicture, "texture is null");
        }

        // The limit itself is still allowed: with 5 * 1024 * 1024 = 5242880, an animation of
        // 5242880 bytes is posted and one of 5242881 becomes a still picture.
        void UseAnimation(byte[]? gif)
        {
            if (gif == null) Fail(TypeEtc.e_ShareNoAnimation, "_shareData is null");
            else if (gif.Length > maxAnimationBytes) UseStill();
            else use(PostDataType.AnimatedGif, gif);
        }
    });

    /// <param name="onCompleted">Gets null when the encoding has failed.</param>
    protected virtual bool RequestCreateGifAnimation(Zarvo.Engine.RenderTarget[]? frames, Action<byte[]?> onCompleted)
    {
        // False means that the callback will not run, so the caller must report the failure
        // itself. A refused request leaves the factory's present callback in place.
        if (_comSet.Get<capture.Factory>(COM.CaptureFactory) is not { } factory || !factory.RequestCreateGifAnimation(null, frames)) return false;
        factory.CompletedCreateGifAnimationCallback = (success, gif) => onCompleted(success ? gif : null);
        return true;
    }

    void PostShareData(IService service, PostDataType type, byte[] bytes) => service.PostData(type, _shareSendMessage, bytes, result =>
    {
        // Failure arrives in two ways, as a result without success or through the error callback,
        // and both end in FailToPost.
        if (!result.Success)
        {
            FailToPost("refused");
            return;
        }
        LoadingCover.Hide(() => PopupOpener.Tell(TypeCommon.e_CommonShowFriends, TypeEtc.e_SharePosted));
        OnShareExecuted();
    }, error => FailToPost(error.GetType().Name));

    void SaveShareData(PostDataType type, byte[] bytes)
    {
        if (!CaptureFolder.Save(type, bytes))
        {
            FailToPost("not saved");
            return;
        }
        // The saved file holds only the picture, so the message goes to the clipboard for the
        // player to paste.
        kx.clipboard.Factory.Instantiate().SetString(_shareSendMessage);
        LoadingCover.Hide(() => PopupOpener.Ask(
            TypeEtc.e_ShareSavedTitle, TypeEtc.e_ShareSavedText, TypeCommon.e_CommonShowFolderBtn,
            () => PopupOpener.ShowFolder(TypeEtc.e_ShareSavedTitle, Zarvo.Engine.Folders.Pictures), TypeCommon.e_Common_Screen_Close));
        OnShareExecuted();
    }

    /// <summary>
    /// The reason goes to the log only; the player sees the general error text.
    /// </summary>
    void FailToPost(string reason)
    {
        UiLog.Error("post share data error!! " + reason);
        ShowMessageDialog(TypeError.e_ErrorTitle, TypeError.e_ErrorText);
    }
}
