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
        // A player who falls behind or misbehaves is disconnected, but no frame is lost: the next connection continues after the last received one.
        Backlog outgoing = new();
        var peer = FindPeer(site, http.Request.Headers, outgoing);
        if (peer == null || !http.WebSockets.IsWebSocketRequest)
        {
            http.Response.StatusCode = peer == null ? StatusCodes.Status401Unauthorized : StatusCodes.Status400BadRequest;
            return;
        }

        using var socket = await http.WebSockets.AcceptWebSocketAsync(
            new WebSocketAcceptContext { KeepAliveInterval = pingInterval, KeepAliveTimeout = pingPatience });
        site.Relay.Connect(peer);
        try { await socket.Exchange(outgoing.Reader, Take, RelayFrame.kLargest, stopping); }
        finally { site.Relay.Disconnect(peer); }

        void Take(byte[] bytes)
        {
            try
            {
                site.Limits.Take(Rate.RelayFrames, peer.PlayerId);
                var frame = Wire.Unpack<RelayFrame>(bytes);
                if (Wire.HasSoundLists(frame)) site.Relay.Take(peer, frame);
                else outgoing.Close();
            }
            catch (Exception e) when (e is MessagePackSerializationException or TooManyException) { outgoing.Close(); }
        }
    }

    /// <summary>
    /// The player who connects; null without a valid session. The whole record of the player is read only here, so that a connection does not
    /// keep it in memory.
    /// </summary>
    static Peer? FindPeer(Site site, IHeaderDictionary headers, Backlog outgoing)
    {
        if (!int.TryParse(headers[RelayFrame.kUserHeader], out var id)) return null;
        var player = site.Store.Read(sql => Accounts.FindBySession(sql, id, headers[RelayFrame.kSessionHeader], site.Now));
        return player == null ? null : new(player, frame => outgoing.Add(Wire.Pack(frame)), outgoing.Close);
    }
}
