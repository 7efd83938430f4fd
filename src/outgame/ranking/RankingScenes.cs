/*
 * Runs a ranking screen as a scene whose whole content is one Gui in a component set. The generic
 * base loads it, plays it in and out, processes and terminates it; the two sealed scenes add only
 * the kind of ranking, the Gui type and the id to rank. That id comes from the session's current
 * selection, so the course or tour must be chosen before the scene loads.
 */
using apinetwork;
using apinetwork.enums;
using com.outgame.ranking;

namespace scene;

/// <summary>A scene that shows a ranking screen and nothing else.</summary>
public abstract class RankingScene<TGui>(RankingFunctionType rankingType) : outgame.Base where TGui : Gui, new()
{
    public enum COM { GUI, Max }

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    TGui? _gui;

    /// <summary>The course or tour whose ranking is shown.</summary>
    protected abstract int RankedId { get; }

    protected override bool SceneBaseBeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        _gui = _comSet.Add<TGui>(COM.GUI, true)!;
        // The id is read once, here; a later change of selection does not reach this Gui.
        _gui.SetRankingConditions(rankingType, RankedId);
        _gui.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents, camera!.Near + rna.OutGame.PlaneDistanceOffset, "Default");
        _gui.OnRequestReplaceScene = sceneId =>
        {
            // Input goes off first, so that no further press can ask for another scene while this
            // one is being replaced.
            _gui?.EnableInteraction(false);
            RequestReplaceScene(sceneId);
        };
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override void PlayIn(Action? onCompleted)
    {
        // Without a Gui the callback must still run, or whoever waits for the animation would
        // never go on.
        if (_gui == null) onCompleted?.Invoke();
        else _gui.PlayIn(onCompleted);
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (_gui == null) onCompleted?.Invoke();
        else _gui.PlayOut(onCompleted);
    }

    protected override void Process() => _comSet.Process();
    protected override void LateProcess() => _comSet.LateProcess();

    protected override void SceneBaseTerm()
    {
        _comSet.Term();
        _gui = null;
    }
}

/// <summary>The ranking of the course that was selected last.</summary>
public sealed class SingleRanking() : RankingScene<com.outgame.single.ranking.Gui>(RankingFunctionType.eSoloCourse)
{
    protected override int RankedId => ActiveSession.System.single.SelectCourseId;
}

/// <summary>The ranking of the tour whose page was shown last.</summary>
public sealed class TourRanking() : RankingScene<com.outgame.tour.ranking.Gui>(RankingFunctionType.eTour)
{
    protected override int RankedId => ActiveSession.System.tour.CurrentPageTourId;
}
