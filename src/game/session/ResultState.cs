namespace state.ingame;

/// <summary>Holds the result of the last game for the screens that show it.</summary>
public class Result
{
    dna.ingame.Result? data_;

    public void SetData(dna.ingame.Result? record) => data_ = record;
    public dna.ingame.Result? GetData() => data_;
}
