using System.Collections;
using System.Collections.Specialized;
using System.Net;
using System.Reactive.Linq;
using System.Web;
using Zarvo.Engine;

namespace Qon.Library.Platform.Sdk;

/// <summary>Opens a network's sign-in page in the system's browser, and waits on this machine for the browser to come back.</summary>
public static class BrowserSignIn
{
    /// <summary>Seconds that the player has to sign in.</summary>
    const float kPatience = 120;

    /// <summary>Where the network sends the browser afterwards; it has to be registered there.</summary>
    public static string ReturnAddress { get; set; } = kx.core.Settings.Get("sign-in: return address");

    /// <summary>Opens a page; false when it cannot.</summary>
    public static Func<string, bool> OpenPage { get; set; } = page => Zarvo.Engine.Platform.OpenAddress(page);

    /// <summary>Gives the query with which the browser comes back. Visits that lack the proof of this sign-in are ignored.</summary>
    internal static IObservable<NameValueCollection> Run(string page, string proofName, string proof) =>
        Observable.Using(() => new HttpListener(), listener => Observable.Create<NameValueCollection>(observer =>
        {
            listener.Prefixes.Add(ReturnAddress);
            listener.Start();
            if (!OpenPage(page)) throw new InvalidOperationException("The sign-in page cannot be opened.");
            return EngineContext.instance.GetBehaviour().Run(WaitForReturn(listener, proofName, proof, observer)).Stop;
        }));

    static IEnumerator WaitForReturn(HttpListener listener, string proofName, string proof, IObserver<NameValueCollection> observer)
    {
        var visit = listener.GetContextAsync();
        for (var end = Time.Now + kPatience; Time.Now < end && !visit.IsFaulted;)
        {
            yield return null;
            if (!visit.IsCompletedSuccessfully) continue;
            var query = HttpUtility.ParseQueryString(visit.Result.Request.Url?.Query ?? "");
            visit.Result.Response.Close("You can close this page and go back to Zarvo."u8.ToArray(), willBlock: true);
            if (query[proofName] != proof)
            {
                visit = listener.GetContextAsync();
                continue;
            }
            observer.OnNext(query);
            observer.OnCompleted();
            yield break;
        }
        observer.OnError(new TimeoutException("The sign-in was not finished."));
    }
}
