namespace com.reward.renderer;

/// <summary>The model of a life, a coin or a gem.</summary>
public sealed class CommonReward() : RewardModel("Material/gimmick/gimmick", gpu.Layers.defaultlayer)
{
    public const string kCoinModelPath = "model/reward/coin", kRubyModelPath = "model/reward/ruby", kLifeModelPath = "model/reward/life";

    /// <param name="rewardId">The type of a gift: 1 life, 2 coin, 3 gem.</param>
    public void SetRewardId(int rewardId) => id = rewardId;

    protected override string GetModelPath()
    {
        if (id is < 1 or > 3) kx.Log.Error(dna.LogChannel.kCOM, "invalid reward_id. coin resource set");
        return id switch { 1 => kLifeModelPath, 3 => kRubyModelPath, _ => kCoinModelPath };
    }
}
