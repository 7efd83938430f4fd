/*
 * Loads a prefab with one button and passes its click to on_close_. SetAnimation only notes a
 * trigger; Process fires it once the animator is ready and then clears it, so a request that comes
 * too early is kept and none is fired twice.
 */
using Zarvo.Engine;

namespace sample.popup;

/// <summary>The content of the popup sample: a button that comes in after its popup.</summary>
public sealed class SamplePopupContent : com.popup.ContentBase
{
    public const string kPrefabName = "work/sample/Popup/content_root";

    /// <summary>The trigger that waits for the animator.</summary>
    string? trigger_;

    public Action? on_close_ { get; set; }

    /// <summary>
    /// The last call wins: true and then false before the next Process leaves only "ui_normal".
    /// </summary>
    public void SetAnimation(bool in_anim) => trigger_ = in_anim ? "ui_in" : "ui_normal";

    protected override bool BeforeLoad()
    {
        prefab_path_ = kPrefabName;
        return true;
    }

    protected override bool LoadRequest() => InternalLoadRequest();
    protected override bool WaitLoading() => InternalWaitLoading();

    protected override bool AfterLoad()
    {
        if (!instance_!.TryFindAny<Button>("content_button", out var button)) return false;
        // on_close_ is read at the click, so it may be set after loading.
        button.Clicked += () => on_close_?.Invoke();
        return true;
    }

    protected override void Process()
    {
        if (trigger_ == null || animator_ is not { IsReady: true }) return;
        animator_.Trigger(trigger_);
        trigger_ = null;
    }

    protected override void Term() => InternalTerm();
}
