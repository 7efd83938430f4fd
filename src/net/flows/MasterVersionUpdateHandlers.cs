using Services = rna.GlobalCOM.Type;

namespace com.data.update;

/// <summary>Rebuilds one service after the master data has changed.</summary>
public abstract class MasterVersionUpdateHandler
{
    public enum StatusType { Waiting, Notified, Completed }

    public StatusType Status { get; set; }

    public virtual bool Initialize() => true;
    public virtual void Shutdown() { }

    /// <summary>Called each step after a notification, until it sets the status to Completed.</summary>
    public virtual void ProcessWaitPhase() => Status = StatusType.Completed;

    /// <summary>False when the service is missing or cannot rebuild.</summary>
    public abstract bool Notify();
}

/// <summary>Reloads the tables that games are made of.</summary>
public sealed class IngameDatabaseHandler : MasterVersionUpdateHandler
{
    public override bool Notify() => kernel.Global.statesystem?.ingame_database.database?.Values.All(table => table.Reload()) ?? false;
}

/// <summary>Tells the tutorials that the master data has changed.</summary>
public sealed class TutorialHandler : MasterVersionUpdateHandler
{
    public override bool Notify() => kernel.SceneManager.NotifyUpdateMasterData();
}

/// <summary>Reloads the configuration keys.</summary>
public sealed class ConfigManagerHandler : MasterVersionUpdateHandler
{
    public override bool Notify() => kernel.COM.TryGetCOM<config.Manager>(Services.ConfigManager, out var manager) && manager.Reload();
}

/// <summary>Reloads the addresses of the storage.</summary>
public sealed class BaseUrlManagerHandler : MasterVersionUpdateHandler
{
    public override bool Notify() => kernel.COM.TryGetCOM<baseurl.Manager>(Services.BaseUrl, out var manager) && manager.Reload();
}

/// <summary>Rebuilds the rules of the reminders.</summary>
public sealed class LocalPushRuleHandler : MasterVersionUpdateHandler
{
    public override bool Notify() =>
        kernel.COM.TryGetCOM<notification.LocalPushManager>(Services.LocalPushManager, out var manager) && manager.RequestRebuildSchedule();
}
