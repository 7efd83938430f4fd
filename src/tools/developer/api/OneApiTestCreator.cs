using Zarvo.Engine;

namespace sample.apitest;

/// <summary>The screen with a button for every endpoint.</summary>
public sealed class OneApiTestCreator : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/ApiTest/OneApiTest/oneapitest", kButtonPrefabName = kPrefabName + "_button";

    public override string GetPrefabName() => kPrefabName;

    protected override void OnAwake()
    {
        Create();
        SetupButtonList();
    }

    void SetupButtonList()
    {
        var container = Find<Node>("OneApi");
        foreach (var row in ApiCatalogue.Buttons)
        {
            var button = Instantiate(kButtonPrefabName, container).With(new ApiTest { Row = row });
            button.Name = row;
            AddText(button.Child("Text"), row);
        }
    }
}
