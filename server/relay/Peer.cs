using kx.multiplay.relay;

namespace Zarvo.Server;

/// <summary>A player's connection to the relay. The player's session has been checked.</summary>
/// <param name="send">Sends a frame; it must not block.</param>
/// <param name="close">Ends the connection once everything has been sent.</param>
sealed class Peer(Player player, Action<RelayFrame> send, Action close)
{
    public int PlayerId { get; } = player.Id;
    public int FavouriteCharacter { get; } = player.User.charaId;
    public int[] Characters { get; } = [.. player.Characters.Select(row => row.charaId)];
    public int Rating { get; } = player.BattleTotals.Find(row => row.matchingType == (int)MatchingType.eRank)?.worldRatingPoint ?? 0;

    /// <summary>The lobby that the player has chosen. A random join only finds rooms of the same lobby.</summary>
    public string? Lobby { get; set; }

    public void Send(RelayFrame frame) => send(frame);
    public void Close() => close();
}

/// <summary>What a player has used up of a room before its battle, however often they have come and gone.</summary>
sealed class Visitor
{
    /// <summary>What the player's entries and frames have taken.</summary>
    public int Bytes { get; set; }
    /// <summary>For how many seconds a full room has waited for this player to get ready. Those without a connection count half.</summary>
    public double IdleSeconds { get; set; }

    public bool IsUnwelcome => Bytes > Room.MostBytesOfVisitor || IdleSeconds >= Room.LongestAbsence;
}

/// <summary>A player's place in a room. It stays when the connection is lost.</summary>
sealed class Seat(int actor, int playerId, int team, Visitor visitor)
{
    public int Actor => actor;
    public int PlayerId => playerId;
    public Visitor Visitor => visitor;
    public int Team => team;

    /// <summary>The player's connection; null while there is none.</summary>
    public Peer? Peer { get; set; }
    public long AwaySince { get; set; }
    public RelayLedger Ledger { get; set; } = new();

    /// <summary>The message with which the player was introduced to the others, after the relay has corrected it.</summary>
    public byte[]? Profile { get; set; }
    public bool IsReady { get; set; }
    public bool HasLoaded { get; set; }
    public bool HasEndedTurn { get; set; }
    /// <summary>Whether the player has shot in the present turn.</summary>
    public bool HasShot { get; set; }
    /// <summary>The turn in which that shot has ended; null before that.</summary>
    public uint? EndOfShot { get; set; }
    public CatchUp CatchUp { get; set; }
    /// <summary>Whether the player has given up, which the game server hears first. Who is led back, since the line has failed, plays on.</summary>
    public bool HasGivenUp { get; set; }
    public int BytesInBattle { get; set; }
    /// <summary>Whether the player has left the battle, or has been away for too long, and cannot return.</summary>
    public bool HasLeft { get; set; }

    public void Send(RelayFrame frame)
    {
        Ledger.Enter(frame);
        Peer?.Send(frame);
    }
}

/// <summary>How far a player's game has caught up, after the program was restarted during a battle.</summary>
enum CatchUp { None, Loading, WaitsForOwnTurn }
