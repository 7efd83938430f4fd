namespace Zarvo.Server;

/// <summary>The options with which a server is started.</summary>
/// <param name="Folder">The folder for its database. Every server needs a folder of its own.</param>
public sealed record ServerOptions(string Folder)
{
    public const int UsualPort = 7840;

    /// <summary>The port; 0 takes any free one.</summary>
    public int Port { get; init; }

    /// <summary>
    /// The host name by which others reach the server. With a name it listens on all network interfaces, but only with TLS; without one it
    /// can only be reached from this machine.
    /// </summary>
    public string? Name { get; init; }

    /// <summary>A PEM file with the certificate for that name and its key. Without one the server makes a self-signed certificate.</summary>
    public string? CertificateFile { get; init; }

    /// <summary>Whether it runs inside a player's program.</summary>
    public bool IsBuiltIn { get; init; }

    /// <summary>Whether it serves the folder in which the developer tools keep their files.</summary>
    public bool HasDeveloperStorage { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The random numbers for prizes. Only the writing thread may use them, and secrets never come from here.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Gets a line for each request that failed because of a fault of the server. Any thread may call it.</summary>
    public Action<string> Log { get; init; } = Console.Error.WriteLine;

    public string DeveloperFolder => Path.Combine(Folder, Paths.Developer);
}

/// <summary>Thrown when the server cannot start. The message tells the player why, and names the file concerned.</summary>
public sealed class ServerStartException(string message) : Exception(message);
