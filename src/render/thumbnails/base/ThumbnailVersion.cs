/*
 * Compares a wanted version with the one recorded under a file name, and records new ones by
 * changing the user's data and handing it back.
 */
namespace com.thumbnail;

/// <summary>Which version of its content each thumbnail file shows, among the player's saved data.</summary>
public sealed class Version : Component
{
    /// <summary>
    /// Means no entry or no user; SetVersion refuses it as a version.
    /// </summary>
    public const int kNoneVersion = 0;

    static state.User? User => kernel.Global.statesystem?.user;

    public int GetVersion(string filename) => User?.GetUserCharaData().ThumbnailVersions?.GetValueOrDefault(filename) ?? kNoneVersion;

    public bool SetVersion(string filename, int version)
    {
        if (version <= 0 || !CheckInitialized() || User is not { } user) return false;
        var data = user.GetUserCharaData();
        (data.ThumbnailVersions ??= [])[filename] = version;
        user.SetUserCharaData(data);
        return true;
    }

    public bool CheckVersion(string filename, int version, out bool shouldUpdate)
    {
        // Any difference counts: recorded 5 against wanted 4 also gives true.
        shouldUpdate = !CheckInitialized() || GetVersion(filename) != version;
        return CheckInitialized();
    }
}
