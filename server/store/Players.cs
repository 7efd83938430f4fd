namespace Zarvo.Server;

/// <summary>The table of players.</summary>
static class Players
{
    public static Player? Find(Sql sql, int id) =>
        sql.Value("SELECT record FROM players WHERE id = ?1", id) is byte[] record ? Wire.Unpack<Player>(record) : null;

    public static Player? FindByUuid(Sql sql, string uuid) => Find(sql, (int)sql.Number("SELECT id FROM players WHERE uuid = ?1", uuid));

    /// <summary>Adds a new player, and returns their id.</summary>
    public static int Add(Sql sql, string uuid) => (int)sql.Number("INSERT INTO players (uuid) VALUES (?1) RETURNING id", uuid);

    public static void Save(Sql sql, Player player) => sql.Run(
        "UPDATE players SET name = ?2, character = ?3, country = ?4, record = ?5 WHERE id = ?1",
        player.Id, player.User.name, player.User.charaId, player.User.countryId, Wire.Pack(player));

    /// <summary>What everybody may see of a player; null when there is no such player.</summary>
    public static UserBasicInfo? Profile(Sql sql, int id) => sql.Rows(
        "SELECT name, character, country FROM players WHERE id = ?1",
        row => new UserBasicInfo { userId = id, userName = row.GetString(0), charaId = row.GetInt32(1), countryId = row.GetInt32(2) },
        id).FirstOrDefault();
}
