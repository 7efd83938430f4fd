/*
 * Checks how Subject takes and calls the observers of commands, and how streams and observers in a
 * Set are tied to it. The constructor initializes both and passes the components that the set
 * reports to NotifyAddObserver, which is how they reach the subject. Callbacks can be pushed only
 * once subject.Process has run, so the tests call it first.
 */
using com.tessarunvald;
using com.tessarunvald.command;

namespace Zarvo.Tests.framework;

public class SubjectTests
{
    const double Step = Zarvo.Engine.Time.Step;
    readonly Subject subject = new();
    readonly Set set = new();
    readonly List<string> calls = [];

    public SubjectTests()
    {
        subject.Initialize();
        set.Initialize(new(), null, null, null, com => subject.NotifyAddObserver(set, com));
    }

    [Fact]
    public void A_command_raised_inside_a_callback_finishes_first_and_new_callbacks_wait_for_the_next()
    {
        subject.Process(Step);
        subject.PushObserverCommand(IDs.Undo, _ =>
        {
            calls.Add("undo a");
            // This dispatch runs to its end before the callback returns, which puts "redo" between
            // "undo a" and "undo b".
            subject.OnDispatchCommand(new Note(IDs.Redo));
            subject.PushObserverCommand(IDs.Undo, _ => calls.Add("undo c"));
        });
        subject.PushObserverCommand(IDs.Redo, _ => calls.Add("redo"));
        subject.PushObserverCommand(IDs.Undo, _ => calls.Add("undo b"));

        subject.OnDispatchCommand(new Note(IDs.Undo));
        Assert.Equal(["undo a", "redo", "undo b"], calls);
        // "undo a" runs again here and pushes another "undo c", but the one heard now is from the
        // first dispatch.
        subject.OnDispatchCommand(new Note(IDs.Undo));
        Assert.Equal("undo c", calls[^1]);
    }

    [Theory]
    [InlineData(-1, false), InlineData(0, true), InlineData(333, true), InlineData(334, false)]
    public void Ids_from_0_to_333_are_taken(int id, bool taken)
    {
        // Before the first Process even a valid id is refused, so the same id is pushed again
        // below.
        Assert.False(subject.PushObserverCommand((IDs)id, calls => { }));
        subject.Process(Step);
        Assert.Equal(taken, subject.PushObserverCommand((IDs)id, _ => calls.Add("heard")));
        subject.OnDispatchCommand(new Note((IDs)id));
        Assert.Equal(taken ? 1 : 0, calls.Count);
    }

    [Fact]
    public void A_stream_starts_with_its_source_and_reaches_the_observers()
    {
        subject.Process(Step);
        var stream = set.Add<RedoStream>(COMs.CommandStreamUIRedoUndo)!;
        var observer = set.Add<RedoObserver>(COMs.ObserverRedoAndUndo)!;
        set.Process(Step);
        // SetupCommandStream fails while no component stands under the key from GetCOMKey, and
        // IsFailed names the stream and the key it lacks. Adding the source later is enough for
        // the next Process to start the stream.
        Assert.False(stream.IsInitialized());
        Assert.True(set.IsFailed(out var reason));
        Assert.Equal($"CommandStreamUIRedoUndo ({typeof(RedoStream)} without UIRedoUndo)", reason);

        var source = set.Add<Scripted>(COMs.UIRedoUndo);
        set.Process(Step);
        Assert.Same(source, stream.Source);
        Assert.False(set.IsFailed(out _));

        Assert.True(stream.PushCommand<Redone>());
        Assert.Equal(1, observer.Heard);
        set.Delete(COMs.ObserverRedoAndUndo);
        stream.PushCommand<Redone>();
        Assert.Equal(1, observer.Heard);
        // A stream that was never added to a set refuses the command.
        Assert.False(new RedoStream().PushCommand<Redone>());
    }

    sealed record Note(IDs id) : Command(id);

    sealed record Redone() : Command(IDs.Redo);

    sealed class RedoStream : com.tessarunvald.command.Stream
    {
        public COM? Source;
        protected override COMs GetCOMKey() => COMs.UIRedoUndo;
        protected override bool SetupCommandStream(COM? com) => (Source = com) != null;
    }

    sealed class RedoObserver : Observer
    {
        public int Heard;
        protected override bool SetupObserverCommands() => PushObserverCommand(IDs.Redo, _ => Heard++);
    }
}
