/*
 * Sends commands from a stream to an observer through the subject that connects them, all three
 * living in one component set. The set tells the subject of each component that is added, and the
 * passes of Process start them.
 */
using kx.gameplay.com;

namespace Zarvo.Tests.framework;

public class ComponentBusTests
{
    [Fact]
    public void A_stream_and_an_observer_meet_over_the_subject()
    {
        var set = new Set<ID>();
        set.Init(4);
        var subject = set.Add<Subject>((ID)0, true)!;
        // Has to be set before the observer and the stream are added, or the subject would not
        // hear of them.
        set.SetAddComponentCallback(com => subject.NotifyAddObserver(set, com));
        Assert.False(subject.PushObserverCommand((ID)5, _ => { }));

        var observer = set.Add<Listener>((ID)1, true)!;
        var stream = set.Add<Speaker>((ID)2, true)!;
        set.Process();
        // The stream names key 3 as the component that it needs, so it cannot start until one is
        // added there.
        Assert.False(stream.IsInitialized());
        set.Add<Staged>((ID)3, true);
        set.Process();
        Assert.True(stream.IsInitialized());

        Assert.True(stream.Say(5));
        // Pushing succeeds although nobody listens for 6, and the observer hears just the 5.
        Assert.True(stream.Say(6));
        Assert.Equal([5], observer.Heard);
        Assert.True(subject.PushObserverCommand((ID)127, _ => { }));
        // 127 is the highest id that is accepted.
        Assert.False(subject.PushObserverCommand((ID)128, _ => { }));
    }

    sealed class Listener : Observer
    {
        public List<int> Heard = [];
        protected override bool SetupObserverCommands() => PushObserverCommand((ID)5, command => Heard.Add(command.id.value));
    }

    sealed class Speaker : kx.gameplay.com.Stream
    {
        protected override ID GetCOMKey() => (ID)3;
        protected override bool SetupCommandStream(Component com) => true;

        public bool Say(int id)
        {
            var command = new Command();
            command.SetID((ID)id);
            return PushCommand(command);
        }
    }
}
