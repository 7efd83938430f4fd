/*
 * Routes each report of a retry to the table that takes the next step. Three commands open the
 * item setup: the retry request, a direct request to open it, and recovered energy. Cancelling the
 * recovery or the setup ends in the same fsm call. GamePlayRetry starts retry_saver, and
 * SuccessToSaveResult lets fsm know that the result is stored.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Leads through a retry: the question, the lives that it costs, the items, and storing the play that is left.</summary>
public sealed class Retry : TableObserver
{
    protected override void Subscribe()
    {
        On<RequestConfirmRetry>(_ => retry_question?.NotifyConfirmRetry());
        On<RequestNotRetry>(_ => fsm?.NotifyRequestNotRetry());
        On<RequestTryRetry>(_ =>
        {
            result?.NotifyTryRetry();
            retry?.NotifyTryRetry();
        });
        On<GameEnergyIsNotEnough>(_ => energy_question?.NotifyEnergyIsNotEnough());
        On<GameRequestRetry>(_ => retry_setup?.NotifyRequestOpenSetupGameplay());
        On<RequestOpenSetupGameplay>(_ => retry_setup?.NotifyRequestOpenSetupGameplay());
        On<RecoveredEnergy>(_ => retry_setup?.NotifyRequestOpenSetupGameplay());
        On<CanceledRecoverEnergy>(_ => fsm?.NotifyCanceledSetupGameplay());
        On<CanceledSetupGameplay>(_ => fsm?.NotifyCanceledSetupGameplay());
        On<RequestPlayRetry>(request => fsm?.NotifyRequestPlayRetry(request.bringItemIds));
        On<GamePlayRetry>(_ => retry_saver?.NotifyGamePlayRetry());
        On<SuccessToSaveResult>(_ => fsm?.NotifySuccessToSaveResult());
    }
}
