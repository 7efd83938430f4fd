using apinetwork;
using Zarvo.Engine;

namespace sample.apitest;

/// <summary>Sends batches of requests and checks that the request manager lets their answers arrive in the right order.</summary>
public sealed class APINetworkManagerTest
{
    public interface ITestAPI
    {
        /// <summary>Sends one request and reports its index when it has ended. A failure is reported first.</summary>
        void TestRequest(int index, Action<int> onDone, Action<int> onError);
    }

    /// <summary>The four start within one call: the second relies on the first one's requests still occupying the queue.</summary>
    public void Run()
    {
        ITestAPI v = new ValidateAPI(), r = new RefreshAPI(), n = new NoneAPI();
        ITestAPI[] mixed = [v, n, n, v, n, n, v, n, n, v];
        ResponseOrderTest("ValidateAPIは直列に実行されて順序が変わらないこと", [v, v, v, v, v, v, v, v], IsAsSent);
        ResponseOrderTest("RefreshAPIは列の先頭に追加して直列に実行されること", [v, v, v, r], order => order is [3, 0, 1, 2]);
        ResponseOrderTest("Noneが並列に実行されること", mixed, order => !IsAsSent(order));
        ResponseOrderTest("Noneと一緒に実行してもValidateが直列に実行されること", mixed, order => order.FindAll(i => i % 3 == 0) is [0, 3, 6, 9]);

        static bool IsAsSent(List<int> order) => order.SequenceEqual(Enumerable.Range(0, order.Count));
    }

    public void ResponseOrderTest(string testName, IReadOnlyList<ITestAPI> execOrderAPIs, Func<List<int>, bool> isSuccess)
    {
        List<int> order = [];
        var hasFailed = false;
        foreach (var (index, api) in execOrderAPIs.Index()) api.TestRequest(index, OnDone, OnError);

        void OnError(int status)
        {
            hasFailed = true;
            Log.Error($"{testName}: a request failed with {status}");
        }

        void OnDone(int index)
        {
            order.Add(index);
            if (order.Count < execOrderAPIs.Count) return;
            if (!hasFailed && isSuccess(order)) Log.Info($"<color=cyan>成功: {testName}</color>");
            else
            {
                Log.Info($"<color=red>失敗: {testName}</color>");
                Log.Info($"<color=red>実際のレスポンス順序 : {string.Concat(order)}</color>");
            }
        }
    }

    static void Send<TRequest, TResponse>(Endpoint<TRequest, TResponse> api, TRequest request, Action onDone, Action<int> onError)
        where TRequest : kx.gameplay.apinetwork.RequestBase where TResponse : kx.gameplay.apinetwork.ResponseBase =>
        api.Send(request, _ => onDone(), onError + (_ => onDone()));

    /// <summary>Joins the serial queue at its end. It costs nothing, so it can succeed nineteen times.</summary>
    public sealed class ValidateAPI : ITestAPI
    {
        public void TestRequest(int index, Action<int> onDone, Action<int> onError) =>
            Send(new APIUserHomeGet(), new(), () => onDone(index), onError);
    }

    /// <summary>Goes to the front of the serial queue.</summary>
    public sealed class RefreshAPI : ITestAPI
    {
        public void TestRequest(int index, Action<int> onDone, Action<int> onError) =>
            Send(new APIUserAuth(), apinetwork.logic.GameStart.CreateAuthRequest(), () => onDone(index), onError);
    }

    /// <summary>Runs beside the serial queue.</summary>
    public sealed class NoneAPI : ITestAPI
    {
        public void TestRequest(int index, Action<int> onDone, Action<int> onError) =>
            Send(new APIMissionDailyListGet(), new(), () => onDone(index), onError);
    }
}
