using System.Diagnostics;
using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>Code that runs in a process of its own, for tests that kill a process or need two games.</summary>
static class Child
{
    /// <summary>
    /// Runs what the arguments name. If that is a save, it is repeated with two contents in turn, and a line tells when both have been saved once.
    /// </summary>
    public static int Main(string[] args)
    {
        if (args is ["rival", var rival, var server, var certificate, var data]) return battle.Rival.Serve(rival, server, certificate, data);
        if (args is ["spectator", var host, var trust, var name]) return outgame.Spectator.Run(host, trust, name);
        if (args is ["opponent", var address, var folder]) return trials.Opponent.Live(address, folder);
        if (args is ["contender", var relay, var place, var skill, var ending]) return trials.Contender.Live(relay, place, skill, ending);
        if (args is ["regular", var saves, var life]) return trials.KilledProgramTests.Live(saves, int.Parse(life));
        Action<int>? save = args switch
        {
            ["file", var path, var length] => content => SafeFile.Write(path, [.. Enumerable.Repeat((byte)content, int.Parse(length))]),
            ["login", var logins] => SaveLogins(logins),
            _ => null,
        };
        if (save == null) return 1;
        for (var i = 0; ; i++)
        {
            save(i % 2);
            if (i == 1) Console.WriteLine("saving");
        }
    }

    /// <summary>Starts a process that saves all the time, and kills it after a while, most likely during a save.</summary>
    public static void KillWhileSaving(int milliseconds, params string[] args)
    {
        using var child = Start(args);
        Assert.Equal("saving", child.StandardOutput.ReadLine());
        Thread.Sleep(milliseconds);
        child.Kill();
        child.WaitForExit();
    }

    static Action<int> SaveLogins(string folder)
    {
        App.WithoutWindow(options: new() { Data = folder });
        var save = new rna.UserAuth();
        return player => save.SaveData(new() { userId = player, userUuId = $"player {player}", signature = new((char)('a' + player), 100_000) });
    }

    public static Process Start(params string[] args)
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        foreach (var arg in (string[])["exec", typeof(Child).Assembly.Location, .. args]) start.ArgumentList.Add(arg);
        return Process.Start(start)!;
    }
}
