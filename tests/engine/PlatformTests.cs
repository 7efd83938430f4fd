/*
 * Checks what the program does without a display and which addresses and folders it agrees to
 * open. The first test starts the program as a process of its own; the others ask Platform
 * directly and look at the returned bool.
 */
using System.Diagnostics;
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class PlatformTests
{
    [Fact]
    public void Without_a_display_the_program_ends_with_a_plain_line()
    {
        ProcessStartInfo start = new("dotnet", [Path.Combine(AppContext.BaseDirectory, "zarvo.dll"), "gallery"]) { RedirectStandardError = true };
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        using var program = Process.Start(start)!;
        // System libraries may print other lines there.
        var lines = program.StandardError.ReadToEnd().Split('\n');
        Assert.Single(lines, line => line.StartsWith("Error: Could not"));
        Assert.DoesNotContain(lines, line => line.Contains("Exception"));
        program.WaitForExit();
        Assert.Equal(1, program.ExitCode);
    }

    [Theory]
    [InlineData("https://example.com/a?b=1", true)]
    [InlineData("mailto:a@example.com?subject=x", true)]
    [InlineData("http://example.com/", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("", false)]
    public void Opens_pages_and_mails_only(string address, bool isOpened) => Assert.Equal(isOpened, Platform.OpenAddress(address));

    [Fact]
    public void Opens_no_folders_but_its_own()
    {
        using var app = App.WithoutWindow();
        Directory.CreateDirectory(Folders.Pictures);
        Assert.True(Platform.OpenFolder(Folders.Data) && Platform.OpenFolder(Folders.Pictures));
        // Data + "x" begins with the permitted path but is a different folder, ".." leads out of
        // it, and "none" lies inside but was not created.
        Assert.DoesNotContain(["/", Path.GetTempPath(), Folders.Data + "x", Path.Combine(Folders.Data, ".."), Path.Combine(Folders.Data, "none")],
            Platform.OpenFolder);
    }
}
