using Zarvo.Engine;

namespace kx.gameplay.sound;

/// <summary>The audio sources and the master volume of each category.</summary>
public sealed class SourceControl
{
    public const int kDefaultCategoryNum = 3, kDefaultSourceMax = 5;
    public const float kDefaultVolume = 1;

    readonly Dictionary<int, List<AudioSource>> sourceDict_ = [];
    OrderedDictionary<int, SourceSettings> sourceSetDict_ = [];
    Node? object_;

    public SourceControl(OrderedDictionary<int, SourceSettings>? categories, Node? gameObject)
    {
        object_ = gameObject;
        if (gameObject == null) Log.Fatal(Log.kGameplayChannel, "gameObject is null");
        else Init(categories);
    }

    public IEnumerable<int> categories => sourceSetDict_.Keys;

    /// <summary>Creates the sources. Without a table there are three categories of five.</summary>
    public void Init(OrderedDictionary<int, SourceSettings>? categories)
    {
        sourceSetDict_ = categories ?? new(Enumerable.Range(1, kDefaultCategoryNum).Select(id =>
            KeyValuePair.Create(id, new SourceSettings { SourceMax = kDefaultSourceMax, MasterVolume = kDefaultVolume })));
        foreach (var (id, settings) in sourceSetDict_)
        {
            sourceDict_[id] = [.. Enumerable.Range(0, settings.SourceMax).Select(_ => object_!.Add<AudioSource>())];
            settings.NextNum = 0;
        }
    }

    /// <summary>Chooses the source for a new sound: the next one in turn that is silent, or simply the next one when all are busy.</summary>
    public SourceParam GetNextSource(int categoryId, Predicate<AudioSource> isBusy)
    {
        var settings = sourceSetDict_[categoryId];
        var sources = sourceDict_[categoryId];
        var skipped = 0;
        while (skipped < sources.Count && isBusy(sources[(settings.NextNum + skipped) % sources.Count])) skipped++;
        var index = (settings.NextNum + skipped) % sources.Count;
        settings.NextNum = (index + 1) % sources.Count;
        return new(sources[index], settings.MasterVolume);
    }

    public void ChangeMasterVolume(int categoryId, float volume) => sourceSetDict_[categoryId].MasterVolume = volume;
    public float GetMasterVolume(int categoryId) => sourceSetDict_[categoryId].MasterVolume;

    public void Dispose()
    {
        foreach (var source in sourceDict_.Values.SelectMany(sources => sources)) source.Destroy();
        sourceDict_.Clear();
        sourceSetDict_.Clear();
        object_ = null;
    }
}

/// <summary>The size, volume and next source of one category.</summary>
public sealed class SourceSettings
{
    public int SourceMax, NextNum;
    public float MasterVolume;
}

/// <summary>The source of one sound, with the master volume of its category.</summary>
public readonly record struct SourceParam(AudioSource source, float MasterVolume);
