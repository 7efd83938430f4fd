using rna.tessarunvald;

namespace com.ingame;

/// <summary>Limits how often a reward video may buy a continue within one play.</summary>
public class PlayLimitCount(GameplayParameter parameter) : advertisement.LimitReward
{
    readonly int _limitCount = kernel.Global.statesystem?.config.GetInGameStaminaRecoverPlayCount() ?? 1;

    public override bool IsAvailable() => (parameter.user.ads_continue_count?[0] ?? 0) < _limitCount;
}
