using com.tessarunvald.command.game.tutorial.freeplay;

namespace com.tessarunvald.command.stream.game.hud;

/// <summary>Reports that the caption of the free play has gone.</summary>
public sealed class Telop() : TableStream<ui.game.hud.Telop>(COMs.UIGameHUDTelop)
{
    protected override void Subscribe(ui.game.hud.Telop telop) => telop.CompletedPlayOutCallback = Push<ClosedTelop>;
}
