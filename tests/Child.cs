using System.Diagnostics;
using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>A process of its own, for tests that must kill one.</summary>
static class Child
{
    /// <summary>Saves two contents in turn, each one byte repeated, and says so when both have been saved once.</summary>
    public static int Main(string[] args)
    {
        if (args is not ["save", var path, var length]) return 1;
        byte[][] contents = [new byte[int.Parse(length)], [.. Enumerable.Repeat((byte)1, int.Parse(length))]];
        for (var i = 0; ; i++)
        {
            SafeFile.Write(path, contents[i % 2]);
            if (i == 1) Console.WriteLine("saving");
        }
    }

    public static Process Start(params string[] args)
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true };
        foreach (var arg in (string[])["exec", typeof(Child).Assembly.Location, .. args]) start.ArgumentList.Add(arg);
        return Process.Start(start)!;
    }
}
