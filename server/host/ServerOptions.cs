namespace Zarvo.Server;

/// <summary>How a server is run.</summary>
/// <param name="Folder">Holds its database, and nothing of any other server.</param>
public sealed record ServerOptions(string Folder)
{
    public const int UsualPort = 7840;

    /// <summary>0 takes any free one.</summary>
    public int Port { get; init; }

    /// <summary>The host name by which others reach it. With one it listens on all interfaces, with TLS only; without, on this machine.</summary>
    public string? Name { get; init; }

    /// <summary>A PEM file with a certificate for that name and its key. Without one the server signs its own.</summary>
    public string? CertificateFile { get; init; }

    /// <summary>It runs inside one player's program.</summary>
    public bool IsBuiltIn { get; init; }

    /// <summary>Serves a folder in which the developer tools keep their files.</summary>
    public bool HasDeveloperStorage { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Draws prizes, only ever on the writing thread. Secrets do not come from it.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Takes a line for each request that failed by a fault of the server. Any thread may call it.</summary>
    public Action<string> Log { get; init; } = Console.Error.WriteLine;

    public string DeveloperFolder => Path.Combine(Folder, Paths.Developer);
}

/// <summary>The server cannot start. The message names reason and file, in words for its player.</summary>
public sealed class ServerStartException(string message) : Exception(message);
