namespace kx.gameplay.com;

/// <summary>A message from one component to the others. Each kind derives from it and adds its data.</summary>
public class Command
{
    public ID id { get; private set; } = ID.kInvalidId;
    public void SetID(ID _id) => id = _id;
}
