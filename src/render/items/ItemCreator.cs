namespace com.item;

/// <summary>Makes items of one kind.</summary>
public interface ICreator
{
    bool CreateItemInstance([NotNullWhen(true)] out Item? item);
}

/// <summary>Makes items of one kind, as their own class.</summary>
public interface ICreator<out T>
{
    T CreateItem();
}

/// <summary>Makes items with the parameterless constructor of their class.</summary>
public sealed class Creator<T> : ICreator, ICreator<T> where T : new()
{
    public T CreateItem() => new();
    public bool CreateItemInstance([NotNullWhen(true)] out Item? item) => (item = CreateItem() as Item) != null;
}
