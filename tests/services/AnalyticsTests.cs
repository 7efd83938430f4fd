/*
 * Runs the title scene in this process and checks which web requests its analytics cause. One test
 * listens to the runtime's HTTP events and compares the hosts contacted; the other points the
 * static collector address at a scripted server and reads what arrives there.
 */
using apinetwork;
using com.datamining;
using scene;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.services;

public sealed class AnalyticsTests
{
    [Fact]
    public void Without_settings_the_program_talks_to_nothing_but_its_own_server()
    {
        using var posts = new Posts();
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        var home = new com.data.HomeStore();
        home.RequestHomeData(skipGameStart: false, null);
        player.Until(() => home.response != null);
        Assert.False(kernel.DataMining.Mark(MarkType.Registration));
        Assert.True(kernel.DataMining.Mark(MarkType.Registration, 7));
        Assert.True(kernel.DataMining.Mark(MarkType.CompletedPlayTutorial, ActiveSession.Config.GetTutorialBreakthroughID()));
        Assert.True(kernel.DataMining.Mark(MarkType.ResumeApplication));
        Assert.True(kernel.DataMining.Mark(MarkType.ChangeLanguage, 2));
        player.Wait(5);
        // Equality also demands that some request was seen, so a listener that hears nothing
        // fails. Authority omits a scheme's default port while Posts writes every port, so the
        // server must use another one.
        Assert.Equal([new Uri(Define.ServerAddress!).Authority], posts.Hosts.Distinct());
    }

    [Fact]
    public void A_collector_gets_escaped_records_and_at_most_a_hundred_at_once()
    {
        using var collector = new net.ScriptedServer(_ => "");
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        player.Expect("Pool is full");
        var client = kernel.COM.Add<apinetwork.datamining.Client>(rna.GlobalCOM.Type.PopupSmall, true)!;
        player.Until(client.IsInitialized);
        Define.DataMiningAddress = collector.Address.TrimEnd('/');
        // The 101st request must be refused. The address is reset before the wait below, so
        // accepted requests must still arrive after it is null.
        try { Assert.Equal(100, Enumerable.Range(0, 101).Count(_ => client.Request(new(12, "a\"b", 2, "d")))); }
        finally { Define.DataMiningAddress = null; }
        player.Until(() => collector.Calls.Count == 100);
        Assert.Equal("""{"uid": "12","aid": "a\"b","did": "d","os": "2"}""", collector.Calls[0].Text);
    }

    /// <summary>Records host and port of every web request of this process.</summary>
    sealed class Posts : System.Diagnostics.Tracing.EventListener
    {
        public System.Collections.Concurrent.ConcurrentBag<string> Hosts { get; } = [];

        /// <summary>
        /// The runtime calls this for sources that already exist too, so HTTP use before this
        /// listener was made does no harm.
        /// </summary>
        protected override void OnEventSourceCreated(System.Diagnostics.Tracing.EventSource source)
        {
            if (source.Name == "System.Net.Http") EnableEvents(source, System.Diagnostics.Tracing.EventLevel.Informational);
        }

        protected override void OnEventWritten(System.Diagnostics.Tracing.EventWrittenEventArgs written)
        {
            // The payload starts with scheme, host and port; the scheme is skipped.
            if (written is { EventName: "RequestStart", Payload: [_, var host, var port, ..] }) Hosts.Add($"{host}:{port}");
        }
    }
}
