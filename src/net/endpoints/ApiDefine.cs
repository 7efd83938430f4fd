using apinetwork.enums;
using Korvexal.Library.Cryptography;
using kx.core;

namespace apinetwork;

/// <summary>The server's address, the paths below it, and the cipher of requests. Paths and cipher are shared with the server.</summary>
public static partial class Define
{
    public const string kServerScheme = "https://", kWebAppPageBase = "app/";
    public const int BlockSize = 128, KeySize = 128;

    /// <summary>The platform code in every request, and in the player's row of paid gems.</summary>
    public const int kOsType = (int)OsType.eAndroid;

    public static readonly string kServerDomain = Settings.Get("server: host"), kServerDomain_Review = Settings.Get("server: review host");
    public static readonly string AesKey = Settings.Get("requests: key"), AesInitVector = Settings.Get("requests: vector");

    static readonly EncriptAES _encript = new(new(AesInitVector, AesKey, BlockSize, KeySize));

    /// <summary>Scheme, host and port of the game server, without a slash at the end. Without one the game runs offline.</summary>
    public static string? ServerAddress { get; set; } = AddressOf(kServerDomain);

    /// <summary>The address of the friend's server that the player has joined; null while the program talks to its own.</summary>
    public static string? JoinedServer { get; set; }

    /// <summary>The address of the review host, in the same form. Without one the game server itself answers.</summary>
    public static string? ReviewAddress { get; set; } = AddressOf(kServerDomain_Review);

    /// <summary>The address of the analytics collector, in the same form. Without one nothing is posted.</summary>
    public static string? DataMiningAddress { get; set; } = AddressOf(Settings.Get("analytics: host"));

    /// <summary>The version that requests name. The program sets it; the server tells any other version to update.</summary>
    public static string AppVersion { get; set; } = typeof(Define).Assembly.GetName().Version!.ToString(3);

    static string? CurrentAddress => (kx.gameplay.apinetwork.Manager.GetInstance().IsReview ? ReviewAddress : null) ?? ServerAddress;

    public static string createApiUrl(string apiPath) => CurrentAddress + apiPath;
    public static string createAppPageUrl(string urlPath) => $"{CurrentAddress}/{kWebAppPageBase}{urlPath}";
    public static string? getDataMiningUrl() => DataMiningAddress is { } address ? address + "/info" : null;

    public static IEncript GetEncript() => _encript;

    /// <summary>Whether an address that came from outside may be opened: any https address, and those of the game's own server.</summary>
    public static bool IsTrustedAddress([NotNullWhen(true)] string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps ||
            Uri.TryCreate(ServerAddress, UriKind.Absolute, out var own) && (uri.Scheme, uri.Authority) == (own.Scheme, own.Authority));

    static string? AddressOf(string host) => host.Length == 0 ? null : kServerScheme + host;
}
