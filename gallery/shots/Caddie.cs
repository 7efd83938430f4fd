/*
 * Searches a fixed table of strokes for the one that ends best, a few per step. Begin fixes the
 * target, then Think is called until it returns true. For each stroke it aims and looks ahead,
 * while the ball's event runs Follow, which notes the end, a loss or a hit.
 */
using kx.core.math;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Gallery;

/// <summary>Plays while nobody else does. Looks ahead along many strokes, as the game does for a player, and takes the best.</summary>
sealed class Caddie
{
    const int TriesInStep = 5;
    const double LostBelow = 0.5, Reach = 0.9, CupSpeed = 4.5;

    /// <summary>
    /// 2 * 8 * 11 = 176 strokes, so 36 calls of Think. On a tie the earlier one stays.
    /// </summary>
    static readonly Stroke[] tries =
    [
        .. from type in (BaseAbility[])[BaseAbility.Ability1, BaseAbility.Ability2]
           from power in (double[])[0.95, 0.8, 0.68, 0.56, 0.45, 0.35, 0.25, 0.15]
           from turn in (double[])[0, -4, 4, -9, 9, -15, 15, -23, 23, -32, 32]
           select new Stroke(type, turn, power),
    ];

    readonly DrivingRange range;
    int next;
    double best;
    Stroke found;

    Vector3 target, end;
    bool hasCup, isHit, isLost;

    public Caddie(DrivingRange range)
    {
        this.range = range;
        range.Ball.EndShootSimulateEvent += _ => Follow();
    }

    public bool IsThinking { get; private set; }

    public void Begin()
    {
        (IsThinking, next, best) = (true, 0, double.MaxValue);
        // Taken before the first try, because Place moves with the ball that runs ahead.
        target = range.Place + range.ToTarget;
        range.Target.GetRemainingTerritoryCount(out var left);
        hasCup = left == 0;
    }

    public void Stop() => IsThinking = false;

    /// <summary>True as soon as it knows what to play.</summary>
    public bool Think(out Stroke stroke)
    {
        var heading = range.Heading;
        for (var i = 0; i < TriesInStep && next < tries.Length; i++, next++)
        {
            var tried = tries[next] with { Degrees = heading + tries[next].Degrees };
            (isHit, isLost) = (false, false);
            range.Aim(tried);
            range.LookAhead();
            // Smaller is better, and a loss outweighs a hit. If all are lost, the first stroke
            // stays.
            var away = isLost ? 1000 : isHit ? hasCup ? -1 : 0 : (target - end).Length();
            if (away < best) (best, found) = (away, tried);
        }
        stroke = found;
        IsThinking = next < tries.Length;
        return !IsThinking;
    }

    void Follow()
    {
        if (!IsThinking) return;
        end = range.Place;
        isLost |= end.y < LostBelow;
        if ((target - end).Length() > Reach) return;
        range.Ball.GetNowVelocity(0, out var velocity);
        isHit |= !hasCup || velocity.Length() < CupSpeed;
    }
}
