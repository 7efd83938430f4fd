namespace com.tessarunvald.command.stream;

// The way of an item: chosen, shown on the ball, applied, done.

/// <summary>Reports what the player does with the item button.</summary>
public sealed class GameItem() : TableStream<ui.game.hud00.Item>(COMs.UIGameHUD00Item)
{
    protected override void Subscribe(ui.game.hud00.Item button)
    {
        button.RequestPlaySelectedItemCallback = (count, ids) => Push(new SimulationItemRequestPlaySelectedItem(count, ids));
        button.UseItemEvent += (index, id, turn) => Push(new SimulationItemPlay(index, id, turn));
        button.FinishedUseAllItemEvent += Push<command.FinishedUseAllItem>;
        button.BeganOpenItemPopupEvent += Push<RequestCancelHID>;
        button.RequestOpenItemPopupEvent += Push<RequestOpenItemPopup>;
        button.CompletedOpenItemPopupEvent += Push<CompletedOpenItemPopup>;
    }
}

/// <summary>Reports the effect of each kind of item.</summary>
public sealed class GameItemExecutor() : TableStream<tessarunvald.game.ItemExecutor>(COMs.GameItemExecutor)
{
    protected override void Subscribe(tessarunvald.game.ItemExecutor executor)
    {
        executor.UseItemGimmickGuideEvent += Push<GameGimmickGuide>;
        executor.UseItemLongGuideEvent += Push<GameLongGuide>;
        executor.UseItemBigCupEvent += Push<GameBigCup>;
        executor.UseItemTeachShoot += (user, turn) => Push(new GameTeachShoot(user, turn));
        executor.UseItemTeachAbilityTiming += Push<GameTeachAbilityTiming>;
        executor.UseItemTeachGoalTargetEvent += Push<GameTeachGoalTarget>;
        executor.UseItemPowerShootEvent += user => Push(new GamePowerShoot(user));
        executor.ItemUseRecoveryCharacterAbilityEvent += user => Push(new GameRecoveryCharacterAbility(user));
        executor.UseItemVacuumCupEvent += Push<GameVacuumCup>;
    }
}

/// <summary>Reports that an item has been shown on the ball.</summary>
public sealed class FinishedAppearItem() : TableStream<renderer.ItemAppearance>(COMs.RendererItemAppearance)
{
    protected override void Subscribe(renderer.ItemAppearance appearance) =>
        appearance.FinishedPlayEvent += (user, id) => Push(new command.FinishedAppearItem(user, id));
}

/// <summary>Reports that an item has done its work.</summary>
public sealed class FinishedUseItem() : TableStream<tessarunvald.game.ItemExecutor>(COMs.GameItemExecutor)
{
    protected override void Subscribe(tessarunvald.game.ItemExecutor executor) =>
        executor.FinishedUseItemEvent += id => Push(new command.FinishedUseItem(id));
}

/// <summary>Reports that the last of the chosen items has done its work.</summary>
public sealed class FinishedUseAllItem() : TableStream<tessarunvald.game.Item>(COMs.GameItem)
{
    protected override void Subscribe(tessarunvald.game.Item items) => items.FinishedUseAllItemEvent += Push<command.FinishedUseAllItem>;
}

/// <summary>Reports an ability that an item gives.</summary>
public sealed class ObserverGameCheat() : TableStream<observer.GameCheat>(COMs.ObserverGameCheat)
{
    protected override void Subscribe(observer.GameCheat effects) =>
        effects.AddAbilityEvent += (user, slot, id, order) => Push(new AddAbility(user, id, slot, order));
}

/// <summary>Reports start and end of the growing of the cup.</summary>
public sealed class BigCup() : TableStream<renderer.Bigcup>(COMs.RendererBigcup)
{
    protected override void Subscribe(renderer.Bigcup big_cup)
    {
        big_cup.StartPlayEvent += Push<StartAppearCup>;
        big_cup.FinishedPlayEvent += Push<FinishedPlayBigCup>;
    }
}

/// <summary>Reports start and end of the change into the vacuum cup.</summary>
public sealed class VacuumCup() : TableStream<renderer.VacuumCup>(COMs.RendererVacuumCup)
{
    protected override void Subscribe(renderer.VacuumCup vacuum_cup)
    {
        vacuum_cup.StartPlayEvent += Push<StartAppearCup>;
        vacuum_cup.FinishedPlayEvent += Push<FinishedPlayVacuumCup>;
    }
}
