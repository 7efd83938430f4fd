namespace sampleAB;

/// <summary>The screen of <see cref="AssetBundleTest"/>.</summary>
public sealed class AssetBundleTestCreator : sample.DebugBehaviourBase
{
    public const string PREFAB_NAME = "work/sample/AssetBundleTest/asset_bundle_test";

    public override string GetPrefabName() => PREFAB_NAME;

    protected override void OnAwake() => Create();
}
