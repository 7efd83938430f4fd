/*
 * Supplies the models that BaseReward.Create picks from: a character, a common reward and an item.
 * RewardBeforeLoad starts a renderer with the gift id and returns it, or null when it refuses,
 * which makes the base finish loading without a model. The base then updates the renderer and
 * takes its node from RenderedModel.
 */
using Zarvo.Engine;
using CharacterRender = com.character.Render;

namespace com.outgame.reward;

/// <summary>A character as a reward: it appears with a leap and then idles.</summary>
public class CharaReward : BaseReward
{
    /// <summary>A character stands here, whatever its owner says.</summary>
    public static readonly RewardInfo Placement = new(new(0, 30, -200), Vec3.One * 150, new(0, 180, 0), IsPlayMotion: true);

    const float kAppearanceSeconds = 1;

    readonly CharacterRender charaRender_ = new();
    float? secondsToIdle_;

    /// <summary>
    /// A failed render counts as done too, so that WaitLoading ends instead of waiting for a model
    /// that will not come.
    /// </summary>
    protected override bool IsRenderDone => charaRender_.GetState() is CharacterRender.States.Completed or CharacterRender.States.Failed;
    protected override Node? RenderedModel => charaRender_.model?.model;

    public override void Show()
    {
        Place(Placement);
        charaRender_.model?.animator?.Trigger("appearance");
        secondsToIdle_ = kAppearanceSeconds;
    }

    protected override kx.gameplay.com.Component? RewardBeforeLoad() =>
        charaRender_.InitializeComponent() && charaRender_.RequestInitCreateRender(giftId_, CharacterRender.MaterialModes.Unknown, parent_)
            ? charaRender_ : null;

    protected override void Process()
    {
        base.Process();
        secondsToIdle_ -= kFPS;
        // The countdown is null before Show and after the idle has begun. Null minus a number
        // stays null and does not match <= 0, so the method returns here and the idle starts once
        // per Show.
        if (secondsToIdle_ is not <= 0) return;
        secondsToIdle_ = null;
        charaRender_.model?.animator?.Play("idle00_loop");
    }
}

/// <summary>A life, coin or gem as a reward; its gift id is its gift type.</summary>
public class CommonReward : BaseReward
{
    readonly com.reward.renderer.CommonReward rewardRender_ = new();

    protected override Node? RenderedModel => rewardRender_.model?.model;

    protected override kx.gameplay.com.Component? RewardBeforeLoad()
    {
        rewardRender_.SetRewardId(giftId_);
        return rewardRender_.InitializeComponent() ? rewardRender_ : null;
    }
}

/// <summary>An item as a reward.</summary>
public class ItemReward : BaseReward
{
    readonly tessarunvald.renderer.Item itemRender_ = new();

    protected override Node? RenderedModel => itemRender_.model?.model;

    protected override kx.gameplay.com.Component? RewardBeforeLoad() =>
        itemRender_.InitializeComponent() && itemRender_.SetItemId(giftId_) ? itemRender_ : null;
}
