/*
 * Loads every sequence of the game, plays them all at the same time and counts how often each
 * reports its end.
 */
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Tests.sequences;

public sealed class ContentTests : WithSequences
{
    [Fact]
    public void Every_sequence_can_be_made_and_ends_once_at_its_length_unless_it_loops()
    {
        var ends = new Dictionary<string, int>();
        var sequences = Sequences.Paths.ToDictionary(path => path, path => Add(Assets.LoadNow<Template>(path)));
        foreach (var (path, sequence) in sequences)
        {
            sequence.OnEndAnimation += _ => ends[path] = ends.GetValueOrDefault(path) + 1;
            Play(sequence);
        }
        // The longest sequence decides how long to run, with two steps to spare. Those without a
        // length count as 0 here and must not have ended at all.
        app.Step(2 + (int)(Time.Rate * sequences.Values.Max(sequence => sequence.GetPlayTimeLength(out var length) ? length : 0)));
        Assert.All(sequences, entry => Assert.Equal(entry.Value.GetPlayTimeLength(out _) ? 1 : 0, ends.GetValueOrDefault(entry.Key)));
        // Jingles report an error here, because there is no sound manager.
        Assert.All(log, line => Assert.Equal("Error: Failed to play source", line));
    }
}
