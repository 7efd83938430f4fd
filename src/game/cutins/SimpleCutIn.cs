/*
 * Borrows the caller's picture nodes and hangs them into two slots of a loaded prefab. LoadPhase
 * waits for the prefab and the sorting order, then CreatePhase finds the parts and hooks up the
 * events. Play puts page 0 into the resting slot; an arrow or RequestReturnPage calls Turn, which
 * fills the incoming slot and starts the slide, and OnStateExit moves the page into the resting
 * slot when the slide ends. OK calls Close, which gives the pictures back to their parents, and
 * then tells the caller.
 */
using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.cutin;

/// <summary>Shows the caller's pictures one page at a time, with arrows, and with an OK button from the last page on.</summary>
public class Simple : kx.gameplay.com.Component
{
    const float kPictureSize = 520;

    readonly AnimationController _slide = new();
    Instance<Node>? _template;
    Canvas? _canvas;
    Animator? _animator;
    /// <summary>The slots of the page that rests and of the one that slides in.</summary>
    Image? _resting, _incoming;
    Switched _left = new("arrow_l"), _right = new("arrow_r"), _ok = new("btn");
    (RectNode picture, Node? parent)[] _pages = [];
    int? _order;
    int _page;
    bool _isPlaying, _play_paging;

    public delegate void CompletedDelegate();
    public delegate void ChangedPageDelegate(int page_index);

    /// <summary>OK has closed the cut-in.</summary>
    public CompletedDelegate? CompletedCallback { get; set; }
    public ChangedPageDelegate? ChangedPageCallback { get; set; }

    public bool IsPlayPaging() => _play_paging;
    public bool IsFirstPage() => _page == 0;
    public bool IsLastPage() => _page + 1 == _pages.Length;

    /// <summary>Sets the sorting order of the canvas. The start waits for this call.</summary>
    public bool InitializeOrder(int order)
    {
        // CreatePhase copies the order to the canvas once, so a call after that changes the field
        // alone.
        _order = order;
        return true;
    }

    /// <summary>Borrows the pictures until <see cref="Close"/>.</summary>
    public bool Play(Node?[]? images)
    {
        // An empty array fails the list pattern, and one entry that is null or no RectNode refuses
        // the whole set before anything changes.
        if (!IsInitialized() || _canvas == null || images is not [_, ..] || !images.All(image => image is RectNode)) return false;
        _pages = [.. images.Select(image => ((RectNode)image!, image!.Parent))];
        _page = 0;
        _play_paging = false;
        _isPlaying = true;
        _canvas.Enabled = _canvas.TakesTouches = true;
        Place(_resting!);
        _animator!.Trigger("popup_in");
        Show(ref _left, false);
        Show(ref _right, !IsLastPage());
        Show(ref _ok, IsLastPage());
        ChangedPageCallback?.Invoke(_page);
        return true;
    }

    public bool Close()
    {
        if (!IsInitialized() || _canvas == null) return false;
        for (var page = 0; page < _pages.Length; page++) GiveBack(page);
        // With _isPlaying off, Turn ignores the arrows, and a slide that still runs places no page
        // when it ends.
        _isPlaying = _canvas.TakesTouches = false;
        if (_canvas.Enabled) _animator!.Trigger("popup_out");
        return _canvas.Enabled;
    }

    /// <summary>Slides back one page, if there is one. False while nothing is shown.</summary>
    public bool RequestReturnPage()
    {
        // The result does not tell whether a page turned: on page 0 or during a slide Turn does
        // nothing, and this still returns true.
        if (_isPlaying) Turn(-1);
        return _isPlaying;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, LoadPhase) && AddPhase(PhaseCategories.Initialize, CreatePhase);

    protected override void Finish()
    {
        if (_isPlaying) Close();
        CompletedCallback = null;
        ChangedPageCallback = null;
        _pages = [];
        _order = null;
        _slide.Shutdown();
        Api.DisposeInstance(_template);
        _template = null;
        _canvas = null;
        _animator = null;
        _resting = null;
        _incoming = null;
    }

    bool LoadPhase(float time_step, out bool completed)
    {
        _template ??= Api.LoadRequest<Node>("ui/cutin/cutin", ResourceErrorAction.Title, null);
        // A loaded prefab without an order means waiting, not failure: completed stays false while
        // the phase returns true.
        completed = _template is { load_finish: true } && _order != null;
        return _template is { load_failed: false };
    }

    bool CreatePhase(float time_step, out bool completed)
    {
        var root = _template!.GetInstance();
        completed = Get(root, "", out _canvas) && Get(root, "", out _animator) && Get(root, "", out StateMachineBase? states)
            && Get(root, "pic_root/pic_a", out _resting) && Get(root, "pic_root/pic_b", out _incoming)
            && Get(root, "pic_root/arrow_root/arrow_L_root/arrow_L", out _left.button)
            && Get(root, "pic_root/arrow_root/arrow_R_root/arrow_R", out _right.button)
            && Get(root, "pic_root/pic_position/btn", out _ok.button) && _slide.Initialize(root, "cutin_slide");
        if (!completed) return false;
        _canvas!.Order = _order!.Value;
        _canvas.Enabled = false;
        root.Get<StateMachineBase>().on_state_exit_ += OnStateExit;
        _left.button!.Clicked += () => Turn(-1);
        _right.button!.Clicked += () => Turn(1);
        _ok.button!.Clicked += OnClickOk;
        return true;
    }

    static bool Get<T>(Node root, string path, [NotNullWhen(true)] out T? part) where T : class
    {
        part = null;
        var node = path == "" ? root : root.Find(path);
        if (node?.TryGet(out part) == true) return true;
        kx.Log.Error(dna.LogChannel.kCOM, node == null ? $"not found {path} transform" : $"failed to GetComponent() to generic object: {path}");
        return false;
    }

    void Turn(int pages)
    {
        // The cast checks both ends at once: on page 0, a step of -1 becomes 4294967295, which is
        // beyond the last page.
        if (!_isPlaying || _play_paging || (uint)(_page + pages) >= _pages.Length) return;
        _page += pages;
        _play_paging = true;
        _slide.StartState(Animator.Hash(pages > 0 ? "slide_l" : "slide_r"));
        Place(_incoming!);
        Show(ref _left, !IsFirstPage());
        Show(ref _right, !IsLastPage());
        // OK is not hidden again here, so it stays when the player pages back from the last page.
        if (IsLastPage()) Show(ref _ok, true);
        ChangedPageCallback?.Invoke(_page);
    }

    void OnStateExit(Animator animator, StateInfo state, int layer)
    {
        // Other states of the animator end here too. A slide that Play has cut short places
        // nothing, because Play has cleared _play_paging.
        if (!_play_paging || !state.Is("slide_l") && !state.Is("slide_r")) return;
        _play_paging = false;
        if (_isPlaying) Place(_resting!);
    }

    void OnClickOk()
    {
        Close();
        CompletedCallback?.Invoke();
    }

    /// <summary>Puts the current page into a slot, in place of what was there.</summary>
    void Place(Image slot)
    {
        slot.Enabled = false;
        // The slot is emptied first. When a slide from page 0 to page 1 ends, the resting slot
        // still holds page 0; that goes back to its parent, and page 1 then moves over from the
        // incoming slot.
        for (var page = 0; page < _pages.Length; page++)
            if (_pages[page].picture.Parent == slot.Node) GiveBack(page);
        var picture = _pages[_page].picture;
        picture.SetParent(slot.Node, keepWorld: false);
        picture.Anchored = Vec2.Zero;
        picture.Rotation = Quaternion.Identity;
        picture.Scale = Vec3.One;
        picture.Size = new(kPictureSize, kPictureSize);
        if (picture.TryGet<Image>(out var image)) image.Enabled = true;
    }

    /// <summary>The picture goes back unseen: it would show where its owner keeps it.</summary>
    void GiveBack(int page)
    {
        var (picture, parent) = _pages[page];
        // A picture that was never placed is still with its parent and keeps its image as it was;
        // a destroyed one is skipped.
        if (!picture.Exists() || picture.Parent == parent) return;
        picture.SetParent(parent);
        if (picture.TryGet<Image>(out var image)) image.Enabled = false;
    }

    /// <summary>
    /// The part is passed by reference because Switched is a struct: on a copy, the new shown value
    /// would be lost.
    /// </summary>
    void Show(ref Switched part, bool shown)
    {
        part.button!.Enabled = shown;
        // A trigger fires on a change alone: showing the hidden left arrow fires arrow_l_in, and
        // showing it again fires nothing.
        if (part.shown != shown) _animator!.Trigger(part.trigger + (shown ? "_in" : "_out"));
        part.shown = shown;
    }

    /// <summary>A button that comes and goes by two triggers.</summary>
    struct Switched(string trigger)
    {
        public readonly string trigger = trigger;
        public Button? button;
        public bool shown;
    }
}
