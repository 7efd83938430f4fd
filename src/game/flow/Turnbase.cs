namespace com.tessarunvald.game;

public partial class Turnbase
{
    /// <summary>Whose turn starts, and whether it passes without a shot.</summary>
    public readonly record struct StartATurnUser(long clientid, bool skip);
}
