using com.gui;
using Zarvo.Engine;
using static apinetwork.APIGiftListGet;

namespace com.outgame.reward;

/// <summary>Where a reward's model stands below its parent; angles are degrees.</summary>
public record struct RewardInfo(Vec3 Position, Vec3 Scale, Vec3 Angle, bool IsPlayMotion);

/// <summary>Loads the model of one reward under a parent. One that cannot be loaded finishes loading all the same, and says so.</summary>
public abstract class BaseReward : Component
{
    static readonly RewardInfo kCommonPlacement = new(new(0, 50, -100), Vec3.One * 150, new(0, 20, 0), IsPlayMotion: false);
    static readonly RewardInfo kItemPlacement = new(new(0, 50, -100), Vec3.One * 140, new(0, 20, 0), IsPlayMotion: false);

    protected RewardInfo rewardInfo_;
    protected Node? parent_, modelObject_;
    protected int giftId_ = -1;

    kx.gameplay.com.Component? render_;

    /// <summary>Whether loading has ended without a model; then <see cref="Show"/> does nothing.</summary>
    public bool HasFailed => condition == Conditions.Process && modelObject_ == null;

    /// <summary>Whether the model is there or will never be.</summary>
    protected virtual bool IsRenderDone => render_!.condition == Conditions.Process;
    protected abstract Node? RenderedModel { get; }

    /// <summary>The model of a gift in its usual place, ready for its first update. Null for a type of gift that has no model.</summary>
    public static BaseReward? Create(GiftType type, int giftId, Node parent)
    {
        var (reward, id, placement) = type switch
        {
            GiftType.kLife or GiftType.kCoin or GiftType.kGem => (new CommonReward(), (int)type, kCommonPlacement),
            GiftType.kItem => (new ItemReward(), giftId, kItemPlacement),
            GiftType.kAvatar => (new CharaReward(), giftId, CharaReward.Placement),
            _ => ((BaseReward?)null, 0, default(RewardInfo)),
        };
        reward?.Setup(id, parent, placement);
        reward?.InitializeComponent();
        return reward;
    }

    /// <summary>Call it before the first update.</summary>
    public void Setup(int giftId, Node? parent, RewardInfo info)
    {
        giftId_ = giftId;
        parent_ = parent;
        rewardInfo_ = info;
    }

    public virtual void Show() => Place(rewardInfo_);

    /// <summary>Makes the component that loads the model; null when it refuses.</summary>
    protected abstract kx.gameplay.com.Component? RewardBeforeLoad();

    protected void Place(RewardInfo place)
    {
        if (modelObject_ is not { } model) return;
        model.Active = true;
        model.Angles = new(0, place.Angle.Y, 0);
        model.Scale = place.Scale;
        model.Position = place.Position with { X = 0 };
    }

    protected override bool BeforeLoad()
    {
        if (giftId_ <= 0) UiLog.Fatal("giftId_が、0以下です");
        else render_ = RewardBeforeLoad();
        return true;
    }

    protected override bool WaitLoading()
    {
        render_?.UpdateCOM();
        return render_ == null || render_.IsFailed() || IsRenderDone;
    }

    protected override bool AfterLoad()
    {
        modelObject_ = RenderedModel;
        modelObject_?.SetParent(parent_, keepWorld: false);
        return true;
    }

    protected override void Process() => render_?.Update();

    protected override void Term()
    {
        render_?.Shutdown();
        render_ = null;
        parent_ = null;
        modelObject_ = null;
    }
}
