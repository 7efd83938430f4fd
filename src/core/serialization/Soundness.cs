using System.Collections;

namespace kx.core;

/// <summary>A record that can tell whether its fields fit together, after it was read from a file or from the server.</summary>
public interface ICheckedRecord
{
    bool IsSound();
}

/// <summary>Finds the damage that decoding lets through.</summary>
public static class Soundness
{
    /// <summary>False for null, for a list or map with a null in it, and for a record that says so of itself.</summary>
    public static bool IsSound([NotNullWhen(true)] object? decoded) => decoded switch
    {
        null => false,
        ICheckedRecord record => record.IsSound(),
        IDictionary map => map.Values.Cast<object?>().All(IsSound),
        IList list and not byte[] => list.Cast<object?>().All(IsSound),
        _ => true,
    };
}
