using com.outgame.basic;
using scene;
using scene.eventhandler;
using static rna.GlobalCOM.Type;

namespace com.ui;

/// <summary>Plays scenes out and in around a change, and keeps the header, footer and background that the next scene needs.</summary>
public class CommonManager : Component, IPreLoadSceneEventHandler, IPostLoadSceneEventHandler
{
    static readonly rna.GlobalCOM.Type[] _managed_global_com_types = [OutGameFooter, OutGameHeader, OutGameBG];

    readonly CommonRule _rule = new();
    kx.gameplay.scene.Scene? _active_scene;
    IDs _active_scene_id;
    bool _skipped_play_out;
    FooterRule _footer_out_rule = CommonRule.DefaultFooterRule;

    public bool NotifyPreLoadScene(IDs previous, IDs next, Action onCompleted)
    {
        PlayOut(next, onCompleted);
        return true;
    }

    public bool NotifyPostLoadScene(IDs next, Action onCompleted)
    {
        PlayIn(next, onCompleted);
        return true;
    }

    public void SetActiveScene(kx.gameplay.scene.Scene? scene, IDs scene_id)
    {
        _active_scene = scene;
        _active_scene_id = scene_id;
    }

    public void PlayOut(IDs transition_dest_scene_id, Action on_completed)
    {
        _skipped_play_out = _rule.SkipPlayOut(_active_scene_id, transition_dest_scene_id);
        _footer_out_rule = _rule.GetFooterRule(_active_scene_id);
        if (_active_scene is scene.outgame.Base leaving)
        {
            leaving.SetHeaderRaycastTargetOff();
            leaving.SystemPlayOut(_footer_out_rule, _skipped_play_out, on_completed);
        }
        else on_completed();
    }

    /// <summary>Applies the rules of the next scene, once the replacement has been requested.</summary>
    public void OnTransition(IDs scene_id)
    {
        var required = _rule.GetRequiredCOMs(scene_id) ?? [];
        foreach (var key in _managed_global_com_types.Except(required)) kernel.COM.Delete(key);
        if (required.Contains(OutGameFooter)) Utility.GetComponent<Footer>(OutGameFooter);
        if (required.Contains(OutGameHeader)) Utility.GetComponent<Header>(OutGameHeader);
        if (required.Contains(OutGameBG) && Utility.GetComponent<BG>(OutGameBG) is { } background && !_rule.GetBGRule(scene_id).ManuallyPlayIn)
        {
            // A background that has loaded already may still be hidden: a title that never played in leaves it so.
            if (!background.SetDefaultState(true)) background.PlayIn();
        }
        if (_skipped_play_out) (_active_scene as Scene)?.ForceOut(_footer_out_rule);
        // The scene ends now; a request during the next one's loading must not play it out again.
        _active_scene = null;
    }

    public void PlayIn(IDs scene_id, Action on_completed)
    {
        if (_active_scene is Scene arriving) arriving.SystemPlayIn(_rule.GetFooterRule(scene_id), _rule.GetHeaderRule(scene_id), on_completed);
        else on_completed();
    }
}
