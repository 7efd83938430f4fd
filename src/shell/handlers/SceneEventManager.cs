using kx.gameplay;
using static scene.eventhandler.SceneEventType;

namespace scene.eventhandler;

/// <summary>
/// Tells the handlers of a scene event one after the other, each when the one before it has finished. There is one chain at a time:
/// a new one replaces the one that runs. A handler that refuses or throws is logged and passed over.
/// </summary>
public class Manager : com.Component
{
    readonly List<object>[] handlers = [[], [], [], []];
    Chain? chain_;

    /// <summary>Called when every handler of a chain has finished.</summary>
    public Action<SceneEventType>? CompletedHandlingEvent { get; set; }
    /// <summary>Called for each handler that is passed over.</summary>
    public Action? FailedHandlingEvent { get; set; }

    /// <summary>The handler for whose completion the chain waits; null when it waits for none.</summary>
    public object? Awaited => chain_?.Awaited;

    public bool AddPreLoadEventHandler(IPreLoadSceneEventHandler? handler) => Add(PreLoadScene, handler);
    public bool AddPostLoadEventHandler(IPostLoadSceneEventHandler? handler) => Add(PostLoadScene, handler);
    public bool AddPostPlayTutorialEventHandler(IPostPlayTutorialEventHandler? handler) => Add(PostPlayTutorial, handler);
    public bool AddSamplingPointEventHandler(IPostPlayTutorialEventHandler? handler) => Add(SamplingPoint, handler);

    public bool NotifyToPreLoadSceneEventHandlers(IDs previous, IDs next) =>
        Start<IPreLoadSceneEventHandler>(PreLoadScene, (handler, done) => handler.NotifyPreLoadScene(previous, next, done));

    public bool NotifyToPostLoadSceneEventHandlers(IDs next) =>
        Start<IPostLoadSceneEventHandler>(PostLoadScene, (handler, done) => handler.NotifyPostLoadScene(next, done));

    public bool NotifyToCompletedPlayTutorialEventHandlers(int tutorialId) =>
        Start<IPostPlayTutorialEventHandler>(PostPlayTutorial, (handler, done) => handler.NotifyPostPlayTutorialEventHandler(tutorialId, done));

    public bool NotifyToSamplingPointEventHandlers(int tutorialId, string[] names, string[] ids) =>
        Start<IPostPlayTutorialEventHandler>(SamplingPoint, (handler, done) => handler.NotifySamplingPointEventHandler(tutorialId, names, ids, done));

    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Term()
    {
        CompletedHandlingEvent = null;
        FailedHandlingEvent = null;
        chain_ = null;
        foreach (var list in handlers) list.Clear();
    }

    bool Add(SceneEventType type, object? handler)
    {
        if (handler != null) handlers[(int)type].Add(handler);
        return handler != null;
    }

    bool Start<T>(SceneEventType type, Func<T, Action, bool> notify)
    {
        chain_ = new(type, (handler, done) => notify((T)handler, done));
        return true;
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        while (chain_ is { Awaited: null } chain)
        {
            var list = handlers[(int)chain.Type];
            if (chain.Next < list.Count) NotifyToHandler(chain, list[chain.Next++]);
            else
            {
                chain_ = null;
                CompletedHandlingEvent?.Invoke(chain.Type);
            }
        }
        if (chain_ != null && chain_.Patience.IsOver(time_step))
            chain_.Patience.LogWaiting(dna.LogChannel.kScene, chain_.Type.ToString(), [chain_.Awaited!.GetType().ToString()]);
        return completed = true;
    }

    void NotifyToHandler(Chain chain, object handler)
    {
        var turn = chain.Next;
        chain.Awaited = handler;
        var reason = "";
        try
        {
            if (chain.Notify(handler, Complete)) return;
        }
        catch (Exception e) { reason = $": {e}"; }
        kx.Log.Error(dna.LogChannel.kScene, $"failed to notify to a handler: {handler.GetType()}{reason}");
        Complete();
        FailedHandlingEvent?.Invoke();

        // A second or late call must not count for the next handler.
        void Complete()
        {
            if (chain.Next == turn) chain.Awaited = null;
        }
    }

    sealed record Chain(SceneEventType Type, Func<object, Action, bool> Notify)
    {
        public int Next;
        public object? Awaited;
        public Patience Patience;
    }
}
