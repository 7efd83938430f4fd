using apinetwork;
using static apinetwork.enums.InformationType;

namespace com.popup.info;

/// <summary>Fetches notices from the server and keeps the last list.</summary>
public sealed class InfoStore
{
    Information? information_;

    public static List<Summary>? PickSummaryListByType(Information? information, int informationType) =>
        information?.informationMap.GetValueOrDefault(informationType);

    /// <summary>After a failure the action gets what was fetched before, or null.</summary>
    public void FetchInformation(Action<Information?>? onDone) => new APIInformationGet().Send(
        new() { informationTypeList = [(int)eUpdate, (int)eEvent, (int)eBug] },
        response =>
        {
            information_ = Information.From(response);
            onDone?.Invoke(information_);
        },
        _ => onDone?.Invoke(information_));

    /// <summary>Asks the server only when nothing is kept yet.</summary>
    public void FetchInformationList(int informationType, Action<List<Summary>?> onDone)
    {
        if (information_ != null) onDone(PickSummaryListByType(information_, informationType));
        else FetchInformation(information => onDone(PickSummaryListByType(information, informationType)));
    }

    /// <summary>After a failure the action gets null.</summary>
    public void FetchInformationDetail(int informationId, Action<Detail?> onDone) => new APIInformationDetailGet().Send(
        new() { informationId = informationId }, response => onDone(Detail.From(response.informationDetail)), _ => onDone(null));
}
