/*
 * Keeps account of continues and items in the records of the balls; apart from giving lives back,
 * it does not touch the game. NotifyPlayContinue adds the lives and starts the recovery timer,
 * while NotifySuccessContinue stores what the continue was paid with. HasExtras reads both
 * accounts through GetContinue and GetUsedItemIds.
 */
using Record = rna.tessarunvald.simulation.Ball;

namespace com.tessarunvald.simulation;

// What the players pay for: continues and items.

public partial class Ball
{
    /// <summary>Gives lives back for a continue, but only to a player who has none, and no more than a fresh game has.</summary>
    public bool NotifyPlayContinue(int user_id, int life)
    {
        if (!IsInitialized() || !TryGetBall(user_id, out var index)) return false;
        if (life < 1 || life > gameplay_parameter.user.capacity_life || balls_[index].life != Record.kEmptyLife)
        {
            kx.Log.Error(dna.LogChannel.kCOM, $"A continue of user {user_id} with {life} lives is not possible and was refused");
            return false;
        }
        // The timer starts only if the lives could be added; OnCompletedRecoveryLife follows when
        // it has run out.
        return AddLife(index, life) && drama_timer_.PlayTimer(index, kRecoveryTime, OnCompletedRecoveryLife);
    }

    public bool NotifyRecoveryLife(int ball_index, int life, string? continue_id, string? continue_token)
    {
        NotifySuccessContinue(ball_index, continue_id, continue_token);
        return true;
    }

    public bool NotifySuccessContinue(int ball_index, string? continue_id, string? continue_token)
    {
        // One of the two, id or token, is enough. Without both nothing is counted.
        if (string.IsNullOrEmpty(continue_id) && string.IsNullOrEmpty(continue_token) || !CheckBall(ball_index)) return false;
        ref var game = ref balls_[ball_index].game;
        game.continue_count++;
        // Each list takes just what is there, so the lists can differ in length and equal indices
        // need not belong to the same continue.
        if (continue_id != null) game.continue_ids.Add(continue_id);
        if (continue_token != null) game.continue_token.Add(continue_token);
        return true;
    }

    public bool NotifyFinishedAdvertisement(int ball_index)
    {
        if (!CheckBall(ball_index)) return false;
        balls_[ball_index].game.continue_advertisement_count++;
        return true;
    }

    /// <summary>Whether hearts were added to the game of this device's player, or items used.</summary>
    public bool HasExtras()
    {
        var user = gameplay_parameter.user;
        var mine = user.mine_user_index;
        // GetUsedItemIds gives null for an empty list, so not null means at least one item.
        return GetContinue(mine, out var continues, out _, out _, out _) && GetUsedItemIds(mine, out var items)
            && (continues > 0 || items != null || user.ads_continue_count?[mine] > 0);
    }

    public bool NotifyUsedItem(int ball_index, int item_id)
    {
        if (!IsInitialized() || !ValidBallIndex(ball_index)) return false;
        balls_[ball_index].item.used_item_ids.Add(item_id);
        return true;
    }

    public bool NotifyActiveItem(int ball_index, int item_id, int turn)
    {
        if (!IsInitialized() || !ValidBallIndex(ball_index)) return false;
        // Two parallel lists: the turn at an index belongs to the item at the same index, so they
        // must grow and shrink together.
        balls_[ball_index].item.active_item_ids.Add(item_id);
        balls_[ball_index].item.active_item_turns.Add(turn);
        return true;
    }

    public bool CreateUsedItemId([NotNullWhen(true)] out int[][]? item_ids)
    {
        // One array for each user, in the order of the balls. They are copies and do not follow
        // later changes.
        item_ids = IsInitialized() ? [.. balls_.Take(user_count).Select(ball => ball.item.used_item_ids.ToArray())] : null;
        return item_ids != null;
    }

    public bool CreateUsedItemIds(int user_index, [NotNullWhen(true)] out int[]? item_ids)
    {
        item_ids = IsInitialized() && ValidBallIndex(user_index) ? [.. balls_[user_index].item.used_item_ids] : null;
        return item_ids != null;
    }

    public bool CreateMineUsedItemIds([NotNullWhen(true)] out int[]? item_ids) => CreateUsedItemIds(0, out item_ids);
}
