/*
 * Holds the players in parallel arrays, where one index means the same player throughout, and two
 * more arrays that list them by turn. Init sets the size, InitUser fills one index, and
 * InitSortOrder comes last because it reads the order and id of every index.
 */
namespace rna.ingame;

/// <summary>The players of a game, one entry in each array.</summary>
public class UserSet
{
    public int capacity;
    public int[]? user_id;
    public string[]? name;
    public int[]? character_id, team_id, order;
    // In the order of the turns.
    public int[]? sort_order_user_id, sort_order_user_index;

    public bool Init(int capacity)
    {
        Morsk.Assert(capacity >= 1, "invalid variables");
        this.capacity = capacity;
        name = new string[capacity];
        user_id = new int[capacity];
        character_id = new int[capacity];
        team_id = new int[capacity];
        order = new int[capacity];
        sort_order_user_id = new int[capacity];
        sort_order_user_index = new int[capacity];
        return true;
    }

    /// <summary>One player for tests of a scene.</summary>
    public bool InitDummyTable() => Init(1) && InitUser(0, 0, "DUMMY", 0, 0, 0) && InitSortOrder();

    public bool InitUser(int user_index, int user_id, string name, int character_id, int team_id, int order)
    {
        // The index must lie from 0 to capacity - 1; the array access throws otherwise.
        Morsk.Assert(this.user_id != null && this.name != null && this.character_id != null
            && this.team_id != null && this.order != null, "not initialized");
        this.user_id[user_index] = user_id;
        this.name[user_index] = name;
        this.character_id[user_index] = character_id;
        this.team_id[user_index] = team_id;
        this.order[user_index] = order;
        return true;
    }

    public bool InitSortOrder()
    {
        Morsk.Assert(order != null && sort_order_user_id != null, "not initialized");
        // Sorts indices, not players: order {2, 0, 1} gives indices {1, 2, 0}, and user ids {10,
        // 11, 12} then give {11, 12, 10}. Equal orders keep their index order, as OrderBy is
        // stable. Call it again after changing an order or id.
        sort_order_user_index = [.. Enumerable.Range(0, capacity).OrderBy(i => order[i])];
        sort_order_user_id = Array.ConvertAll(sort_order_user_index, i => user_id![i]);
        return true;
    }

    public void Term()
    {
        user_id = character_id = team_id = order = sort_order_user_id = sort_order_user_index = null;
        name = null;
    }
}
