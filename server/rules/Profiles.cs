using System.Text;
using static System.Globalization.UnicodeCategory;

namespace Zarvo.Server;

/// <summary>A player's name, country and favourite character, and what others see of them.</summary>
static class Profiles
{
    const int LongestName = 16;

    /// <summary>Characters that have a width but no picture, though Unicode counts them as letters or symbols.</summary>
    const string Blanks = "\u115F\u1160\u2800\u3164\uFFA0";
    /// <summary>Characters that change the direction of writing, and so could garble the text around a name.</summary>
    const string Turns = "\u061C\u200E\u200F\u202A\u202B\u202C\u202D\u202E\u2066\u2067\u2068\u2069";

    public static APIUserProfileUpdateResponse Update(Call call, APIUserProfileUpdateRequest request)
    {
        var user = call.Player.User;
        var name = request.name.Trim();
        Refusal.Unless(name.EnumerateRunes().Count() <= LongestName && IsReadable(name), USER_NAME_LENGTH_OVERFLOW);
        Refusal.Unless(request.countryId == user.countryId
            || call.Book.Rows<MCountry>().Any(row => row.countryId == request.countryId), COUNTRY_NOT_EXISTS);
        user.name = name;
        user.countryId = request.countryId;
        return new() { iUser = user };
    }

    public static APIUserCharaFavoriteUpdateResponse ChooseFavourite(Call call, APIUserCharaFavoriteUpdateRequest request)
    {
        Refusal.Unless(call.Player.Owns(request.charaId), CHARA_NOT_ACQUIRED);
        call.Player.User.charaId = request.charaId;
        return new() { iUser = call.Player.User };
    }

    public static APIUserUserBasicInfoListGetResponse List(Call call, APIUserUserBasicInfoListGetRequest request) => new()
    {
        userBasicInfoList = [.. (request.userIdList ?? []).Distinct().Select(id => Players.Profile(call.Sql, id)).OfType<UserBasicInfo>()],
    };

    public static APIUserUserDetailInfoGetResponse Show(Call call, APIUserUserDetailInfoGetRequest request)
    {
        var player = Players.Find(call.Sql, request.userId) ?? throw new Refusal(USER_NOT_EXISTS);
        return new()
        {
            userBasicInfo = Players.Profile(call.Sql, player.Id),
            userSoloAreaResultList = Areas(SoloAreaType.eNormalArea),
            userSoloAreaExResultList = Areas(SoloAreaType.eExtraArea),
            userTourRankingRangeList =
            [
                .. call.Book.Rows<TourRewardRow>().Select(band => new UserTourRankingRangeInfo
                {
                    rangeStartRank = band.startRanking, rangeEndRank = band.endRanking,
                    userRankedCount = player.TourRanks.Count(rank => rank >= band.startRanking && rank <= band.endRanking),
                }),
            ],
        };

        List<UserSoloAreaResultInfo> Areas(SoloAreaType type) =>
        [
            .. call.Book.Areas.Where(area => area.areaType == (int)type).Select(area => new UserSoloAreaResultInfo
            {
                soloAreaId = area.soloAreaId, soloUserAreaStatus = player.Area(area.soloAreaId)?.userAreaStatus
                    ?? (int)SoloUserAreaStatus.eNotCompleted,
            }),
        ];
    }

    /// <summary>Whether the name has something to see, and leaves the text around it as it is.</summary>
    static bool IsReadable(string name)
    {
        if (name.Any(sign => Turns.Contains(sign) || char.GetUnicodeCategory(sign) is Control or LineSeparator or ParagraphSeparator)) return false;
        return name.EnumerateRunes().Any(sign =>
            !Blanks.Contains($"{sign}") && Rune.GetUnicodeCategory(sign) is not (SpaceSeparator or Format or NonSpacingMark));
    }
}
