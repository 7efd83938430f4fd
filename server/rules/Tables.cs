/*
 * Answers the client's requests for master tables, the player's own tables and texts. The areas
 * are the one master table that is changed before sending: DatedAreas puts the dates of the
 * month's event into a copy, and UpdateMasterVersion hashes that copy to notice when they move.
 * NameChanged then names the area table to clients with another version, and SendMaster builds it.
 * The player's tables are built on request, and NameUserTables names them all whatever the client
 * has.
 */
using System.Security.Cryptography;
using kx.gameplay.database;

namespace Zarvo.Server;

/// <summary>
/// Sends tables and texts to the client. It has the same files as the server, so it only needs those that change with the calendar.
/// </summary>
static class Tables
{
    const string AreaTable = "m_solo_area";

    /// <summary>
    /// Each entry builds its table from the player at the time of the request. NameUserTables sends
    /// the keys in the order written here.
    /// </summary>
    static readonly OrderedDictionary<string, Func<Player, CommonInfoForNetwork>> userTables = new()
    {
        ["i_user"] = player => Table([player.User]),
        ["i_user_status"] = player => Table([player.Status]),
        ["i_user_money"] = player => Table([player.Money]),
        ["i_user_money_os_specific"] = player => Table([player.PaidMoney]),
        ["i_user_character"] = player => Table(player.Characters),
        ["i_user_item"] = player => Table(player.Items),
        ["i_user_purchase_count"] = player => Table(player.Purchases),
        ["i_user_solo_area_result"] = player => Table(player.Areas),
        ["i_user_solo_course_result"] = player => Table(player.Courses),
        ["i_user_solo_stage_result"] = player => Table(player.Stages),
        ["i_user_interval_reward_status"] = player => Table(player.IntervalRewards),
        ["i_user_number_limit_reward_status"] = player => Table(player.CountedRewards),
        ["i_user_battle_mode_record"] = player => Table(player.BattleModes),
        ["i_user_battle_total_record"] = player => Table(player.BattleTotals),
    };

    /// <summary>Returns the version of the master tables, after raising it if their dates have changed since the last call.</summary>
    public static int UpdateMasterVersion(Sql sql, Rulebook book, long now)
    {
        var hash = SHA256.HashData(Wire.Pack(DatedAreas(book, now)));
        var version = sql.Number("SELECT value FROM facts WHERE name = 'master version'");
        if (sql.Value("SELECT value FROM facts WHERE name = 'master hash'") is byte[] known && known.SequenceEqual(hash)) return (int)version;
        // The version is the clock in minutes: 1,700,000,000 seconds give 28,333,333, which fits
        // an int. After a second change within a minute, or with the clock set back, the old
        // version plus one is larger and wins, so the number still rises.
        version = Math.Max(now / 60, version + 1);
        sql.Run("REPLACE INTO facts VALUES ('master version', ?1), ('master hash', ?2)", version, hash);
        return (int)version;
    }

    /// <summary>
    /// Any difference counts, so a client with a higher version than the server's also fetches the
    /// areas again.
    /// </summary>
    public static APIGetMasterNameResponse NameChanged(Call call, APIGetMasterNameRequest request) =>
        new() { tableNameSet = request.queryVersion == call.Site.MasterVersion ? [] : [AreaTable] };

    public static CommonInfoForNetwork SendMaster(Call call, APIMasterdataGetRequest request)
    {
        var name = request.tableName;
        Refusal.Unless(name.StartsWith("m_") && call.Book.Tables.ContainsKey(name), INVALID_PARAMETER);
        object rows = name == AreaTable ? DatedAreas(call.Book, call.Now) : call.Book.Tables[name];
        // The row type is known only at run time, so it is taken from the list: a list of
        // MSoloArea gives a table of MSoloArea. What the book keeps under a name therefore has to
        // be a generic list of its rows.
        var table = (CommonInfoForNetwork)Activator.CreateInstance(typeof(CommonInfoForNetwork<>)
            .MakeGenericType(rows.GetType().GenericTypeArguments))!;
        table.GetType().GetField(nameof(CommonInfoForNetwork<>.tableDataList))!.SetValue(table, rows);
        table.tableName = name;
        return table;
    }

    public static APIUserDatanameGetResponse NameUserTables(Call call, APIUserDatanameGetRequest request) =>
        new() { tableNameSet = [.. userTables.Keys] };

    public static CommonInfoForNetwork SendUserTable(Call call, APIUserDataGetRequest request)
    {
        var table = (userTables.GetValueOrDefault(request.tableName) ?? throw new Refusal(INVALID_PARAMETER))(call.Player);
        table.tableName = request.tableName;
        return table;
    }

    /// <summary>Lists the texts to download: none, because the client has them already, except for a developer who asks from version 0.</summary>
    public static APILanguageVersionUpListResponse NameChangedTexts(Call call, APILanguageVersionUpListRequest request)
    {
        // The answer names 1 as the latest version, so a client that asks with that number gets an
        // empty list.
        var types = call.Site.Options.HasDeveloperStorage && request.userLanguageVersion == 0
            ? Enum.GetValues<kx.gameplay.language.MessageDefine.TypeDefine>().Select(type => (int)type) : [];
        var filled = types.Where(type => call.Book.Texts(call.Common.languageId, type).Count > 0);
        return new() { latestLanguageVersion = 1, updateTextTypeList = [.. filled] };
    }

    public static APILanguageDownloadResponse SendTexts(Call call, APILanguageDownloadRequest request) => new()
    {
        languageId = call.Common.languageId, textType = request.textType,
        textDataList = [.. call.Book.Texts(call.Common.languageId, request.textType)
            .Select(text => new TextDataInfo { textId = text.Key, text = text.Value })],
    };

    static CommonInfoForNetwork<T> Table<T>(List<T> rows) where T : CommonInfo => new() { tableDataList = rows };

    /// <summary>A copy of the areas. Those of events get the dates of this month's event.</summary>
    static List<MSoloArea> DatedAreas(Rulebook book, long now)
    {
        // Packing and unpacking gives a deep copy. Without it, the dates set below would be
        // written into the book's own areas and stay there for later calls.
        var areas = Wire.Unpack<List<MSoloArea>>(Wire.Pack(book.Areas));
        var period = Calendar.EventOfMonth(now);
        foreach (var area in areas.Where(area => area.areaType == (int)SoloAreaType.eEventArea))
        {
            area.areaStartDatetime = period.Start;
            area.areaEndDatetime = period.End;
        }
        return areas;
    }
}
