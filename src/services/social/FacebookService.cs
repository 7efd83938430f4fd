/*
 * Turns the callbacks of an IFacebookSdk into observables that do their work when subscribed.
 * Sign-ins, Disconnect and ActivateApp pass through AfterInit, which initialises the SDK first if
 * needed; PostData goes straight to the SDK, so it counts on an earlier sign-in for that. The SDK
 * and its login are shared by all objects, while each object holds its own session, which SignIn
 * sets and Disconnect clears.
 */
using System.Reactive;
using System.Reactive.Linq;
using Qon.Library.Platform.Extensions.Facebook;
using Qon.Library.Platform.PostResult;
using Qon.Library.Platform.Sdk;
using SocialSession = Qon.Library.Platform.Session.Session;

namespace Qon.Library.Platform.Service;

/// <summary>
/// Signs in at Facebook and posts pictures and videos there. A new object is not connected, and posts do not connect: connect first.
/// </summary>
public sealed class Facebook : ServiceBase
{
    Session.Facebook? _session;

    public static IFacebookSdk Sdk { get; set; } = new DesktopFacebook();

    public static bool IsLoggedIn => Sdk.IsLoggedIn;

    public override bool IsConfigured => Sdk.IsConfigured;
    public override bool HasConnected => _session != null;

    /// <summary>
    /// The choice is made once the SDK is initialised. Permissions count only in the last case: a
    /// held session is returned as it is, and a new object whose SDK is already logged in just
    /// refreshes the token.
    /// </summary>
    public override IObservable<SocialSession> Connect(Permission[] permissions) =>
        AfterInit(() => _session != null ? Observable.Return(_session) : IsLoggedIn ? Refresh() : LogIn(permissions));

    public override IObservable<SocialSession> Refresh() => SignIn(onResult => Sdk.RefreshCurrentAccessToken(onResult));

    public IObservable<SocialSession> LogIn(Permission[] permissions) => SignIn(onResult =>
        Sdk.LogIn([.. permissions.Select(permission => permission.ToName())], permissions.Any(permission => permission.ToWithPublish()), onResult));

    public override IObservable<Unit> Disconnect() => AfterInit(() =>
    {
        Sdk.LogOut();
        _session = null;
        return Observable.Return(Unit.Default);
    });

    public override IObservable<IResult> PostMessage(string message)
    {
        Zarvo.Engine.Log.Error("Not implemented for Facebook");
        return Observable.Empty<IResult>();
    }

    public override IObservable<IResult> PostData(PostDataType type, string message, byte[] bytes)
    {
        if (!Enum.IsDefined(type)) return Observable.Empty<IResult>();
        var isVideo = type == PostDataType.Mp4;
        var form = new MultipartFormDataContent();
        // A null type makes AddFile look at the bytes, so a GIF goes out as field "source", file
        // "data.gif", type application/octet-stream, and an Mp4 as "file", "data.mp4", video/mp4.
        form.AddFile(isVideo ? "file" : "source", bytes, "data." + type.ToExtension(), isVideo ? type.ToMimeType() : null);
        form.AddText(isVideo ? "message" : "caption", message);
        return FromCallback<GraphResult>(onResult => Sdk.Post(isVideo ? "me/videos" : "me/photos", form, onResult))
            .Select(result => new PostResult.Facebook(string.IsNullOrEmpty(result.Error), result));
    }

    /// <summary>Tells Facebook that the game was launched or has come back.</summary>
    public void ActivateApp()
    {
        if (!IsConfigured) return;
        AfterInit(() => Observable.Return(Unit.Default)).Subscribe(_ =>
        {
            Sdk.ActivateApp();
            Zarvo.Engine.Log.Info("Activated Facebook Application");
        });
    }

    static IObservable<T> AfterInit<T>(Func<IObservable<T>> operation) => Observable.Defer(() =>
        Sdk.IsInitialized ? operation() : FromCallback<Unit>(done => Sdk.Init(() => done(Unit.Default))).SelectMany(_ => operation()));

    /// <summary>
    /// The first callback gives the value and completes. Unsubscribing does not stop the SDK's
    /// work, as the returned action is empty.
    /// </summary>
    static IObservable<T> FromCallback<T>(Action<Action<T>> start) => Observable.Create<T>(observer =>
    {
        start(value =>
        {
            observer.OnNext(value);
            observer.OnCompleted();
        });
        return () => { };
    });

    IObservable<SocialSession> SignIn(Action<Action<LoginResult>> start) => AfterInit(() => FromCallback(start)).Select(result =>
    {
        // A failed refresh also drops the session held before, so HasConnected turns false; the
        // throw below reaches the subscriber as an error.
        _session = IsLoggedIn && result.AccessToken is { } token ? new(token) : null;
        return _session ?? throw new InvalidOperationException(result.Error);
    });
}
