using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace Zarvo.Server;

/// <summary>The notices that come with the game. The first one leads to battles or explains how to get there; the newest greets the player.</summary>
static class Notices
{
    public static IEnumerable<NoticeRow> Shown(Call call) =>
        call.Book.Rows<NoticeRow>().Where(notice => call.Site.Options.IsBuiltIn ? notice.isOnBuiltInServer : notice.isOnSharedServer);

    public static APIInformationGetResponse List(Call call, APIInformationGetRequest request)
    {
        var all = Shown(call).Select((notice, i) => new Information
        {
            informationId = notice.informationId, informationType = notice.informationType, weightFlg = i == 0,
            issueDatetime = notice.issueDatetime, title = call.Text(e_Info, notice.titleTextId), imgPath = notice.imgPath,
        }).ToList();
        return new()
        {
            informationMap = (request.informationTypeList ?? []).Distinct()
                .ToDictionary(type => type, type => all.FindAll(one => one.informationType == type)),
            pickupInformationList = all,
            newInformationDetail = Shown(call).MaxBy(notice => notice.issueDatetime) is { } newest ? Detail(call, newest) : null,
        };
    }

    public static APIInformationDetailGetResponse Show(Call call, APIInformationDetailGetRequest request) => new()
    {
        informationDetail = Detail(call, Shown(call).FirstOrDefault(notice => notice.informationId == request.informationId)
            ?? throw Refusal.NotOffered),
    };

    static InformationDetail Detail(Call call, NoticeRow notice) => new()
    {
        informationId = notice.informationId, informationType = notice.informationType, weightFlg = notice == Shown(call).First(),
        issueDatetime = notice.issueDatetime, title = call.Text(e_Info, notice.titleTextId), detail = call.Text(e_Info, notice.detailTextId),
        transitSceneId = notice.transitSceneId, imgPath = notice.imgPath,
    };
}
