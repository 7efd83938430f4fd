using System.Collections;

namespace kx.core;

/// <summary>A record that can tell whether its fields fit together, after it was read from a file or from the server.</summary>
public interface ICheckedRecord
{
    bool IsSound();
}

/// <summary>Finds damage that does not stop a record from being decoded.</summary>
public static class Soundness
{
    /// <summary>False for null, for a list or map that contains null, and for a record whose own check fails.</summary>
    public static bool IsSound([NotNullWhen(true)] object? decoded) => decoded switch
    {
        null => false,
        ICheckedRecord record => record.IsSound(),
        IDictionary map => map.Values.Cast<object?>().All(IsSound),
        IList list and not byte[] => list.Cast<object?>().All(IsSound),
        _ => true,
    };
}
