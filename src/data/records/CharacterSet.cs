/*
 * Keeps the ids and file paths that a scene outside a game needs to show characters and their
 * surroundings. In CharacterSet, Init makes parallel arrays, InitCharacter then fills one index
 * across them, and GetCharacterIDToCharacterIndex finds that index by id. Material stands apart,
 * with fixed paths that its own Init sets and Term drops.
 */
namespace rna;

/// <summary>Models and motions of the characters in a scene of its own, outside a game.</summary>
public class CharacterSet
{
    public int capacity;
    public int[]? id, name_id;
    public string[]? model_filename, motion_filename;

    public bool Init(int capacity)
    {
        Morsk.Assert(capacity > 0, "invalid variables");
        this.capacity = capacity;
        id = new int[capacity];
        name_id = new int[capacity];
        model_filename = new string[capacity];
        motion_filename = new string[capacity];
        return true;
    }

    /// <summary>
    /// Needs Init first. An index outside 0 to capacity − 1 throws at the first assignment, before
    /// anything is written; a used index is overwritten.
    /// </summary>
    public bool InitCharacter(int character_index, int id, string model_filename, string motion_filename, int name_id)
    {
        Morsk.Assert(this.id != null && this.name_id != null && this.model_filename != null && this.motion_filename != null, "not initialized");
        this.id[character_index] = id;
        this.model_filename[character_index] = model_filename;
        this.motion_filename[character_index] = motion_filename;
        this.name_id[character_index] = name_id;
        return true;
    }

    public bool InitDummyTable() => Init(1) && InitCharacter(0, 0, "character/mayo", "character/animation/controller", 0);

    public bool GetCharacterIDToCharacterIndex(int id, out int character_index)
    {
        // Gives the first index with this id, or −1 and false when there is none or when the
        // arrays are not there, before Init or after Term.
        character_index = this.id == null ? -1 : Array.IndexOf(this.id, id);
        return character_index >= 0;
    }

    public void Term()
    {
        // Drops the arrays but leaves capacity at its last value, so capacity does not tell
        // whether the set is ready.
        id = name_id = null;
        model_filename = motion_filename = null;
    }
}

/// <summary>The materials of such a scene.</summary>
public class Material
{
    public string[]? ground_material_filenames, wall_material_filenames;
    public string? water_material_filename, gimmick_material_filename;

    public bool Init()
    {
        ground_material_filenames = ["Material/map/block0000"];
        wall_material_filenames = ["Material/map/wall0000"];
        water_material_filename = "Material/map/water";
        gimmick_material_filename = "Material/gimmick/gimmick";
        return true;
    }

    public void Term()
    {
        ground_material_filenames = wall_material_filenames = null;
        water_material_filename = gimmick_material_filename = null;
    }
}
