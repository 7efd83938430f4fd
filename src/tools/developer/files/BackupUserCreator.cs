namespace sample;

/// <summary>The screen of <see cref="BackupUser"/>.</summary>
public sealed class BackupUserCreator : DebugBehaviourBase
{
    public const string PREFAB_NAME = "work/sample/BackupUser/backup_user";

    public override string GetPrefabName() => PREFAB_NAME;

    protected override void OnAwake() => Create();
    protected override void OnTerm() => kernel.Global.statesystem?.single.ClearData();
}
