/*
 * Tries the operations of a table class on item rows: write all, look one up, change one, add one,
 * and write all from a dictionary. MItemRun does this on MItemCopy, and its local function Step
 * logs a label, runs the write and dumps the table. The order matters, as each step works on what
 * the earlier ones have written.
 */
using dna.database;
using kx.gameplay.database;
using Zarvo.Engine;

namespace sample;

/// <summary>Reads and writes a copy of the item table, and logs it after each step.</summary>
public sealed class DatabaseTest
{
    const int kMadeUpId = 9999999;

    public void Run() => MItemRun();

    public void MItemRun()
    {
        var table = new MItemCopy();
        // The rows are copied because a later step changes one in place, which must not reach the
        // rows of the game's own table.
        table.WriteAllData(database.table.MItemData.GetMItemData().GetDNAInfoDict().Values.Select(row => row.Copy()).ToList());

        Log.Warning("GetDNAInfo Test Start");
        var first = table.GetDNAInfo(new(1));
        Dump(first);
        // Without a write the step only reads the table and logs it.
        Step("GetDNAInfoDict Test Start", null);
        // Left out when the table has no item with the key 1.
        if (first != null) Step("info update Test Start", () =>
        {
            first.nameTextId = kMadeUpId;
            table.WriteData(first);
        });
        var added = new MItem { itemId = kMadeUpId };
        Step("info add Test Start", () => table.WriteData(added));
        Step("dict write Test Start", () =>
        {
            // The object from the step before is used again; its id becomes 1 to agree with the
            // key it is written under.
            added.itemId = 1;
            table.WriteAllData(new OrderedDictionary<MItemInfoKey, MItem> { [new(1)] = added });
        });

        void Step(string label, Action? write)
        {
            Log.Warning(label);
            write?.Invoke();
            foreach (var row in table.GetDNAInfoDict().Values) Dump(row);
        }
    }

    static void Dump(MItem? info)
    {
        if (info == null)
        {
            Log.Warning("MItem info is null!!");
            return;
        }
        Log.Info($"info.itemId : {info.itemId}");
        Log.Info($"info.nameTextId : {info.nameTextId}");
        Log.Info($"info.descriptionMlId : {info.descriptionMlId}");
        Log.Info($"info.possessionCountLimit : {info.possessionCountLimit}");
        Log.Info($"info.resourcePath : {info.resourcePath}");
    }

    /// <summary>A table's file is named after its class, so this one has a file of its own.</summary>
    sealed class MItemCopy() : TableBase<MItem, MItemInfoKey>(row => new(row.itemId));
}
