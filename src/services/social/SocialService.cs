using System.Reactive;
using Qon.Library.Platform.PostResult;
using SocialSession = Qon.Library.Platform.Session.Session;

namespace Qon.Library.Platform.Service;

/// <summary>
/// One social network. Nothing starts before an observable is subscribed; it then gives one value or an error, or nothing at all for
/// what the network does not support. A post that the network refuses is a value without success.
/// </summary>
public interface IService
{
    /// <summary>False without the network's settings: then every sign-in fails, and captures go to <see cref="CaptureFolder"/> instead.</summary>
    bool IsConfigured { get; }
    bool HasConnected { get; }

    void Connect(Permission[] permissions, Action<SocialSession>? onCompleted, Action<Exception>? onError);
    void Refresh(Action<SocialSession>? onCompleted, Action<Exception>? onError);
    void Disconnect(Action? onCompleted, Action<Exception>? onError);
    void PostData(PostDataType type, string message, byte[] bytes, Action<IResult>? onCompleted, Action<Exception>? onError);

    IObservable<SocialSession> Connect(Permission[] permissions);
    IObservable<SocialSession> Refresh();
    IObservable<Unit> Disconnect();
    IObservable<IResult> PostMessage(string message);
    IObservable<IResult> PostData(PostDataType type, string message, byte[] bytes);
}

/// <summary>Gives a service the callback forms of its observable operations.</summary>
public abstract class ServiceBase : IService
{
    public abstract bool IsConfigured { get; }
    public abstract bool HasConnected { get; }

    public void Connect(Permission[] permissions, Action<SocialSession>? onCompleted, Action<Exception>? onError) =>
        Start(Connect(permissions), onCompleted, onError);

    public void Refresh(Action<SocialSession>? onCompleted, Action<Exception>? onError) => Start(Refresh(), onCompleted, onError);
    public void Disconnect(Action? onCompleted, Action<Exception>? onError) => Start(Disconnect(), _ => onCompleted?.Invoke(), onError);

    public void PostData(PostDataType type, string message, byte[] bytes, Action<IResult>? onCompleted, Action<Exception>? onError) =>
        Start(PostData(type, message, bytes), onCompleted, onError);

    public abstract IObservable<SocialSession> Connect(Permission[] permissions);
    public abstract IObservable<SocialSession> Refresh();
    public abstract IObservable<Unit> Disconnect();
    public abstract IObservable<IResult> PostMessage(string message);
    public abstract IObservable<IResult> PostData(PostDataType type, string message, byte[] bytes);

    static void Start<T>(IObservable<T> operation, Action<T>? onValue, Action<Exception>? onError) =>
        operation.Subscribe(value => onValue?.Invoke(value), error => onError?.Invoke(error));
}
