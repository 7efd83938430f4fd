using System.Reactive.Linq;
using System.Web;
using kx.core;
using Qon.Library.Platform.OAuth1;

namespace Qon.Library.Platform.Sdk;

/// <summary>A signed-in user. It is a class so that its secret never shows in a text.</summary>
public sealed class TwitterSession(string userId, string token, string secret)
{
    public string UserId => userId;
    public string Token => token;
    public string Secret => secret;
}

public sealed record ApiError(int Code, string Message);

/// <summary>How Twitter knows the game, and where its hosts are (scheme and host, without a slash).</summary>
public sealed class TwitterSettings
{
    public string ApiAddress { get; init; } = Settings.Get("twitter: api address");
    public string UploadAddress { get; init; } = Settings.Get("twitter: upload address");
    public string ConsumerKey { get; init; } = Settings.Get("twitter: consumer key");
    public string ConsumerSecret { get; init; } = Settings.Get("twitter: consumer secret");

    public bool IsComplete => ApiAddress != "" && UploadAddress != "" && ConsumerKey != "";
}

/// <summary>Signs in at Twitter and keeps the session.</summary>
public interface ITwitterSdk
{
    TwitterSettings Settings { get; }
    TwitterSession? Session { get; }
    void LogIn(Action<TwitterSession> onSuccess, Action<ApiError> onFailure);
    void LogOut();
}

/// <summary>Signs in through the system's browser. The session lasts until the program ends and is never saved.</summary>
public sealed class DesktopTwitter(TwitterSettings settings) : ITwitterSdk
{
    public TwitterSettings Settings => settings;
    public TwitterSession? Session { get; private set; }

    public void LogIn(Action<TwitterSession> onSuccess, Action<ApiError> onFailure)
    {
        if (!settings.IsComplete)
        {
            onFailure(new(0, "Twitter is not set up in settings.json."));
            return;
        }
        var signIn =
            from request in AskForToken("/oauth/request_token", null, "oauth_callback", BrowserSignIn.ReturnAddress)
            let page = $"{settings.ApiAddress}/oauth/authenticate?oauth_token={Uri.EscapeDataString(request.Token)}"
            from query in BrowserSignIn.Run(page, "oauth_token", request.Token)
            from access in AskForToken("/oauth/access_token", request, "oauth_verifier", query["oauth_verifier"] ?? "")
            select access;
        signIn.Subscribe(session => onSuccess(Session = session), error => onFailure(new(0, error.Message)));
    }

    public void LogOut() => Session = null;

    IObservable<TwitterSession> AskForToken(string path, TwitterSession? session, string name, string value)
    {
        var url = settings.ApiAddress + path;
        var field = new Dictionary<string, string> { [name] = value };
        var header = new Header(settings.ConsumerKey, settings.ConsumerSecret, session?.Token ?? "", session?.Secret ?? "")
            .Generate("POST", url, field);
        // What the header carries is not sent a second time.
        var form = new FormUrlEncodedContent(field.Where(pair => !Util.Oauth1.OAuathAuthorizationHeaderParameters.Contains(pair.Key)));
        return Forms.Post(url, form, header).Select(HttpUtility.ParseQueryString).Select(answer => new TwitterSession(
            answer["user_id"] ?? "", answer["oauth_token"]
                ?? throw new FormatException("The answer has no token."), answer["oauth_token_secret"] ?? ""));
    }
}
