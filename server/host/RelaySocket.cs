using kx.multiplay.relay;
using MessagePack;
using Microsoft.AspNetCore.Http;
using Zarvo.Engine;

namespace Zarvo.Server;

/// <summary>Carries the frames of one player between a WebSocket and the relay.</summary>
static class RelaySocket
{
    static readonly TimeSpan pingInterval = TimeSpan.FromSeconds(2), pingPatience = TimeSpan.FromSeconds(8);

    /// <summary>Serves one connection until it ends.</summary>
    public static async Task Serve(Site site, HttpContext http, CancellationToken stopping)
    {
        var headers = http.Request.Headers;
        var player = int.TryParse(headers[RelayFrame.kUserHeader], out var id)
            ? site.Store.Read(sql => Accounts.FindBySession(sql, id, headers[RelayFrame.kSessionHeader], site.Now)) : null;
        if (player == null || !http.WebSockets.IsWebSocketRequest)
        {
            http.Response.StatusCode = player == null ? StatusCodes.Status401Unauthorized : StatusCodes.Status400BadRequest;
            return;
        }

        using var socket = await http.WebSockets.AcceptWebSocketAsync(
            new WebSocketAcceptContext { KeepAliveInterval = pingInterval, KeepAliveTimeout = pingPatience });
        // A player who falls behind or misbehaves is disconnected, but no frame is lost: the next connection continues after the last received one.
        Backlog outgoing = new();
        Peer peer = new(player, frame => outgoing.Add(Wire.Pack(frame)), outgoing.Close);
        site.Relay.Connect(peer);
        try { await socket.Exchange(outgoing.Reader, Take, RelayFrame.kLargest, stopping); }
        finally { site.Relay.Disconnect(peer); }

        void Take(byte[] bytes)
        {
            try
            {
                site.Limits.Take(Rate.RelayFrames, id);
                site.Relay.Take(peer, Wire.Unpack<RelayFrame>(bytes));
            }
            catch (Exception e) when (e is MessagePackSerializationException or TooManyException) { outgoing.Close(); }
        }
    }
}
