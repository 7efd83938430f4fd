using kx.core.math;
using rna.tessarunvald.game;

namespace com.tessarunvald.game.result;

/// <summary>One counter of a play.</summary>
public sealed class PlayData(PlayIDs id, PlayData.Rule rule)
{
    ResultPlayData _data = new() { id = id, count = new(0) };

    /// <summary>The count after an event with the measured values x and y.</summary>
    public delegate int Rule(int count, int x, int y);

    public PlayIDs GetID() => _data.id;
    public Integer GetEncryptionID() => new((int)_data.id);
    public Integer GetCount() => _data.count;
    public void SetCount(Integer count) => _data.count = count;
    public void Reset() => _data.count = new(0);
    /// <summary>Whether there is anything to report.</summary>
    public bool Valid() => _data.count >= 1;

    /// <summary>Counts an event. Its values are rounded, halves to the even neighbour; no counter looks at the third.</summary>
    public void CalculateCount(double argument1, double argument2, double argument3) =>
        _data.count = new(rule(_data.count.GetComposite(), (int)Scalar.Round(argument1), (int)Scalar.Round(argument2)));

    public bool ToBinary(out byte[] binary) => _data.ToBinary(ResultPlayData.kVersion, out binary);
}
