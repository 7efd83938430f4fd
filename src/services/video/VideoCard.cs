using System.Collections;
using kx.resource;
using Zarvo.Engine;

namespace Korvexal.Library.Advertisement;

/// <summary>The widgets of the card.</summary>
public sealed class VideoCardView : Behaviour
{
    public Slider? Progress;
    public Button? CloseBtn;
}

/// <summary>The desktop's reward video: a card of the game itself, for a few seconds. Closing it early forfeits the reward.</summary>
public sealed class VideoCard : IAdNetwork
{
    public const string kTemplate = "ui/advertisement/video_card";
    const float kSeconds = 5;
    /// <summary>Above the fade that covers the screen meanwhile.</summary>
    const int kOrder = 10500;

    Instance<Node>? card;
    Action<AdEvent>? listener;

    public void Load(string zoneId, Action<AdEvent> onEvent)
    {
        listener = onEvent;
        var loading = card = Api.LoadRequest<Node>(kTemplate, ResourceErrorAction.Nothing, null);
        if (loading == null) onEvent(AdEvent.FailedToLoad);
        else loading.AddDelegate(() =>
        {
            if (card == loading) onEvent(loading.load_failed ? AdEvent.FailedToLoad : AdEvent.Loaded);
        });
    }

    public void Show()
    {
        var view = card!.GetInstance().Get<VideoCardView>();
        view.CloseBtn!.Clicked += () => listener?.Invoke(AdEvent.Closed);
        view.Node.Get<Canvas>().Order = kOrder;
        view.Node.Get<Animator>().Trigger(com.gui.PopupBase.OpenTriggerName);
        view.Run(Play(view));
    }

    public void DisposeAd()
    {
        Api.DisposeInstance(card);
        card = null;
        listener = null;
    }

    IEnumerator Play(VideoCardView view)
    {
        listener?.Invoke(AdEvent.Started);
        for (var shown = 0f; shown < kSeconds; shown += Time.Step)
        {
            view.Progress!.Value = shown / kSeconds;
            yield return null;
        }
        listener?.Invoke(AdEvent.Rewarded);
        listener?.Invoke(AdEvent.Closed);
    }
}
