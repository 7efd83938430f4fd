/*
 * Loads the template of one tour page, fills it from its PickupData and places the top prize in it
 * as a model. The owner sets the parent and the load callback, then drives the page with
 * UpdateCOM. WaitLoading builds the content once the template is there and holds the page back
 * until the prize is ready too. PlayIn then reveals the prize after the page's own animation.
 */
using apinetwork;
using com.gui;
using com.outgame.gui;
using com.outgame.reward;
using com.popup;
using kx.resource;
using view;
using Zarvo.Engine;
using static apinetwork.APIGiftListGet;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.tour.top;

/// <summary>One page of the tour top: the tour's period and day, and its top prize as a model.</summary>
public class Pickup(PickupData pickup_data) : Component
{
    public const string PrefabName = "ui/tour/tourtop/tour_content/tour_content", PickupObjectName = "pickup_object";

    const string kDateFormat = "MM/dd";

    readonly UIAnimationPlayer _ui_animation_player = new();
    Instance<Node>? _template;
    Node? _parent;
    /// <summary>
    /// Stays null when BaseReward.Create has nothing for the gift's type; the page then loads and
    /// plays without a prize.
    /// </summary>
    BaseReward? _reward;

    public PickupData Data => pickup_data;
    /// <summary>
    /// The tour's id, not the PageIndex by which the UI keeps its pages.
    /// </summary>
    public int PageId => pickup_data.TourInfo.tourId;

    // Set these two before its first update.
    public Action? OnCompletedLoad { get; set; }
    public void SetParent(Node parent) => _parent = parent;

    /// <summary>The prize appears when the page is in.</summary>
    public void PlayIn(Action? on_completed) => _ui_animation_player.PlayIn(() =>
    {
        on_completed?.Invoke();
        _reward?.Show();
    });

    public void PlayOut(Action? on_completed) => _ui_animation_player.PlayOut(on_completed);
    public void PlayStandby(Action? on_completed) => _ui_animation_player.PlayStandby(on_completed);

    protected override bool BeforeLoad() => (_template = Api.LoadRequest<Node>(PrefabName, ResourceErrorAction.Title, null)) != null;

    // A template that fails is reported by the resources, which lead back to the title.
    protected override bool WaitLoading()
    {
        if (_template is not { load_finish: true, load_failed: false }) return false;
        // This runs again on each update while loading. The view that Build adds marks the work as
        // done, so the content is built only once.
        if (!_template.GetInstance().TryGet<OutGameTourTopPickupContentView>(out _)) Build(_template.GetInstance());
        _reward?.UpdateCOM();
        return _reward is null or { condition: Conditions.Process };
    }

    protected override bool AfterLoad()
    {
        OnCompletedLoad?.Invoke();
        return true;
    }

    /// <summary>
    /// WaitLoading drives the prize with UpdateCOM up to its Process state; Update takes over from
    /// there.
    /// </summary>
    protected override void Process() => _reward?.Update();

    protected override void Term()
    {
        // The prize goes before the template, because its stand is a node inside the template's
        // instance.
        _reward?.Shutdown();
        _ui_animation_player.Shutdown();
        Api.DisposeInstance(_template);
        _template = null;
        _reward = null;
        _parent = null;
        OnCompletedLoad = null;
    }

    void Build(Node root)
    {
        var view = root.Add<OutGameTourTopPickupContentView>();
        var tour = pickup_data.TourInfo;
        root.SetParent(_parent, keepWorld: false);
        _ui_animation_player.Initialize(view.UIRootAnimator);
        view.StartDate.Content = PopupTimes.Format(tour.tourStartDateTime, kDateFormat);
        view.EndDate.Content = PopupTimes.FormatLast(tour.tourEndDateTime, kDateFormat);
        view.DayCount.SetTextId(TypeTour.e_TourTopTimeNow, tour.todaysTourDates);
        view.PickupContentNameTxt.SetTextId(e_Tour, tour.pickupTitleTextId);
        view.PickupContentTxt.SetTextId(e_Tour, tour.pickupMessageTextId);
        // Decided once, when the page is built. A tour that ends while its page is loaded does not
        // gain the image.
        view.EventFinishImage.Node.Active = tour.tourEndDateTime < ActiveSession.Now;

        var type = (GiftType)tour.pickupGiftType;
        // Only the image is switched off for these two types. Its node stays active because the
        // prize's stand hangs under it.
        view.PickupContentImage.Enabled = type is not (GiftType.kItem or GiftType.kAvatar);
        Node stand = new(PickupObjectName);
        stand.SetParent(view.PickupContentImage.Node, keepWorld: false);
        _reward = BaseReward.Create(type, tour.pickupGiftId, stand);
        if (_reward == null) UiLog.Error("Failed APIGiftListGet.GiftType : " + type);
    }
}
