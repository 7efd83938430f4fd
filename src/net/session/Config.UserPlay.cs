using apinetwork;
using dna.ingame;
using dna.localdata;

namespace state;

// The record of the play under way, from which the next start resumes it or sends its result. Every operation reads the file anew.
public partial class Config
{
    public bool GetUserPlayState(out UserPlayState state)
    {
        state = GetUserPlay().State;
        return true;
    }

    /// <summary>The parameters of a play that was started but has not really begun; false in any other state.</summary>
    public bool GetGameplayParameter([NotNullWhen(true)] out GameplayParameter? gameplayParameter) =>
        (gameplayParameter = GetUserPlay() is { State: UserPlayState.PrePlaying } play ? play.GameplayParameter : null) != null;

    public bool GetTourGameplayParameter([NotNullWhen(true)] out APITourStageDetailGetResponse? response)
    {
        response = null;
        return GetUserPlay().GameplayParameter is { } parameter && parameter.GetAsAPIResponse(out response);
    }

    public bool GetGameRule(out ingame.GamePlay.Rules rule)
    {
        var parameter = GetUserPlay().GameplayParameter;
        rule = (ingame.GamePlay.Rules)(parameter?.Rule ?? 0);
        return parameter != null;
    }

    public bool GetGameResult([NotNullWhen(true)] out Result? result)
    {
        result = null;
        return GetUserPlay().Result is { } stored && stored.GetDNAResult(out result);
    }

    static UserPlay GetUserPlay() => new rna.localdata.UserPlay().LoadData();

    static bool SetUserPlayStateAsPrePlayingForSingle(int singleStageId, int[]? takenItemId) => SetUserPlayState(UserPlayState.PrePlaying, play =>
    {
        play.GameplayParameter = new();
        play.Result = null;
        return play.GameplayParameter.InitializeForSingle(singleStageId, takenItemId);
    });

    static bool SetUserPlayStateAsPrePlayingForTour(APITourStageDetailGetResponse? response) => SetUserPlayState(UserPlayState.PrePlaying, play =>
    {
        play.Result?.Dispose();
        return (play.GameplayParameter = new()).InitializeForTour(response);
    });

    static bool SetUserPlayStateAsReallyPlaying() => SetUserPlayState(UserPlayState.ReallyPlaying, play =>
    {
        play.Result?.Dispose();
        return true;
    });

    /// <summary>Keeps the result until it is sent, and with it the tour that it belongs to.</summary>
    static bool SetUserStateAsCompleted(Result? playResult) => SetUserPlayState(UserPlayState.Completed, play =>
    {
        play.GameplayParameter?.TakenItemId = null;
        return (play.Result = new()).CopyFrom(playResult);
    });

    static bool SetUserStateAsNoPlaying() => SetUserPlayState(UserPlayState.Unknown, play =>
    {
        play.GameplayParameter = null;
        play.Result?.Dispose();
        return true;
    });

    /// <summary>Saves the record in a new state, unless <paramref name="change"/> refuses or there is no session.</summary>
    static bool SetUserPlayState(UserPlayState state, Func<UserPlay, bool> change)
    {
        if (kernel.Global.statesystem == null) return false;
        var play = GetUserPlay();
        play.State = state;
        if (!change(play)) return false;
        new rna.localdata.UserPlay().SaveData(play);
        return true;
    }
}
