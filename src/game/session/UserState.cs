namespace state.ingame;

public partial class User
{
    /// <summary>How a ball touches the course.</summary>
    [Flags]
    public enum PhysicalState { Unknown = 0, Impact = 1, Ground = 2, Air = 4 }
}
