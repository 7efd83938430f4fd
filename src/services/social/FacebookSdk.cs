/*
 * Signs a user in with the OAuth authorization code flow and PKCE, and posts to the Graph API with
 * the token received. LogIn opens the page through BrowserSignIn, trades the returned code for a
 * token and keeps it in memory, where Post and IsLoggedIn find it. Results and failures reach the
 * caller through callbacks.
 */
using System.Buffers.Text;
using System.Reactive.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using kx.core;

namespace Qon.Library.Platform.Sdk;

/// <summary>A signed-in user. It is a class so that the token never shows in a text.</summary>
public sealed class AccessToken(string tokenString)
{
    public string TokenString => tokenString;
}

/// <summary>
/// DesktopFacebook fills exactly one of the two: a token on success, an error text otherwise.
/// </summary>
public sealed record LoginResult(AccessToken? AccessToken, string? Error);

/// <summary>
/// On failure RawResult holds the server's answer if there was one, and is otherwise empty.
/// </summary>
public sealed record GraphResult(string RawResult, string? Error);

/// <summary>Signs in at Facebook, keeps the user, and posts forms to the Graph API.</summary>
public interface IFacebookSdk
{
    bool IsConfigured { get; }
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }
    void Init(Action onCompleted);
    void LogIn(IReadOnlyList<string> permissions, bool withPublish, Action<LoginResult> onResult);
    void RefreshCurrentAccessToken(Action<LoginResult> onResult);
    void LogOut();
    void Post(string path, HttpContent form, Action<GraphResult> onResult);
    void ActivateApp();
}

/// <summary>Signs in through the system's browser, with a proof key instead of a secret. The token is never saved.</summary>
public sealed class DesktopFacebook : IFacebookSdk
{
    AccessToken? token;

    public string AppId { get; init; } = Settings.Get("facebook: app id");
    /// <summary>Scheme and host, without a slash.</summary>
    public string SignInAddress { get; init; } = Settings.Get("facebook: sign-in address");
    public string GraphAddress { get; init; } = Settings.Get("facebook: graph address");

    /// <summary>
    /// All three settings must be filled in; otherwise LogIn reports an error and ActivateApp does
    /// nothing.
    /// </summary>
    public bool IsConfigured => AppId != "" && SignInAddress != "" && GraphAddress != "";
    public bool IsInitialized => true;
    public bool IsLoggedIn => token != null;

    public void Init(Action onCompleted) => onCompleted();

    public void LogIn(IReadOnlyList<string> permissions, bool withPublish, Action<LoginResult> onResult)
    {
        // The old token goes first, so a failed or abandoned sign-in leaves the user signed out.
        token = null;
        if (!IsConfigured)
        {
            onResult(new(null, "Facebook is not set up in settings.json."));
            return;
        }
        // A fresh random value per sign-in. BrowserSignIn ignores visits that do not bring it
        // back, so a stray request cannot complete this sign-in.
        var state = RandomNumberGenerator.GetHexString(32);
        // 64 hex digits, within the 43 to 128 characters that PKCE allows. The verifier stays here
        // until the code is exchanged; the page address carries only its hash.
        var verifier = RandomNumberGenerator.GetHexString(64);
        // The hash is taken over the ASCII text of the verifier, not over the bytes its digits
        // stand for, as S256 demands. Its 32 bytes give 43 characters of unpadded Base64Url.
        var challenge = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(verifier)));
        var page = $"{SignInAddress}/dialog/oauth?response_type=code&client_id={Uri.EscapeDataString(AppId)}" +
            $"&redirect_uri={Uri.EscapeDataString(BrowserSignIn.ReturnAddress)}&scope={Uri.EscapeDataString(string.Join(',', permissions))}" +
            $"&state={state}&code_challenge={challenge}&code_challenge_method=S256";
        // An exception in any step, such as a timeout, a missing code or an answer without
        // access_token, ends in the error callback below. The redirect_uri has to equal the one in
        // the page address, or the server rejects the exchange.
        BrowserSignIn.Run(page, "state", state)
            .SelectMany(query => Forms.Post($"{GraphAddress}/oauth/access_token", new FormUrlEncodedContent(new Dictionary<string, string>
            {
                ["client_id"] = AppId,
                ["redirect_uri"] = BrowserSignIn.ReturnAddress,
                ["code_verifier"] = verifier,
                ["code"] = query["code"] ?? throw new OperationCanceledException("The sign-in was refused."),
            })))
            .Select(text => new AccessToken(JsonElement.Parse(text).GetProperty("access_token").ToString()))
            .Subscribe(received => onResult(new(token = received, null)), error => onResult(new(null, error.Message)));
    }

    /// <summary>A token of this run is younger than its lifetime, so it stays.</summary>
    public void RefreshCurrentAccessToken(Action<LoginResult> onResult) => onResult(new(token, token == null ? "not logged in" : null));

    public void LogOut() => token = null;

    /// <summary>
    /// Without a token the callback runs at once and nothing is sent. The path is joined after a
    /// slash, so it must not begin with one.
    /// </summary>
    public void Post(string path, HttpContent form, Action<GraphResult> onResult)
    {
        if (token == null) onResult(new("", "not logged in"));
        else Forms.Post($"{GraphAddress}/{path}", form, "Bearer " + token.TokenString).Subscribe(
            text => onResult(new(text, null)), error => onResult(new((error as HttpErrorException)?.Text ?? "", error.Message)));
    }

    /// <summary>
    /// Sends no token, so it works before any sign-in. A failure is only logged as a warning.
    /// </summary>
    public void ActivateApp()
    {
        if (!IsConfigured) return;
        var form = new FormUrlEncodedContent(new Dictionary<string, string> { ["event"] = "MOBILE_APP_INSTALL" });
        Forms.Post($"{GraphAddress}/{AppId}/activities", form).Subscribe(_ => { }, error => Zarvo.Engine.Log.Warning($"Facebook: {error.Message}"));
    }
}
