/*
 * Plays a script's pictures in a cut-in child and sends the matching text to the player's talk
 * callback at each page change. RequestPlay keeps the texts and the completion callback until the
 * cut-in reports back through OnChangedPage and OnCompleted. For a script's own cut-in, completion
 * resumes the player.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.tutorial.hud;

/// <summary>Shows the pictures of a script page by page, each with its text in the balloon.</summary>
public class Cutin : Guide
{
    cutin.Simple? _cutin;
    (TypeDefine type, int id)[] _texts = [];
    /// <summary>
    /// Set only while a cut-in is running; OnCompleted takes it out before running it.
    /// </summary>
    Action? _completed_callback;

    public bool InitializeCutin(Player? player) => player?.IsSettingTalkCallback() == false && Bind(player);

    /// <param name="completed_callback">Runs when OK has closed the cut-in.</param>
    public bool RequestPlay(Node[]? images, TypeDefine[]? text_types, int[]? text_ids, Action? completed_callback)
    {
        if (!IsInitialized() || _cutin == null || text_types == null || text_ids == null || completed_callback == null) return false;
        // Zip stops at the shorter list, so three types with two ids give two texts.
        _texts = [.. text_types.Zip(text_ids)];
        _completed_callback = completed_callback;
        // Texts and callback are stored beforehand, so that a page change raised within Play finds
        // its text. A failed start takes both back.
        if (_cutin.Play(images)) return true;
        _texts = [];
        _completed_callback = null;
        return TutorialLog.Fail("Failed to play cutin");
    }

    public void NotifyBackKey() => _cutin?.RequestReturnPage();

    protected override int GetCapacityChild() => 1;
    protected override bool AddChildPhase() => (_cutin = AddChild<cutin.Simple>(0))?.InitializeOrder((int)Orders.Cutin) ?? false;

    protected override void Finish()
    {
        _cutin = null;
        _texts = [];
        _completed_callback = null;
    }

    protected override void Register(Player player)
    {
        _cutin!.CompletedCallback = OnCompleted;
        _cutin.ChangedPageCallback = OnChangedPage;
        player.SetCutinCallback((images, types, ids) => RequestPlay(images, types, ids, () => player.Resume()));
        player.SetCloseCutinCallback(() => _cutin?.Close());
    }

    /// <summary>A page without a text keeps the one before.</summary>
    void OnChangedPage(int page)
    {
        // ElementAtOrDefault keeps a page number beyond the texts from throwing.
        if (_texts.ElementAtOrDefault(page) is (not TypeDefine.e_None and var type, var id))
            tutorial_player_.RequestPlayTalk(type, id, Player.TalkLocales.Top);
    }

    void OnCompleted()
    {
        // The field is emptied first because the callback may start another cut-in, whose own
        // callback would otherwise be wiped.
        var completed = _completed_callback;
        _completed_callback = null;
        completed?.Invoke();
    }
}
