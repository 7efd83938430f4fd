using System.Diagnostics;
using apinetwork;
using com.outgame.basic;
using scene;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

/// <summary>A program in its own process. It plays one battle after the other, against anyone who looks for an opponent on its server.</summary>
sealed class Opponent : IDisposable
{
    readonly TemporaryFolder data = new();
    readonly Process process;
    readonly Task<string> errors;

    public Opponent(string server)
    {
        process = Child.Start("opponent", server, data.Path);
        errors = process.StandardError.ReadToEndAsync();
        if (process.StandardOutput.ReadLine() == null) Assert.Fail($"The opponent did not start: {errors.Result}");
    }

    public void Dispose()
    {
        var hasFailed = process.HasExited;
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        data.Dispose();
        if (hasFailed) Assert.Fail($"The opponent has failed: {errors.Result}");
    }

    /// <summary>Runs in that process. It prints a line when it is ready, and ends together with the process that has started it.</summary>
    internal static int Live(string server, string folder)
    {
        Game.JoinedServer = server;
        Task.Run(() =>
        {
            Console.In.ReadToEnd();
            Environment.Exit(0);
        });
        using var player = Journey.StartIn(folder, Journey.OpenTitle);
        // When the tested program's server ends, this one may get no answers, or meaningless ones.
        player.ExpectAllButExceptions();
        Regular.GoesHome(player);
        Console.WriteLine("ready");
        while (true) Regular.BattlesOn(player);
    }
}
