using Qon.Library.Platform.Util;

namespace Qon.Library.Platform.OAuth1;

/// <summary>Builds the "Authorization" header of one request. Make a new one for each, for its own time and nonce.</summary>
public class Header(string consumerKey, string consumerSecret, string token, string tokenSecret)
{
    public const string Version = "1.0", SignatureMethod = "HMAC-SHA1";

    public string ConsumerKey => consumerKey;
    public string ConsumerSecret => consumerSecret;
    public string Token => token;
    public string TokenSecret => tokenSecret;
    public string Timestamp { get; init; } = Oauth1.UnixTimestampString();
    public string Nonce { get; init; } = Oauth1.GenerateNonce();

    public Dictionary<string, string> CreateParameterDictionary() => new()
    {
        ["oauth_consumer_key"] = ConsumerKey,
        ["oauth_token"] = Token,
        ["oauth_signature_method"] = SignatureMethod,
        ["oauth_timestamp"] = Timestamp,
        ["oauth_nonce"] = Nonce,
        ["oauth_version"] = Version,
    };

    /// <summary>Throws <see cref="ArgumentException"/> for an additional parameter with the name of one of the protocol.</summary>
    /// <param name="uri">The address without its query.</param>
    /// <param name="additionalParameters">All fields of a URL-encoded form; none of a multipart one.</param>
    public string Generate(string requestMethod, string uri, IReadOnlyDictionary<string, string> additionalParameters)
    {
        var parameters = CreateParameterDictionary();
        foreach (var (name, value) in additionalParameters) parameters.Add(name, value);
        parameters[Oauth1.ExcludedParameterFromSignatureBaseString] = Sign(requestMethod, uri, parameters);
        return "OAuth " + string.Join(", ", parameters.Where(pair => Oauth1.OAuathAuthorizationHeaderParameters.Contains(pair.Key))
            .OrderBy(pair => pair.Key, StringComparer.Ordinal).Select(pair => $"{pair.Key}=\"{Util.Uri.EscapeDataStringByRfc3986(pair.Value)}\""));
    }

    protected virtual string Sign(string requestMethod, string uri, Dictionary<string, string> parameters) =>
        Oauth1.GenerateSignature(requestMethod, uri, parameters, ConsumerSecret, TokenSecret);
}

/// <summary>The header with Twitter's own escaping of the form's fields.</summary>
public sealed class TwitterHeader(string consumerKey, string consumerSecret, string token, string tokenSecret)
    : Header(consumerKey, consumerSecret, token, tokenSecret)
{
    protected override string Sign(string requestMethod, string uri, Dictionary<string, string> parameters) =>
        Oauth1.GenerateSignatureForTwtiter(requestMethod, uri, parameters, ConsumerSecret, TokenSecret);
}
