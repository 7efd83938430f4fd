/*
 * Posts statuses and media to Twitter through signed requests, after a sign-in that the
 * ITwitterSdk carries out. PostMessage sends one request, while PostData chains four, and all of
 * them go through PostSigned, which needs the SDK's session and makes a new header for each.
 * ToResult then turns an HTTP failure into a result without success; other errors, such as a
 * missing session, reach the subscriber as errors.
 */
using System.Reactive;
using System.Reactive.Linq;
using System.Text.Json;
using Qon.Library.Platform.Api.Response.Twitter;
using Qon.Library.Platform.Exceptions.Twitter;
using Qon.Library.Platform.OAuth1;
using Qon.Library.Platform.PostResult;
using Qon.Library.Platform.Sdk;
using SocialSession = Qon.Library.Platform.Session.Session;

namespace Qon.Library.Platform.Service;

/// <summary>Signs in at Twitter and posts there, signing each request itself. All objects share the session of the sign-in.</summary>
public sealed class Twitter : ServiceBase
{
    public static ITwitterSdk Sdk { get; set; } = new DesktopTwitter(new());

    public static string StatusesUpdateUri => Sdk.Settings.ApiAddress + "/1.1/statuses/update.json";
    public static string MediaUploadUri => Sdk.Settings.UploadAddress + "/1.1/media/upload.json";

    public override bool IsConfigured => Sdk.Settings.IsComplete;
    public override bool HasConnected => Sdk.Session != null;

    /// <summary>
    /// The session is looked up at the call, not at the subscription.
    /// </summary>
    public override IObservable<SocialSession> Connect(Permission[] permissions) =>
        Sdk.Session is { } session ? Observable.Return(new Session.Twitter(session)) : LogIn();

    /// <summary>Always signs in anew.</summary>
    public override IObservable<SocialSession> Refresh() => LogIn();

    public IObservable<SocialSession> LogIn() => Observable.Create<SocialSession>(observer =>
    {
        Sdk.LogIn(session =>
        {
            observer.OnNext(new Session.Twitter(session));
            observer.OnCompleted();
        }, error => observer.OnError(new ApiErrorException(error)));
        return () => { };
    });

    public override IObservable<Unit> Disconnect() => Observable.Return(Unit.Default).Do(_ => Sdk.LogOut());

    public override IObservable<IResult> PostMessage(string message) =>
        ToResult(Post<StatusesUpdate>(StatusesUpdateUri, new() { ["status"] = message }));

    /// <summary>
    /// Each step starts only when the one before has answered, because the ids in the answers feed
    /// the next: if INIT gives media_id 7, APPEND and FINALIZE send 7, and the status names the id
    /// that FINALIZE returns. A failure ends the chain, so no status goes out without its media.
    /// </summary>
    public override IObservable<IResult> PostData(PostDataType type, string message, byte[] bytes) => !Enum.IsDefined(type)
        ? Observable.Empty<IResult>()
        : ToResult(
            from upload in Post<MediaUploadInit>(
                MediaUploadUri, new() { ["command"] = "INIT", ["total_bytes"] = $"{bytes.Length}", ["media_type"] = type.ToMimeType() })
            from _ in Append(upload.media_id, bytes)
            from media in Post<MediaUploadFinalize>(MediaUploadUri, new() { ["command"] = "FINALIZE", ["media_id"] = $"{upload.media_id}" })
            from status in Post<StatusesUpdate>(StatusesUpdateUri, new() { ["status"] = message, ["media_ids"] = $"{media.media_id}" })
            select status);

    static IObservable<IResult> ToResult(IObservable<StatusesUpdate> post) => post.Select(IResult (status) => new PostResult.Twitter(true, status))
        .Catch((HttpErrorException failure) => Observable.Return<IResult>(new PostResult.Twitter(false, new RestErrorException(failure))));

    static IObservable<string> Append(long mediaId, byte[] bytes)
    {
        var form = new MultipartFormDataContent();
        form.AddText("command", "APPEND");
        form.AddText("media_id", $"{mediaId}");
        // All bytes go in one segment, so the only index is 0 and FINALIZE can follow at once.
        form.AddText("segment_index", "0");
        form.AddFile("media", bytes, Forms.IsPng(bytes) ? "media.png" : "media.dat");
        // This does not go through Post, which parses the answer as JSON and would throw on an
        // empty one.
        return PostSigned(MediaUploadUri, form, []);
    }

    /// <summary>
    /// The same fields make the body and the signature, which must agree. An answer of JSON null
    /// becomes an error.
    /// </summary>
    static IObservable<T> Post<T>(string url, Dictionary<string, string> fields) => PostSigned(url, new FormUrlEncodedContent(fields), fields)
        .Select(text => JsonSerializer.Deserialize<T>(text) ?? throw new JsonException("The answer is empty."));

    /// <summary>
    /// Deferred so that the session, time and nonce are taken at subscription, not when the
    /// observable is built. Without a session, the throw becomes an error of the observable.
    /// </summary>
    static IObservable<string> PostSigned(string url, HttpContent form, Dictionary<string, string> signed) => Observable.Defer(() =>
    {
        var session = Sdk.Session ?? throw new InvalidOperationException("not connected");
        var header = new TwitterHeader(Sdk.Settings.ConsumerKey, Sdk.Settings.ConsumerSecret, session.Token, session.Secret);
        return Forms.Post(url, form, header.Generate("POST", url, signed));
    });
}
