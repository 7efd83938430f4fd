using com.tessarunvald.game;

namespace com.tessarunvald.renderer;

/// <summary>A renderer with something for each item that the users have taken into the game. Assets are kept by path.</summary>
public abstract class TakenItemRender : AssetRender<string>
{
    /// <summary>The items of each user, by user index. Ids that name no item are left out.</summary>
    protected item.Item[][] taken_items { get; private set; } = [];

    public bool IsCompletedInitialization() => IsInitialized();

    protected simulation.Ball? simulation_ball =>
        coms.TryGet<simulation.Ball>(COMs.SimulationBall, out var ball) && ball.IsInitialized() ? ball : null;

    protected override COMs GetCOMKey() => COMs.GameItemFactory;

    protected override void Shutdown()
    {
        taken_items = [];
        base.Shutdown();
    }

    protected bool GettingCOMPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet<ItemFactory>(COMs.GameItemFactory, out var owner) && owner.IsInitialized();
        if (!completed) return true;
        if (!owner!.GetItemFactory(out var factory) || gameplay_parameter.user.taken_item_ids is not { } ids) return false;
        taken_items =
            Array.ConvertAll(ids, row => (row ?? []).Select(id => factory!.CreateItem(id, out var made) ? made : null).OfType<item.Item>().ToArray());
        return true;
    }

    /// <summary>Requests one sequence of every taken item that has it.</summary>
    protected bool LoadASMs(Func<item.Item, string?> get_path) =>
        taken_items.SelectMany(items => items).Select(get_path).OfType<string>().All(path => LoadASM(path, path));

    protected static ItemCoordinates GetCoordinate(kx.frontend.asm.ASM sequence) =>
        sequence.root.TryGet<COMTessarunvaldRendererItemCoordinate>(out var marker) ? marker.coordinate : ItemCoordinates.Follow;
}
