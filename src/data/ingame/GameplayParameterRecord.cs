using apinetwork;

namespace dna.ingame;

/// <summary>What the player is about to play. Files keep the fields in this order.</summary>
public class GameplayParameter
{
    /// <summary>1 a stage of single play, 2 a stage of a tour.</summary>
    public int Rule;
    public int SingleStageId;
    public int[]? TakenItemId;
    public TourInfo? TourInfo;
    public List<TourStageInfo>? TourStageInfo;
    public UserTourDatesResultInfo? UserTourDates;
    public UserTourInfo? UserTourInfo;

    public bool InitializeForSingle(int singleStageId, int[]? takenItemId)
    {
        if (takenItemId == null) return false;
        Rule = 1;
        SingleStageId = singleStageId;
        TakenItemId = [.. takenItemId];
        return true;
    }

    public bool InitializeForTour(APITourStageDetailGetResponse? response)
    {
        if (response == null) return false;
        Rule = 2;
        TourInfo = response.tourInfo;
        TourStageInfo = response.tourStageInfoList;
        UserTourInfo = response.userTourInfo;
        UserTourDates = response.userTourDatesResultInfo;
        return true;
    }

    /// <summary>The answer of the server from which a play of a tour was made.</summary>
    public bool GetAsAPIResponse([NotNullWhen(true)] out APITourStageDetailGetResponse? response)
    {
        response = Rule != 2 || TourInfo == null || TourStageInfo == null || UserTourInfo == null ? null : new()
        {
            tourInfo = TourInfo,
            tourStageInfoList = TourStageInfo,
            userTourInfo = UserTourInfo,
            userTourDatesResultInfo = UserTourDates,
        };
        return response != null;
    }

    public void Dispose()
    {
        TakenItemId = null;
        TourInfo = null;
        TourStageInfo = null;
        UserTourInfo = null;
        UserTourDates = null;
    }
}
