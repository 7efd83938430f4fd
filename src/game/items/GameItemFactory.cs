/*
 * Wraps a Factory in a component, so that others can wait for IsInitialized() before they ask it
 * for items by id.
 */
using com.item;

namespace com.tessarunvald.game;

/// <summary>Holds the factory that makes the game's items from their ids.</summary>
public class ItemFactory : COM
{
    Factory? _factory;

    public bool GetItemFactory([NotNullWhen(true)] out Factory? factory) => (factory = _factory) != null;

    public bool CreateItem(int item_id, [NotNullWhen(true)] out item.Item? item)
    {
        item = null;
        return _factory != null && _factory.CreateItem(item_id, out item);
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializeFactoryPhase);

    protected override void Shutdown()
    {
        _factory?.Shutdown();
        _factory = null;
    }

    /// <summary>
    /// The field is set before Initialize has succeeded, so a factory that is not null is not yet a
    /// ready one.
    /// </summary>
    bool InitializeFactoryPhase(double time_step, out bool completed) => completed = (_factory = new()).Initialize();
}
