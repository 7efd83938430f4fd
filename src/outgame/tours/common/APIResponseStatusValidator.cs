/*
 * Looks up the status of a tour answer in a table of refusals; a missing answer or a listed status
 * is logged through UiLog.Fail, whose result is returned.
 */
using com.gui;
using kx.gameplay.apinetwork;
using static apinetwork.enums.StatusDefines;
using static apinetwork.enums.StatusDefines.StatusCodeType;

namespace com.outgame.tour.common;

/// <summary>Tells whether an answer of the server about a tour can be used, and logs why not.</summary>
public static class APIResponseStatusValidator
{
    /// <summary>
    /// A status that is not listed here passes as valid without a log, so a further refusal takes
    /// effect only with an entry of its own.
    /// </summary>
    static readonly Dictionary<StatusCodeType, string> kRefusals = new()
    {
        [TOUR_NOT_EXIST] = "ツアーが存在しません",
        [TOUR_STAGE_NOT_EXIST] = "ステージが存在しません",
        [TOUR_DATES_OUT_OF_RANGE] = "ツアー日程が範囲外です",
        [TOUR_STAGE_CAN_NOT_PLAY] = "ツアーステージプレイ不可です",
        [TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD] = "アップロード先URL作成とプレイ結果保存の期間外です",
        [CHARA_NOT_ACQUIRED] = "キャラ未取得です",
    };

    public static bool IsValid(CommonResponse? response) => response == null
        ? UiLog.Fail("CommonResponse is null.")
        : !kRefusals.TryGetValue((StatusCodeType)response.status, out var reason) || UiLog.Fail($"異常系レスポンス : {response.status} - {reason}");
}
