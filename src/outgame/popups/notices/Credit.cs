/*
 * Plays the credits with two independent routines that run on the view: one moves the page from
 * its top to its end, the other lets pictures pop up at random intervals. Both start once the
 * popup has played in and are stopped when it has played out. The pictures draw on two pools, free
 * sprites and free places; each animation borrows one of each and gives them back when it ends, so
 * none is in use twice at once.
 */
using System.Collections;
using com.outgame.gui;
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.popup.credit;

/// <summary>The widgets of the credits.</summary>
public sealed class PopupCreditView : Behaviour
{
    public ScrollView scrollRect = null!;
    public EventDragBase dragBase = null!;
    public RectNode locale1 = null!, locale2 = null!, locale3 = null!, locale4 = null!, locale5 = null!;
    public List<Sprite> charaSprites = [];
    public Image ccreditCharaImage = null!;
}

/// <summary>The credits: a page that scrolls by itself unless it is dragged, while small pictures pop up around it.</summary>
public sealed class Credit() : ViewContent<PopupCreditView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_credit";

    /// <summary>The share of the page that passes in one frame.</summary>
    const float _scrollSpeed = 0.001f;
    const float kRestSeconds = 0.5f, kShortestPause = 1.5f, kLongestPause = 3;

    readonly List<Sprite> _freeSprites = [];
    readonly List<(RectNode Node, string[] AnimationKeys)> _freeLocates = [];
    Routine? _autoScroll;

    /// <summary>
    /// The page cannot be scrolled until the popup has played in, which enables it and sets it to
    /// the top.
    /// </summary>
    public override void NotifyCompletedLoadContent() => _view.scrollRect.Enabled = false;

    public override void NotifyCompletedPlayIn()
    {
        _view.scrollRect.Enabled = true;
        _view.scrollRect.Normalized = new(0, 1);
        _view.Run(WaitRandomTime());
        StartAutoScroll();
    }

    public override void NotifyCompletedPlayOut() => _view.StopRoutines();

    protected override void InitializeView(PopupCreditView view)
    {
        _freeSprites.AddRange(view.charaSprites);
        _freeLocates.Add((view.locale1, ["upper_move", "under_move"]));
        foreach (var locale in new[] { view.locale2, view.locale3, view.locale4, view.locale5 }) _freeLocates.Add((locale, ["scale"]));
        view.dragBase.on_begin_ = _ => _autoScroll?.Stop();
        view.dragBase.on_end_ = _ => StartAutoScroll();
    }

    void StartAutoScroll()
    {
        // Two routines at once would each move the page and double its speed.
        _autoScroll?.Stop();
        _autoScroll = _view.Run(AutoScroll());
    }

    IEnumerator AutoScroll()
    {
        yield return Wait.Seconds(kRestSeconds);
        // Y runs from 1 at the top to 0 at the end, so the whole page takes about 1000 frames,
        // some 17 seconds at 60 frames a second. Max keeps the last step from passing 0. After a
        // drag the loop goes on from where the page was left.
        for (var page = _view.scrollRect; page.Normalized.Y > 0; page.Normalized = new(0, MathF.Max(0, page.Normalized.Y - _scrollSpeed)))
            yield return null;
    }

    IEnumerator WaitRandomTime()
    {
        while (true)
        {
            // A random value of 0.5 gives a pause of 2.25 seconds.
            yield return Wait.Seconds(float.Lerp(kShortestPause, kLongestPause, Random.Shared.NextSingle()));
            CreateCharacter();
        }
    }

    void CreateCharacter()
    {
        // With no sprite or no place free, this turn is skipped, since TakeRandom fails on an
        // empty list.
        if (_freeSprites.Count == 0 || _freeLocates.Count == 0) return;
        var sprite = TakeRandom(_freeSprites);
        var locate = TakeRandom(_freeLocates);
        var copy = _view.ccreditCharaImage.Node.Copy(locate.Node);
        copy.Get<Image>().Sprite = sprite;
        copy.Active = true;
        var player = new AnimationPlayer();
        player.SetAnimator(copy.Get<Animator>());
        player.Play(locate.AnimationKeys[Random.Shared.Next(locate.AnimationKeys.Length)], () =>
        {
            player.Destroy();
            copy.Destroy();
            _freeSprites.Add(sprite);
            _freeLocates.Add(locate);
        });
    }

    static T TakeRandom<T>(List<T> free)
    {
        var taken = free[Random.Shared.Next(free.Count)];
        free.Remove(taken);
        return taken;
    }
}
