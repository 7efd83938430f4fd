namespace asm;

/// <summary>The names of the nodes by which a sequence stands for things of the game.</summary>
public static class Defines
{
    /// <summary>How many characters a sequence can hold.</summary>
    public const int kCharacterCount = 6;

    static readonly string[] kCharacterNames = [.. Enumerable.Range(0, kCharacterCount).Select(FormatCharacterName)];

    /// <summary>The animated child of a placeholder.</summary>
    public static string GetTransformNodeName() => "trans";
    public static string GetCharacterNodeName(int index) => index is >= 0 and < kCharacterCount ? kCharacterNames[index] : FormatCharacterName(index);
    public static string GetGimmickObstacleNodeName() => "obstacle";
    public static string GetGimmickTargetNodeName() => "target";
    public static string GetContactPointNodeName() => "contact";
    public static string GetGimmickCameraNodeName() => "camera";

    /// <summary>Logs an error on the channel of the sequences and returns false.</summary>
    internal static bool Refuse(string message)
    {
        kx.Log.Error(dna.LogChannel.kAsm, message);
        return false;
    }

    static string FormatCharacterName(int index) => $"character_{index:D2}";
}
