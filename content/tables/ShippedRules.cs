using System.Collections.Concurrent;
using System.Security.Cryptography;
using apinetwork.rules;
using kx.gameplay.database;

namespace Zarvo.Content;

/// <summary>The tables and texts that the program passes to its server. They can be made without a running game.</summary>
public static class ShippedRules
{
    static readonly ConcurrentDictionary<(int, int), IReadOnlyDictionary<int, string>> texts = [];

    /// <summary>
    /// The version of the rules. It changes with every table and level, because battles and replays only work when both sides have the same ones.
    /// </summary>
    public static string Version => field ??= $"{Rulebook.kProtocol}.{HashContent()}";

    public static Rulebook Make() => new()
    {
        Version = Version,
        Tables = new Dictionary<string, IReadOnlyList<CommonInfo>>(MasterTables.ReadAll())
        {
            ["mission_goals"] = MasterTables.Read<MissionGoalRow>("tables/mission_goals.csv"),
            ["missions"] = MasterTables.Read<MissionRow>("tables/missions.csv"),
            ["roulettes"] = MasterTables.Read<RouletteRow>("tables/roulettes.csv"),
            ["roulette_prizes"] = MasterTables.Read<RoulettePrizeRow>("tables/roulette_prizes.csv"),
            ["tour_stages"] = MasterTables.Read<TourStageRow>("tables/tour_stages.csv"),
            ["tour_rewards"] = MasterTables.Read<TourRewardRow>("tables/tour_rewards.csv"),
            ["battle_modes"] = MasterTables.Read<BattleModeRow>("tables/battle_modes.csv"),
            ["battle_stages"] = MasterTables.Read<BattleStageRow>("tables/battle_stages.csv"),
            ["notices"] = MasterTables.Read<NoticeRow>("tables/notices.csv"),
        },
        Texts = (language, category) => Texts.Exist(language, category)
            ? texts.GetOrAdd((language, category), _ => Texts.Read(language, category)) : new Dictionary<int, string>(),
    };

    static string HashContent()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in Source.Names.Where(name => name.StartsWith("tables/") || name.StartsWith("levels/")).Order(StringComparer.Ordinal))
            hash.AppendData(Source.ReadBytes(name));
        return Convert.ToHexStringLower(hash.GetHashAndReset(), 0, 4);
    }
}
