namespace com.tessarunvald.command.stream;

// The way of an item: chosen, shown on the ball, applied, done.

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
