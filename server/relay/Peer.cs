using kx.multiplay.relay;

namespace Zarvo.Server;

/// <summary>One connection to the relay, whose player has shown a valid session.</summary>
/// <param name="send">Must not block.</param>
/// <param name="close">Ends the connection after what has been sent.</param>
sealed class Peer(Player player, Action<RelayFrame> send, Action close)
{
    public int PlayerId { get; } = player.Id;
    public int FavouriteCharacter { get; } = player.User.charaId;
    public HashSet<int> Characters { get; } = [.. player.Characters.Select(row => row.charaId)];

    /// <summary>Random joins find only the rooms of this lobby.</summary>
    public string? Lobby { get; set; }

    public void Send(RelayFrame frame) => send(frame);
    public void Close() => close();
}

/// <summary>A player's place in a room. It outlives a lost connection.</summary>
sealed class Seat(int actor, int playerId, int team)
{
    public int Actor => actor;
    public int PlayerId => playerId;
    public int Team => team;

    /// <summary>Null while the player is away.</summary>
    public Peer? Peer { get; set; }
    public long AwaySince { get; set; }
    public RelayLedger Ledger { get; set; } = new();

    /// <summary>The message by which the player introduced themselves, as the relay has corrected it.</summary>
    public byte[]? Profile { get; set; }
    public bool IsReady { get; set; }
    public bool HasLoaded { get; set; }
    public bool HasEndedTurn { get; set; }
    public CatchUp CatchUp { get; set; }
    public int BytesInBattle { get; set; }

    /// <summary>The playing position of the winner, as this player has reported it.</summary>
    public int? ReportedWinner { get; set; }

    public void Send(RelayFrame frame)
    {
        Ledger.Enter(frame);
        Peer?.Send(frame);
    }
}

/// <summary>Where a player is who has started the program anew in the middle of a battle.</summary>
enum CatchUp { None, Loading, WaitsForOwnTurn }
