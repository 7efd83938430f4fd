/*
 * Links the continue offer with fsm, score and player. A request opens the offer for one ball, and
 * the answer arrives as one of three commands. Cancelling tells fsm and player; both kinds of
 * success tell the score as well.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Opens the offer of a continue and passes on the answer.</summary>
public sealed class GameContinue() : TableObserver(COMs.GameContinue, COMs.GameFSM)
{
    protected override void Subscribe()
    {
        On<GameRequestContinue>(request =>
        {
            continue_offer?.PlayAppear(request.ball_index);
            player?.NotifyRequestContinue();
        });
        On<GameContinueChooseCancel>(_ =>
        {
            fsm?.NotifyCancelContinue();
            player?.NotifyCancelContinue();
        });
        On<GameContinueSuccessContinue>(paid =>
        {
            fsm?.NotifySuccessContinue(paid.ball_index, paid.life, paid.continue_id, paid.continue_token);
            score?.NotifyContinue(paid.ball_index);
            player?.NotifySuccessContinue();
        });
        // Carries no continue id or token, unlike the paid answer, so fsm takes it through a call
        // of its own.
        On<GameContinueSuccessAdvertisementContinue>(video =>
        {
            fsm?.NotifySuccessAdvertisementContinue(video.ball_index, video.life);
            score?.NotifyContinue(video.ball_index);
            player?.NotifySuccessContinue();
        });
    }
}
