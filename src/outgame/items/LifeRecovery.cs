using com.outgame.single.stageselect;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.life;

/// <summary>Offers a player who lacks the lives for a play the ways to refill them.</summary>
public class LifeRecovery : ReusedPopup<PopupLifeRecover>
{
    /// <summary>The lives were refilled for gems.</summary>
    public Action? CompletedRecoveredLifeEvent { get; set; }
    /// <summary>Raised after every closing; only the lives tell whether the player has recovered any.</summary>
    public Action? CompletedClosedWithRecoveringEvent { get; set; }

    public bool RequestOpen() => Open(TypeSingle.e_LifeRecoverTitle, () => CompletedClosedWithRecoveringEvent?.Invoke());

    protected override void AttachEvents(PopupLifeRecover content) => content.OnSuccessfulLifeRecovery = () =>
    {
        CompletedRecoveredLifeEvent?.Invoke();
        kernel.Popup.RequestPlayOut(content);
    };

    protected override void Term()
    {
        CompletedRecoveredLifeEvent = null;
        CompletedClosedWithRecoveringEvent = null;
        base.Term();
    }
}
