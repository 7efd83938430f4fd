using Zarvo.Engine;

namespace com.ingame.hud.cutin;

/// <summary>A banner that plays in and straight out again. It stays loaded, so it can be played any number of times.</summary>
public abstract class CutIn : gui.CutInBase
{
    /// <summary>While the banner is shown a second call does nothing, and its action is never called.</summary>
    public void PlayAppear(Action? on_finish_play_appear) => In(on_finish_play_appear, Out);

    protected override bool CutInBaseAfterLoad()
    {
        var order = (int)rna.OutGame.Priority.CutInCharacters;
        if (canvas_base_instance_!.TryFindAny("sh_root", out Canvas? shadow)) shadow.Order = order;
        if (canvas_base_instance_.TryFindAny("img_root", out Canvas? picture)) picture.Order = order + 1;
        return true;
    }

    protected override void CompletedOut()
    {
        var finished = _on_completed_out;
        _on_completed_out = null;
        SetActive(false);
        finished?.Invoke();
    }
}
