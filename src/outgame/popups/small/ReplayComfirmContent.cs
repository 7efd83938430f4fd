/*
 * Fills a confirmation with the name of the selected course and passes its two buttons on to the
 * callbacks, which the owner may set or replace at any time, since they are read on each click.
 */
using languagestring;
using Zarvo.Engine;

namespace com.popup.replaycomfirm;

/// <summary>Asks whether a replay of the selected course is to be played.</summary>
public sealed class Content() : NamedContent(PrefabName)
{
    public const string PrefabName = "ui/bundle/popup_contents/replay_comfirm/replay_comfirm_root";

    public Action? on_play, on_close;

    protected override void Setup()
    {
        SetLabels(Category.PopupReplayComfirm, "replay_comfirm_title", "replay_comfirm_play_text", "replay_comfirm_close_text");
        // A course without a name leaves the line empty.
        Find<Text>("replay_comfirm_sub_title_text").Content = outgame.basic.Utility.GetSelectCourseName() ?? "";
        Wire("replay_comfirm_play", () => on_play?.Invoke());
        Wire("replay_comfirm_close", () => on_close?.Invoke());
    }
}
