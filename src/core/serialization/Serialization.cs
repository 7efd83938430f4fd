using System.Text.Json.Serialization;

namespace kx.core;

/// <summary>Wraps a list in a record, as its one field, for JSON.</summary>
public sealed class Serialization<T>(List<T> target)
{
    public List<T> target = target;

    public List<T> ToList() => target;
}

/// <summary>Wraps a dictionary in a record with two lists, the keys and the values, for JSON.</summary>
public sealed class Serialization<K, V>(Dictionary<K, V> target) : IJsonOnSerializing, IJsonOnDeserialized where K : notnull
{
    public List<K> keys = [];
    public List<V> values = [];

    [JsonConstructor]
    public Serialization() : this([]) { }

    public Dictionary<K, V> ToDictionary() => target;

    public void OnBeforeSerialize()
    {
        keys = [.. target.Keys];
        values = [.. target.Values];
    }

    /// <summary>Keys without a value, and values without a key, are dropped.</summary>
    public void OnAfterDeserialize() => target = keys.Zip(values).ToDictionary();

    void IJsonOnSerializing.OnSerializing() => OnBeforeSerialize();
    void IJsonOnDeserialized.OnDeserialized() => OnAfterDeserialize();
}
