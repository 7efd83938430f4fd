using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A component of the HUD: its phases are plain methods, and a node that it cannot find is named in the log.</summary>
public abstract class HudCOM : COM
{
    /// <summary>The simulated balls, once they are ready.</summary>
    protected simulation.Ball? ball => Ready<simulation.Ball>(COMs.SimulationBall);

    protected rna.ingame.database.GamePlay gameplay => gameplay_parameter.database.gameplay!;

    protected bool IsBattle => gameplay_parameter.IsBattle();

    /// <summary>It is another player's turn in a battle, so this one gets no controls.</summary>
    protected bool IsOthersTurn => IsBattle && ball is { } balls && balls.ActiveUserToMineUser(out var mine) && !mine;

    /// <summary>The component under a key; null while it is missing or still starting.</summary>
    protected T? Ready<T>(COMs key) where T : COM => coms.TryGet<T>(key, out var com) && com.IsInitialized() ? com : null;

    /// <summary>Adds starting phases that run once; false from one ends the start.</summary>
    protected bool AddSetup(params Func<bool>[] steps) =>
        Array.TrueForAll(steps, step => AddPhase(PhaseCategories.Initialize, (double _, out bool completed) => completed = step()));

    /// <summary>Adds a starting phase that repeats until the answer is true.</summary>
    protected bool AddWait(Func<bool> is_done) => AddPhase(PhaseCategories.Initialize, (double _, out bool completed) =>
    {
        completed = is_done();
        return true;
    });

    /// <summary>Adds the starting phases that fill a resource set and wait until it has loaded.</summary>
    protected bool AddLoad<TKey>(resource.Set<TKey> resources, Func<bool> request) where TKey : notnull =>
        AddSetup(resources.Init, request) && AddWait(() =>
        {
            resources.Process();
            return !resources.IsLoading();
        });

    /// <summary>Adds a step for every frame; it gets the time step in seconds.</summary>
    protected bool AddUpdate(PhaseCategories category, Action<double> step) => AddPhase(category, (double time_step, out bool completed) =>
    {
        step(time_step);
        completed = false;
        return true;
    });

    /// <summary>Asks for an asset that the game cannot do without.</summary>
    protected static bool Request<TKey, T>(resource.Set<TKey> resources, TKey key, string path) where TKey : notnull where T : class =>
        resources.Add<T>(key, path, kx.resource.ResourceErrorAction.Title) != null;

    /// <summary>Makes a copy of a loaded asset, which the caller has to destroy.</summary>
    protected static bool Instantiate<TKey, T>(resource.Set<TKey> resources, TKey key, out T instance) where TKey : notnull where T : class =>
        (instance = (resources.TryGet<T>(key, out var resource) ? resource.CreateGenericInstance() : null)!) != null;

    /// <summary>Finds the node at a path of direct children, or a behaviour on it; the empty path is the root itself.</summary>
    protected internal static bool Find<T>(Node? root, string path, out T found) where T : class
    {
        found = ((path == "" ? root : root?.Find(path)) is { } node && node.TryGet<T>(out var match) ? match : null)!;
        if (found == null) kx.Log.Error(dna.LogChannel.kCOM, $"{root?.Name} has no {typeof(T).Name} at \"{path}\"");
        return found != null;
    }
}
