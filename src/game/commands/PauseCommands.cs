/*
 * Signals pausing, trying again, and recovering energy or life after a loss. Every record passes
 * its own entry of IDs to Command, so a message is known by its id as well as by its type. Records
 * without parameters are pure signals; the others carry the values given at the call, and nothing
 * here checks them. A new message needs an id of its own, or it would go out under the id of
 * another.
 */
namespace com.tessarunvald.command;

// The pause menu, trying again, and going on after a lost game.

public record CanceledRecoverEnergy() : Command(IDs.CanceledRecoverEnergy);
public record CanceledSetupGameplay() : Command(IDs.CanceledSetupGameplay);
public record RecoveredEnergy() : Command(IDs.RecoveredEnergy);
public record RequestConfirmRetry() : Command(IDs.RequestConfirmRetry);
public record RequestNotRetry() : Command(IDs.RequestNotRetry);
public record RequestOpenSetupGameplay() : Command(IDs.RequestOpenSetupGameplay);
/// <summary>
/// The record keeps the caller's array itself, so a later change to that array shows in the
/// message, and two messages with equal contents in different arrays do not compare equal.
/// </summary>
public record RequestPlayRetry(int[] bringItemIds) : Command(IDs.RequestPlayRetry);
public record RequestTryRetry() : Command(IDs.RequestTryRetry);
public record GameClosePause() : Command(IDs.GameClosePause);
public record GameCompletedClosePause() : Command(IDs.GameCompletedClosePause);
public record GameCompletedOpenPause() : Command(IDs.GameCompletedOpenPause);
public record GameContinueChooseCancel() : Command(IDs.GameContinueChooseCancel);
public record GameContinueChooseContinue(bool full_recovery) : Command(IDs.GameContinueChooseContinue);
public record GameContinueSuccessAdvertisementContinue(int ball_index, int life)
    : Command(IDs.GameContinueSuccessAdvertisementContinue);
public record GameContinueSuccessContinue(int ball_index, int life, string continue_id, string continue_token)
    : Command(IDs.GameContinueSuccessContinue);
public record GameEnergyIsNotEnough() : Command(IDs.GameEnergyIsNotEnough);
public record GameOpenPause() : Command(IDs.GameOpenPause);
public record GamePlayRetry() : Command(IDs.GamePlayRetry);
public record GameReallyPlayRetry() : Command(IDs.GameReallyPlayRetry);
public record GameRequestClosePause() : Command(IDs.GameRequestClosePause);
public record GameRequestContinue(int ball_index) : Command(IDs.GameRequestContinue);
public record GameRequestOpenPause() : Command(IDs.GameRequestOpenPause);
public record GameRequestRetry() : Command(IDs.GameRequestRetry);
public record GameRetry() : Command(IDs.GameRetry);
public record ContinueRecover(int ball_index) : Command(IDs.ContinueRecover);
/// <summary>
/// Both strings are positional, so a call that swaps them still compiles; the order is the same as
/// in GameContinueSuccessContinue.
/// </summary>
public record ContinueRecoveryLife(int ball_index, int life, string continue_id, string continue_token)
    : Command(IDs.ContinueRecoveryLife);
public record AdvertisementContinueRecoveryLife(int ball_index, int life) : Command(IDs.AdvertisementContinueRecoveryLife);
public record SuccessToSaveResult() : Command(IDs.SuccessToSaveResult);
