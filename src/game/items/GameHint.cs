namespace com.tessarunvald.game;

/// <summary>Shows the first shot that was recorded with the course, for the item that teaches it.</summary>
public class Hint : COM
{
    /// <summary>User index, ability id, angle in degrees, power ratio, horizontal spin and vertical spin.</summary>
    public event Action<int, uint, short, double, sbyte, sbyte>? TeachHintEvent;

    /// <param name="turn">Only the first shot is recorded, so every turn gets that one.</param>
    public bool TeachShoot(int user_index, int turn)
    {
        if (!IsInitialized() || !coms.TryGet(COMs.LevelPreview, out level.Preview? preview) ||
            !preview.GetFirstShootBallTransform(out var angle, out var ability_id, out var vertical, out var horizontal)) return false;
        TeachHintEvent?.Invoke(user_index, ability_id, angle, 1, horizontal, vertical);
        return true;
    }

    protected override bool SetupPhase() => true;
    protected override void Shutdown() => TeachHintEvent = null;
}
