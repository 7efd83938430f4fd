namespace Zarvo.Content;

/// <summary>What the game brings along, each thing under the path by which the game asks for it.</summary>
public static class GameContent
{
    /// <summary>Registers everything; it is made when it is first needed.</summary>
    public static void Add()
    {
        IngameTables.Add();
        MasterTables.Add();
        Texts.Add();
    }
}
