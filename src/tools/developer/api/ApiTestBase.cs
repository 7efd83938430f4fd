using Zarvo.Engine;

namespace sample.apitest;

/// <summary>A test that the button on its node runs.</summary>
public class ApiTestBase : Behaviour
{
    protected Button button_ = null!;

    /// <summary>Called once the request has succeeded.</summary>
    public delegate void FinishedDelegate();

    public void RunApi()
    {
        Log.Info("ApiTestBase RunApi");
        RunApiWithCallBack(null);
    }

    public virtual void RunApiWithCallBack(FinishedDelegate? onDone) => Log.Info("ApiTestBase RunApiWithCallBack");

    protected override void OnCreated()
    {
        // Debug lines: a screen creates 85 of these.
        Log.Debug($"ApiTestBase OnCreated");
        button_ = Get<Button>();
        button_.Clicked += RunApi;
        Log.Debug($"button_:{button_}");
    }
}
