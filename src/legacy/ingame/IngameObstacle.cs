namespace com.ingame;

/// <summary>Names the motions for which an obstacle has sequences.</summary>
public sealed class Obstacle
{
    public enum MotionType { Appear, Idle, Action }
}
