using System.Buffers;
using System.Net.WebSockets;
using System.Threading.Channels;

namespace Zarvo.Engine;

/// <summary>
/// A WebSocket that the main thread polls. It trusts the same certificates as <see cref="WebRequest"/>, and without encryption it only
/// connects to this machine.
/// </summary>
public sealed class MessageSocket : IDisposable
{
    const int LargestMessage = 128 << 10;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    readonly Channel<byte[]> incoming = Channel.CreateUnbounded<byte[]>(), outgoing = Channel.CreateUnbounded<byte[]>();
    readonly CancellationTokenSource aborted = new();
    readonly Task running;

    /// <param name="pingInterval">A peer that does not answer a ping within ten seconds counts as lost.</param>
    public MessageSocket(string address, IReadOnlyDictionary<string, string> headers, TimeSpan pingInterval)
    {
        var client = WebRequest.Client;
        running = Task.Run(() => Run(client, address, headers, pingInterval));
    }

    /// <summary>Whether the connection is over and every message has been taken.</summary>
    public bool HasEnded => running.IsCompleted && !incoming.Reader.TryPeek(out _);

    /// <summary>The HTTP status with which the server refused the connection; 0 when it did not.</summary>
    public int RefusedWith { get; private set; }

    public bool TryReceive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out byte[]? message) => incoming.Reader.TryRead(out message);

    /// <summary>Sends a message. Messages leave in order, as soon as the connection is open.</summary>
    public void Send(byte[] message) => outgoing.Writer.TryWrite(message);

    /// <summary>Sends the messages that still wait, then ends the connection.</summary>
    public void Close()
    {
        outgoing.Writer.TryComplete();
        aborted.CancelAfter(patience);
    }

    /// <summary>Ends the connection at once, and drops the messages that still wait.</summary>
    public void Dispose() => aborted.Cancel();

    async Task Run(HttpClient client, string address, IReadOnlyDictionary<string, string> headers, TimeSpan pingInterval)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !(uri.Scheme == "wss" || uri.Scheme == "ws" && uri.IsLoopback)) return;
        using ClientWebSocket socket = new()
        {
            Options = { KeepAliveInterval = pingInterval, KeepAliveTimeout = patience, CollectHttpResponseDetails = true },
        };
        try
        {
            foreach (var (name, value) in headers) socket.Options.SetRequestHeader(name, value);
            await socket.ConnectAsync(uri, client, aborted.Token).WaitAsync(patience);
            await socket.Exchange(outgoing.Reader, message => incoming.Writer.TryWrite(message), LargestMessage, aborted.Token);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or TimeoutException or ArgumentException)
        {
            RefusedWith = (int)socket.HttpStatusCode is >= 400 and var status ? status : 0;
        }
    }
}

public static class WebSocketExtensions
{
    /// <summary>How many pieces a message may come in. The network makes them larger than 100 bytes; only a peer who means harm sends more.</summary>
    const int MostPieces = 1024;
    const int PartLength = 4096;

    /// <summary>
    /// Sends and receives whole messages until the connection ends: by the peer, by a failure, by a message that is too large, or after the
    /// last message of <paramref name="outgoing"/> has been sent.
    /// </summary>
    public static async Task Exchange(this WebSocket socket, ChannelReader<byte[]> outgoing,
        Action<byte[]> take, int largest, CancellationToken abort)
    {
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(abort);
        var sending = SendAll();
        try { await ReceiveAll(); }
        catch (Exception e) when (IsLostConnection(e)) { }
        finally
        {
            ended.Cancel();
            await sending;
        }

        async Task ReceiveAll()
        {
            // To wait takes no buffer: a server has many connections, and most of them are silent most of the time.
            while (await socket.ReceiveAsync(Memory<byte>.Empty, ended.Token) is { MessageType: WebSocketMessageType.Binary } start)
            {
                if ((start.EndOfMessage ? [] : await ReceiveMessage()) is not { } message) return;
                take(message);
            }
        }

        // Returns null for a message that is too large, cut off or comes in too many pieces.
        async Task<byte[]?> ReceiveMessage()
        {
            using MemoryStream message = new();
            var part = ArrayPool<byte>.Shared.Rent(PartLength);
            try
            {
                for (var pieces = 0; pieces < MostPieces; pieces++)
                {
                    var piece = await socket.ReceiveAsync(part.AsMemory(), ended.Token);
                    if (piece.MessageType != WebSocketMessageType.Binary || message.Length + piece.Count > largest) return null;
                    message.Write(part, 0, piece.Count);
                    if (piece.EndOfMessage) return message.ToArray();
                }
                return null;
            }
            finally { ArrayPool<byte>.Shared.Return(part); }
        }

        async Task SendAll()
        {
            try
            {
                while (await outgoing.WaitToReadAsync(ended.Token))
                    while (outgoing.TryRead(out var message))
                        await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, ended.Token);
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, ended.Token);
                ended.CancelAfter(TimeSpan.FromSeconds(2));
            }
            catch (Exception e) when (IsLostConnection(e)) { ended.Cancel(); }
        }

        static bool IsLostConnection(Exception e) => e is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException;
    }
}
