using com.data.update;
using kx.gameplay.com;
using Type = rna.GlobalCOM.Type;

namespace kernel;

/// <summary>
/// The services that outlive a change of screen. Without a session none is found, and adding one is an error of the caller.
/// </summary>
public static class COM
{
    /// <param name="process">Whether the service is updated every frame.</param>
    public static T? Add<T>(Type key, bool process) where T : Component, new() => Services.Add<T>(key, process);

    public static bool Delete(Type key) => Global.statesystem?.global_com_manager?.Delete(key) ?? false;

    /// <summary>False also when the service is of another class.</summary>
    public static bool TryGetCOM<T>(Type key, [NotNullWhen(true)] out T? com) where T : Component
    {
        com = Global.statesystem?.global_com_manager?.coms.GetValueOrDefault(key) as T;
        return com != null;
    }

    public static bool GetCOM<T>(Type key, [NotNullWhen(true)] out T? com) where T : Component => TryGetCOM(key, out com);

    public static bool Contains(Type key) => Services.coms.ContainsKey(key);

    /// <summary>Adds the services that live as long as the session, in this order. False at the first one that fails.</summary>
    public static bool FirstSetup() =>
        Add<com.cache.Resource>(Type.CacheResource, true) != null
        && AddInGameDatabase()
        && AddInGameSetup()
        && Start<com.config.Manager>(Type.ConfigManager)
        && Start<com.notification.PushNotificationManager>(Type.PushNotificationManager)
        && Start<com.notification.LocalPushManager>(Type.LocalPushManager)
        && AddVersionUpdateHandler()
        && Start<com.baseurl.Manager>(Type.BaseUrl)
        && Start<com.adtracking.TrackingAccessor>(Type.TrackingAccessor)
        && AddErrorHandler()
        && Add<com.render.Material>(Type.RenderMaterial, false) != null
        && Start<com.hud.popup.Manager>(Type.PopupManager)
        && Start<com.thumbnail.Factory>(Type.ThumbnailFactory)
        && Start<com.sound.Player>(Type.SoundPlayer)
        && AddTapEffect();

    public static bool AddTapEffect() => Start<com.hud.TapEffect>(Type.TapEffect);

    public static bool AddErrorHandler() => Start<com.error.Handler>(Type.ErrorHandler);

    public static bool AddInGameDatabase()
    {
        var tables = Global.statesystem?.ingame_database;
        Morsk.Assert(tables != null, "not initialized");
        return Add<com.ingame.Database>(Type.InGameDatabase, true) is { } loader && loader.Init(tables) && loader.RequestLoading();
    }

    public static bool AddInGameSetup() => Add<com.ingame.Setup>(Type.InGameSetup, true) != null;

    /// <summary>Adds the service that tells the others of new master data, in this order.</summary>
    public static bool AddVersionUpdateHandler() =>
        Add<VersionUpdateHandler>(Type.VersionUpdateHandler, true) is { } updates && updates.Initialize()
        && updates.AddMasterVersionUpdateHandler<IngameDatabaseHandler>(out _)
        && updates.AddMasterVersionUpdateHandler<TutorialHandler>(out _)
        && updates.AddMasterVersionUpdateHandler<ConfigManagerHandler>(out _)
        && updates.AddMasterVersionUpdateHandler<BaseUrlManagerHandler>(out _)
        && updates.AddMasterVersionUpdateHandler<LocalPushRuleHandler>(out _);

    public static bool Process()
    {
        Services.Process();
        return true;
    }

    public static bool FixedProcess()
    {
        Services.FixedProcess();
        return true;
    }

    public static bool LateProcess()
    {
        Services.LateProcess();
        return true;
    }

    public static void ApplicationDidEnterBackground() => Global.statesystem?.global_com_manager?.ApplicationDidEnterBackground();
    public static void ApplicationWillEnterForeground() =>
        Global.statesystem?.global_com_manager?.ApplicationWillEnterForeground();

    public static bool IsInitialized() => Global.statesystem?.global_com_manager != null;

    // Takes the first step at once, because the next service needs this one.
    static bool Start<T>(Type key) where T : Component, new()
    {
        var service = Add<T>(key, true);
        service?.UpdateCOM();
        return service != null;
    }

    static Set<Type> Services
    {
        get
        {
            var services = Global.statesystem?.global_com_manager;
            Morsk.Assert(services != null, "not initialized");
            return services;
        }
    }
}
