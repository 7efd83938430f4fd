using database.table;
using hid.touch;
using kx.resource;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.fade;

/// <summary>A tip: the numbers of its two common texts, and the path of its picture.</summary>
public sealed record TipsInfo(int titleId, int descId, string imgPath);

/// <summary>
/// The loading screen of the longer changes. Each showing pages through the shuffled tips of one type of the server's table, or
/// through the three built-in tips until the table's pictures have been fetched once.
/// </summary>
public class FadeWithTips() : FadeAnimation("ui/loading/loading_fade_with_tips")
{
    static readonly TipsInfo[] _internalTipsList =
    [
        new(1000001, 1000002, "texture/tips/internal_tips_01"),
        new(1000003, 1000004, "texture/tips/internal_tips_02"),
        new(1000005, 1000006, "texture/tips/internal_tips_03"),
    ];

    /// <summary>The pictures of this showing, and those that are fetched ahead.</summary>
    readonly resource.Set<string> _resources = new(), _abResources = new();
    COMFadeFadeWithTipsView? _view;
    readonly hid.touch.Manager _manager = new();
    /// <summary>The tips of the table, a list for each type.</summary>
    List<TipsInfo[]> _tipsByType = [];
    bool _abImagesLoaded;
    TipsInfo[] _tipsList = [];
    int _tipsIndex;

    public void NextTips() => Page(1);
    public void PrevTips() => Page(-1);

    protected override bool Setup()
    {
        var swipe = new GestureSwipe(touchCount: 1, distanceToRecognize: 1, permissibleRange: 1, swipeTime: 0.3f);
        swipe.RecognizedEvent += OnRecognizedSwipe;
        // Swipes count over widgets too, since the fade itself is a widget under every finger.
        return _manager.Init(1) && _manager.SetGUIOver(false) && _manager.AddGesture(swipe);
    }

    protected override bool VirtualAfterLoad()
    {
        if (!root_canvas_base_!.TryGet(out _view)) return false;
        _view.LeftButton.Clicked += PrevTips;
        _view.RightButton.Clicked += NextTips;
        return true;
    }

    protected override void VirtualProcess()
    {
        _manager.Process();
        if (HasJustLoaded(_resources)) ShowBanner();
        if (!HasJustLoaded(_abResources)) return;
        _abResources.Term();
        _abImagesLoaded = true;
    }

    protected override void OnPlayOut()
    {
        _tipsList = [.. _abImagesLoaded && _tipsByType.Count > 0 ? _tipsByType[Random.Shared.Next(_tipsByType.Count)] : _internalTipsList];
        Random.Shared.Shuffle(_tipsList);
        _tipsIndex = 0;
        Load(_resources, _tipsList, ResourceErrorAction.Title);
        ShowBanner();
    }

    protected override void OnPlayIn()
    {
        if (_abImagesLoaded || _abResources.IsInitialized()) return;
        _tipsByType =
        [
            .. MTipsData.GetMTipsData().GetDNAInfoDict().Values
                .GroupBy(row => row.tipsType, row => new TipsInfo(row.titleTextId, row.contentTextId, "texture/" + row.resourcePath))
                .Select(tips => tips.ToArray()),
        ];
        // The first picture of a type brings the bundle of all of them.
        Load(_abResources, _tipsByType.Select(tips => tips[0]), ResourceErrorAction.Nothing);
    }

    protected override void OnPlayInFinish()
    {
        _resources.Term();
        _tipsList = [];
    }

    protected override void VirtualTerm()
    {
        _resources.Term();
        _abResources.Term();
        _manager.Term();
        _view = null;
    }

    static void Load(resource.Set<string> pictures, IEnumerable<TipsInfo> tips, ResourceErrorAction errorAction)
    {
        pictures.Term();
        pictures.Init();
        foreach (var path in tips.Select(tip => tip.imgPath).Distinct()) pictures.Add<Sprite>(path, path, errorAction);
    }

    static bool HasJustLoaded(resource.Set<string> pictures)
    {
        if (!pictures.IsInitialized() || !pictures.IsLoading()) return false;
        pictures.Process();
        return !pictures.IsLoading();
    }

    void OnRecognizedSwipe(GestureSwipe swipe)
    {
        if (swipe.recognized_direction == GestureSwipe.Directions.Left) PrevTips();
        else if (swipe.recognized_direction == GestureSwipe.Directions.Right) NextTips();
    }

    void Page(int step)
    {
        if (_tipsList.Length == 0) return;
        _tipsIndex = (_tipsIndex + step + _tipsList.Length) % _tipsList.Length;
        ShowBanner();
    }

    /// <summary>Shows the texts at once, and the picture when it has loaded.</summary>
    void ShowBanner()
    {
        var tip = _tipsList[_tipsIndex];
        _view!.Title.SetTextId(e_Common, tip.titleId);
        _view.Desc.SetTextId(e_Common, tip.descId);
        _view.BannerImage.Sprite = _resources.TryGet<Sprite>(tip.imgPath, out var picture) ? picture.GetAsset() : null;
    }
}
