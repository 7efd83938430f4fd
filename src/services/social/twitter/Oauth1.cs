/*
 * Computes the signature that Header puts into an Authorization header, and the default time and
 * nonce for it. Both GenerateSignature methods run Normalize, which makes one sorted string of the
 * parameters, and then Sign, which hashes it with the method and address; they differ only in how
 * fields outside the protocol are escaped. No state is kept between calls.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Qon.Library.Platform.Util;

/// <summary>The pieces of an OAuth 1.0a signature with HMAC-SHA1.</summary>
public static class Oauth1
{
    public const string ExcludedParameterFromSignatureBaseString = "oauth_signature";

    /// <summary>
    /// Besides choosing what Header writes, this list decides what DesktopTwitter leaves out of the
    /// form body: oauth_verifier travels in the header, but oauth_callback, which is not listed, in
    /// the body.
    /// </summary>
    public static readonly IReadOnlyList<string> OAuathAuthorizationHeaderParameters =
    [
        "oauth_consumer_key", "oauth_token", "oauth_signature_method", "oauth_signature", "oauth_timestamp", "oauth_nonce", "oauth_version",
        "oauth_verifier",
    ];

    public static string UnixTimestampString() =>
        Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Gives five to eight hex digits, from 1E208 up, which need no escaping.
    /// </summary>
    public static string GenerateNonce() => RandomNumberGenerator.GetInt32(123400, int.MaxValue).ToString("X");

    public static string NormalizeParameters(IReadOnlyDictionary<string, string> parameters) => Normalize(parameters, Uri.EscapeDataStringByRfc3986);

    public static string NormalizeParametersForTwitter(IReadOnlyDictionary<string, string> parameters) =>
        Normalize(parameters, Uri.EscapeDataStringByRfc3986ForTwitterParameterSignature);

    public static string GenerateSignature(
        string requestMethod, string uri, IReadOnlyDictionary<string, string> parameters, string? consumerSecret, string? accessTokenSecret) =>
        Sign(requestMethod, uri, NormalizeParameters(parameters), consumerSecret, accessTokenSecret);

    public static string GenerateSignatureForTwtiter(
        string requestMethod, string uri, IReadOnlyDictionary<string, string> parameters, string? consumerSecret, string? accessTokenSecret) =>
        Sign(requestMethod, uri, NormalizeParametersForTwitter(parameters), consumerSecret, accessTokenSecret);

    /// <summary>
    /// Sorting comes after escaping and is ordinal, so the order does not depend on the culture. A
    /// status of "hi (you)" becomes status=hi%20(you) for Twitter and status=hi%20%28you%29
    /// otherwise.
    /// </summary>
    static string Normalize(IReadOnlyDictionary<string, string> parameters, Func<string, string> escapeOthers) => string.Join('&', parameters
        .Where(pair => pair.Key != ExcludedParameterFromSignatureBaseString)
        .Select(pair => OAuathAuthorizationHeaderParameters.Contains(pair.Key)
            ? (Name: pair.Key, Value: Uri.EscapeDataStringByRfc3986(pair.Value))
            : (Name: escapeOthers(pair.Key), Value: escapeOthers(pair.Value)))
        .OrderBy(pair => pair.Name, StringComparer.Ordinal).Select(pair => $"{pair.Name}={pair.Value}"));

    static string Sign(string requestMethod, string uri, string parameters, string? consumerSecret, string? accessTokenSecret)
    {
        // The & stays even without a token secret, as in the request for the first token: "abc"
        // and null give "abc&".
        var key = $"{Uri.EscapeDataStringByRfc3986(consumerSecret)}&{Uri.EscapeDataStringByRfc3986(accessTokenSecret)}";
        // The parameters are escaped a second time here, so hi%20there turns into hi%2520there.
        var text = $"{requestMethod.ToUpperInvariant()}&{Uri.EscapeDataStringByRfc3986(uri)}&{Uri.EscapeDataStringByRfc3986(parameters)}";
        return Convert.ToBase64String(HMACSHA1.HashData(Encoding.ASCII.GetBytes(key), Encoding.ASCII.GetBytes(text)));
    }
}
