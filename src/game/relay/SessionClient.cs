/*
 * Forwards messages to the bound Host, so networkhost has to be set before SendMessage is called
 * and again after Term, which clears it.
 */
using multiplay.debug;
using multiplay.matchmake.replication.network;
using multiplay.matchmake.replication.network.message;

namespace multiplay.matchmake.network.session;

public interface ISession;

/// <summary>The sending end of a client's session with the relay.</summary>
public class Client : ISession
{
    public Host? networkhost { private get; set; }

    /// <summary>
    /// Only checks the argument and keeps nothing; the host is bound separately.
    /// </summary>
    public bool Init(ClientWorker? client)
    {
        Debug.Assert(client != null, "Invalid variables");
        return true;
    }

    public void Term() => networkhost = null;

    public virtual bool SendMessage(Message message)
    {
        Debug.Assert(networkhost != null);
        return networkhost.SendMessage(message, "server");
    }
}
