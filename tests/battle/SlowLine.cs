using System.Net;
using System.Net.Sockets;

namespace Zarvo.Tests.battle;

/// <summary>Forwards connections to a server on this machine, and can delay every piece of data by a random time, or damage it.</summary>
sealed class SlowLine : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Uri server;

    public SlowLine(string serverAddress)
    {
        server = new(serverAddress);
        listener.Start();
        _ = Accept();
    }

    public string Address => $"{server.Scheme}://{server.Host}:{((IPEndPoint)listener.LocalEndpoint).Port}";
    /// <summary>The longest delay, in milliseconds.</summary>
    public int LongestDelay { get; set; }
    /// <summary>Replaces each piece of data that the relay sends.</summary>
    public Func<byte[], byte[]>? Damage { get; set; }

    /// <summary>Whether the line has failed. Then every connection ends with the next piece of data.</summary>
    public bool IsCut { get; set; }

    public void Dispose() => listener.Dispose();

    async Task Accept()
    {
        while (true) _ = Connect(await listener.AcceptTcpClientAsync().ConfigureAwait(false));
    }

    /// <summary>Forwards one connection. When either side ends, for whatever reason, both are closed.</summary>
    async Task Connect(TcpClient player)
    {
        using TcpClient near = player, far = new() { NoDelay = true };
        if (IsCut) return;
        near.NoDelay = true;
        await far.ConnectAsync(IPAddress.Loopback, server.Port);
        var isRelay = false;
        await Task.WhenAny(Pass(near.GetStream(), far.GetStream(), NoteAddress), Pass(far.GetStream(), near.GetStream(), DamageFrames));

        byte[] NoteAddress(byte[] piece)
        {
            isRelay |= piece.AsSpan().IndexOf("GET /relay"u8) >= 0;
            return piece;
        }

        byte[] DamageFrames(byte[] piece) => isRelay && Damage != null ? Damage(piece) : piece;
    }

    async Task Pass(Stream from, Stream to, Func<byte[], byte[]> change)
    {
        var piece = new byte[1 << 16];
        while (await from.ReadAsync(piece) is > 0 and var length)
        {
            await Task.Delay(Random.Shared.Next(LongestDelay));
            if (IsCut) return;
            await to.WriteAsync(change(piece[..length]));
        }
    }
}
