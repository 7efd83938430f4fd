using System.Diagnostics;
using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>A process of its own, for tests that must kill one.</summary>
static class Child
{
    /// <summary>Saves a file again and again, each time with another number in all of its bytes.</summary>
    public static int Main(string[] args)
    {
        if (args is not ["save", var path, var length]) return 1;
        for (byte content = 0; ; content++)
        {
            SafeFile.Write(path, Enumerable.Repeat(content, int.Parse(length)).ToArray());
            Console.WriteLine(content);
        }
    }

    public static Process Start(params string[] args)
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true };
        foreach (var arg in (string[])["exec", typeof(Child).Assembly.Location, .. args]) start.ArgumentList.Add(arg);
        return Process.Start(start)!;
    }
}
