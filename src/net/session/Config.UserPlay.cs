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

    /// <summary>Leaves parameters and result as they are.</summary>
    public bool SetUserPlayState(UserPlayState state) => Change(state, _ => true);

    public bool SetUserPlayStateAsPrePlayingForSingle(int singleStageId, int[]? takenItemId) => Change(UserPlayState.PrePlaying, play =>
    {
        play.GameplayParameter = new();
        play.Result = null;
        return play.GameplayParameter.InitializeForSingle(singleStageId, takenItemId);
    });

    public bool SetUserPlayStateAsPrePlayingForTour(APITourStageDetailGetResponse? response) => Change(UserPlayState.PrePlaying, play =>
    {
        play.Result?.Dispose();
        return (play.GameplayParameter = new()).InitializeForTour(response);
    });

    public bool SetUserPlayStateAsReallyPlaying() => Change(UserPlayState.ReallyPlaying, play =>
    {
        play.Result?.Dispose();
        return true;
    });

    /// <summary>Keeps the result until it is sent, and with it the tour that it belongs to.</summary>
    public bool SetUserStateAsCompleted(Result? playResult) => Change(UserPlayState.Completed, play =>
    {
        play.GameplayParameter?.TakenItemId = null;
        return (play.Result = new()).CopyFrom(playResult);
    });

    public bool SetUserStateAsNoPlaying() => Change(UserPlayState.Unknown, play =>
    {
        play.GameplayParameter = null;
        play.Result?.Dispose();
        return true;
    });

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

    /// <summary>Saves the record in a new state, unless <paramref name="change"/> refuses.</summary>
    static bool Change(UserPlayState state, Func<UserPlay, bool> change)
    {
        var play = GetUserPlay();
        play.State = state;
        if (!change(play)) return false;
        new rna.localdata.UserPlay().SaveData(play);
        return true;
    }
}
