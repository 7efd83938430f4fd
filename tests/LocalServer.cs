/*
 * Serves HTTP on a free local port, while a subclass writes the responses in Answer. Take accepts
 * one request and waits for the next before it answers, so calls of Answer can overlap and state
 * they share needs a lock.
 */
using System.Net;
using System.Net.Sockets;

namespace Zarvo.Tests;

/// <summary>A web server on this machine, for one test.</summary>
abstract class LocalServer : IDisposable
{
    readonly HttpListener listener = new();

    protected LocalServer()
    {
        // Port 0 lets the system pick a free port. The probe must be closed before the listener
        // can use it.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        listener.BeginGetContext(Take, null);
    }

    public string Address { get; }

    public void Dispose() => listener.Close();

    protected abstract void Answer(HttpListenerRequest request, HttpListenerResponse response);

    void Take(IAsyncResult result)
    {
        // Closing the listener also completes the pending wait, which ends here.
        if (!listener.IsListening) return;
        var context = listener.EndGetContext(result);
        listener.BeginGetContext(Take, null);
        Answer(context.Request, context.Response);
    }
}
