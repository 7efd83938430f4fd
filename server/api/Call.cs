using kx.gameplay.apinetwork;

namespace Zarvo.Server;

/// <summary>What a rule has to work with while it answers one request.</summary>
/// <param name="Now">In Unix seconds; it stands still during the request.</param>
sealed record Call(Site Site, Sql Sql, long Now, Caller Caller, CommonRequest Common)
{
    /// <summary>Who asks. A rule that needs no session sets it; changes to it are saved with a request that writes.</summary>
    public Player Player { get; set; } = null!;

    /// <summary>What <see cref="Route.Prepare"/> has worked out.</summary>
    public object? Prepared { get; init; }

    /// <summary>The missions that this request has completed.</summary>
    public List<AchievedMissionInfo> Achieved { get; } = [];

    public Rulebook Book => Site.Book;
    public Random Random => Site.Options.Random;

    /// <summary>A text in the asker's language, or else in English.</summary>
    public string Text(kx.gameplay.language.MessageDefine.TypeDefine category, int id) =>
        Book.Texts(Common.languageId, (int)category).GetValueOrDefault(id) ?? Book.Texts(1, (int)category)[id];
}

/// <summary>Where a request came from.</summary>
/// <param name="Address">Of the asker's machine.</param>
/// <param name="Origin">Scheme, host and port of this server as the asker named them.</param>
readonly record struct Caller(string Address, Uri Origin);
