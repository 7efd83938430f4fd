/*
 * Runs a popup and its content in one set, which OnUpdate processes. The events link the two: the
 * opened popup brings the content in, the closed popup resets it, and the button of the content
 * closes the popup. OnTerm releases both and leaves a coroutine to collect the assets some frames
 * later.
 */
using System.Collections;
using Zarvo.Engine;

namespace sample.popup;

/// <summary>Opens a popup that its screen drives, and releases it.</summary>
public sealed class SamplePopupMain : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/Popup/sample_popup";

    const int kCleanUpCount = 30;

    readonly kx.gameplay.com.Set<int> set_ = new();
    com.popup.Base popup_ = null!;
    SamplePopupContent content_ = null!;

    /// <summary>Counts the frames from the release to the clean-up; 0 before.</summary>
    public int TermCount { get; private set; }

    public override string GetPrefabName() => kPrefabName;

    public void OnButtonClick()
    {
        if (TermCount == 0) popup_.SetAnimation(true);
    }

    protected override void OnAwake()
    {
        Create();
        testInstance_!.BindButtons(OnButtonClick, OnTerm);
        set_.Init(4);
        popup_ = set_.Add<com.popup.Base>(0, process: true)!;
        content_ = set_.Add<SamplePopupContent>(1, process: true)!;
        popup_.AddContent(content_);
        popup_.on_finish_open_ = () => content_.SetAnimation(true);
        popup_.on_finish_close_ = () => content_.SetAnimation(false);
        content_.on_close_ = () => popup_.SetAnimation(false);
    }

    protected override void OnUpdate() => set_.Process();

    protected override void OnTerm()
    {
        // OnTerm is a button's handler as well as the end of the screen, so a second call must do
        // nothing.
        if (TermCount != 0) return;
        TermCount++;
        // The content is detached first, so that the popup no longer refers to it when it shuts
        // down.
        popup_.RemoveContent(content_);
        content_.Shutdown();
        set_.Term();
        if (kernel.Global.entrypoint != null) EngineContext.instance.GetBehaviour().Run(CleanUp());
    }

    IEnumerator CleanUp()
    {
        // TermCount comes in as 1 and grows after each yield, so it reaches 30 after 29 yields and
        // the loop ends.
        do yield return null;
        while (++TermCount < kCleanUpCount);
        Assets.Collect();
    }
}
