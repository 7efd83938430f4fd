namespace nationalflag;

/// <summary>The paths of the flags on the boards in a battle.</summary>
public static class System
{
    public const string BasePath = "texture/national_flag/";

    static readonly string[] path_list = ["jp/flg_jp", "us/flg_us", "va/flg_va", "np/flg_np"];

    public enum Kind { JP, US, VA, NP, Max }

    /// <summary>Null for a kind without a flag.</summary>
    public static string? GetResourcePath(Kind kind) => (uint)kind < path_list.Length ? BasePath + path_list[(int)kind] : null;
}
