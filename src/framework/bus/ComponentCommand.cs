namespace kx.gameplay.com;

/// <summary>What one component tells the others; kinds derive from it and add what they carry.</summary>
public class Command
{
    public ID id { get; private set; } = ID.kInvalidId;
    public void SetID(ID _id) => id = _id;
}
