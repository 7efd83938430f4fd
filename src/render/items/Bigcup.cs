/*
 * Sets the cup's radius to 0.95 once the base class has counted the performance down.
 */
using com.tessarunvald.renderer.game;

namespace com.tessarunvald.renderer;

/// <summary>The performance that widens the cup.</summary>
public sealed class Bigcup() : CupPerformance("asm/item/bigcup/asm_item_disappear")
{
    const float kRadius = 0.95f;

    protected override void Apply(RenderCup cup) => cup.SetRadius(kRadius);
}
