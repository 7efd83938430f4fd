/*
 * Tests the static kernel.COM registry, whose services live as long as the session set in
 * kernel.State. Each test sets a new State.System, adds or starts services, and looks them up by
 * key and class. Dispose ends the session before the App, and also runs when a test has ended the
 * session already.
 */
using Zarvo.Engine;
using static rna.GlobalCOM.Type;

namespace Zarvo.Tests.framework;

public sealed class KernelTests : IDisposable
{
    readonly App app = App.WithoutWindow();

    public void Dispose()
    {
        kernel.State.DisposeActiveSystem();
        app.Dispose();
    }

    [Fact]
    public void Services_are_found_by_key_and_class_as_long_as_the_session_lives()
    {
        // Before a session is set this call must not throw, while Contains does.
        kernel.COM.ApplicationDidEnterBackground();
        Assert.False(kernel.COM.IsInitialized());
        Assert.StartsWith("not initialized", Assert.Throws<Exception>(() => kernel.COM.Contains(PopupManager)).Message);

        var session = new State.System();
        session.Init();
        Assert.True(kernel.State.SetSystem(session));
        Assert.False(kernel.State.SetSystem(new()));

        var service = kernel.COM.Add<Staged>(PopupManager, true)!;
        Assert.True(kernel.COM.Process());
        Assert.True(kernel.COM.TryGetCOM<Staged>(PopupManager, out var found) && found == service);
        // The key exists but holds another class, so the lookup fails.
        Assert.False(kernel.COM.TryGetCOM<kx.gameplay.com.Subject>(PopupManager, out _));
        Assert.False(kernel.COM.GetCOM<Staged>(ErrorHandler, out _));

        kernel.State.DisposeActiveSystem();
        Assert.Equal("PPFT", service.Calls);
        Assert.False(kernel.State.GetSystem(out _));
    }

    [Fact]
    public void A_session_starts_with_its_services()
    {
        using var loading = Loading.Start();
        var session = new State.System();
        session.Init();
        kernel.State.SetSystem(session);
        Assert.True(kernel.COM.FirstSetup());
        Assert.True(kernel.COM.TryGetCOM<com.config.Manager>(ConfigManager, out var config) && config.IsInitialized());
    }
}
