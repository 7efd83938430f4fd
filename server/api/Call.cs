using System.Net;
using System.Net.Sockets;
using kx.gameplay.apinetwork;

namespace Zarvo.Server;

/// <summary>One request, with everything that the rule that answers it may use.</summary>
/// <param name="Now">The time in Unix seconds. It stays the same during the request.</param>
sealed record Call(Site Site, Sql Sql, long Now, Caller Caller, CommonRequest Common)
{
    /// <summary>The player who asks. Rules that need no session set it themselves. Requests that write save the changes made to it.</summary>
    public Player Player { get; set; } = null!;

    /// <summary>The result of <see cref="Route.Prepare"/>.</summary>
    public object? Prepared { get; init; }

    /// <summary>Called once the changes of this request are stored. A request that only reads never calls it.</summary>
    public Action? AfterCommit { get; set; }

    /// <summary>The missions that this request has completed.</summary>
    public List<AchievedMissionInfo> Achieved { get; } = [];

    public Rulebook Book => Site.Book;
    public Random Random => Site.Options.Random;

    /// <summary>A text in the player's language, or in English when that lacks it.</summary>
    public string Text(kx.gameplay.language.MessageDefine.TypeDefine category, int id) =>
        Book.Texts(Common.languageId, (int)category).GetValueOrDefault(id) ?? Book.Texts(1, (int)category)[id];
}

/// <summary>Where a request came from.</summary>
/// <param name="Address">The network address of the client's household, for which limits count.</param>
/// <param name="Origin">Scheme, host and port of this server, as the client has addressed it.</param>
readonly record struct Caller(string Address, Uri Origin)
{
    /// <summary>
    /// The address that all machines of a household share. With IPv6 that is the first half: the second one they choose themselves, and so
    /// could escape every limit.
    /// </summary>
    public static IPAddress HouseholdOf(IPAddress address) => address.IsIPv4MappedToIPv6 ? address.MapToIPv4()
        : address.AddressFamily == AddressFamily.InterNetwork ? address : new([.. address.GetAddressBytes()[..8], .. new byte[8]]);
}
