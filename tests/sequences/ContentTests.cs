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
        app.Step(2 + (int)(Time.Rate * sequences.Values.Max(sequence => sequence.GetPlayTimeLength(out var length) ? length : 0)));
        Assert.All(sequences, entry => Assert.Equal(entry.Value.GetPlayTimeLength(out _) ? 1 : 0, ends.GetValueOrDefault(entry.Key)));
        // Jingles report an error here, because there is no sound manager.
        Assert.All(log, line => Assert.Equal("Error: Failed to play source", line));
    }

    [Fact]
    public void The_first_appearance_ends_looking_down_the_course_at_28_degrees()
    {
        var sequence = Add(Assets.LoadNow<Template>("asm/character/mayo/asm_first_appear_for_character"));
        sequence.root.Rotation = Quaternion.Look(-Vec3.Right);
        Play(sequence).GetCurrentSource(out var source);
        app.Step(80);
        Assert.True(Vec3.Distance(Quaternion.Euler(28, 0, 0) * Vec3.Forward, source!.camera!.transform!.Forward) < 1e-3f);
    }
}
