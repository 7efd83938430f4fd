/*
 * Holds two lists, the abilities and the thumbnails, which share one binary file. kParameters and
 * kThumbnails tie the tags of that file to fields, and the same descriptions serve Init for
 * reading and ToBinary for writing. The two lists are filled and dropped together, and Valid asks
 * for both. The remaining methods add, find and delete rows, mostly through helpers of the base
 * class that work on either list.
 */
using kx.core.math;

namespace rna.ingame.database;

// Inside the namespace, so that Thumbnail is the row of this table and not the class of the whole game.
using rna.ingame.database.ability;

/// <summary>Every ability that a ball can have: from its character, from a target on the course or from an item.</summary>
public sealed class Ability : Database
{
    const string kFormat = "INABI";

    /// <summary>
    /// A tag is the identity of a column in the file, so changing a number here makes existing
    /// files unreadable or puts their values into the wrong field. The tags do not ascend
    /// throughout: 35 and 37 stand beside related fields, and 36 comes last. Tag 34 is left out
    /// because kBoundEffect uses it, and 31 to 33 belong to kThumbnails.
    /// </summary>
    static readonly Columns<Parameter> kParameters = new Columns<Parameter>(0)
        .Id(2, 0)
        .Add(3, row => ref row.name_id, 0)
        .Names(4)
        .Add(5, row => ref row.thumbnail_id, 0)
        .Add(35, row => ref row.asm_thumbnail, 0)
        .Add(6, row => ref row.type, default(Types))
        .Add(7, row => ref row.physical_motion, default(Motions))
        .Add(37, row => ref row.physical_activation, default(Activation))
        .Add(8, row => ref row.physical_orientation, default(Orientations))
        .Add(9, row => ref row.physical_horizontal_power, 0)
        .Add(10, row => ref row.physical_vertical_power, 0)
        .Flags(11, row => ref row.physical_external_power)
        .Add(12, row => ref row.physical_mul_gravity_time, 0, mayBeInfinite: true)
        .Add(13, row => ref row.physical_mul_gravity_power_ratio, 0)
        .Add(14, row => ref row.physical_ground_spin_angular_power, 0)
        .Add(15, row => ref row.physical_bound_top_spin_distance, 0)
        .Add(16, row => ref row.physical_bound_back_spin_distance, 0)
        .Add(17, row => ref row.physical_bound_side_spin_distance, 0)
        .Add(18, row => ref row.physical_ability_life_time, 0, mayBeInfinite: true)
        .Add(19, row => ref row.physical_brake_power, 0)
        .Add(20, row => ref row.physical_restitution, 0)
        .Add(21, row => ref row.physical_friction, 0)
        .Add(22, row => ref row.physical_operation_rotate_speed, 0)
        .Add(23, row => ref row.physical_operation_fan_degrees, 0)
        .Vectors(24, row => ref row.character_character_offset_position, default(Vector3))
        .Add(25, row => ref row.character_character_scale, 0)
        .Vectors(26, row => ref row.character_target_offset_position, default(Vector3))
        .Add(27, row => ref row.character_target_scale, 0)
        .Flags(28, row => ref row.character_loop_action)
        .Add(29, row => ref row.character_action_effect, 0)
        .Add(30, row => ref row.character_idle_effect, 0)
        .Add(36, row => ref row.asm_physical_impact, UniqueObject.kInvalidID);

    /// <summary>
    /// These tags must stay apart from those of kParameters, because Init offers each entry to both
    /// readers and the first that takes it wins.
    /// </summary>
    static readonly Columns<Thumbnail> kThumbnails = new Columns<Thumbnail>(1)
        .Id(31, 0)
        .Names(32)
        .Texts(33, row => row.filename, (row, text) => row.filename = text, isNeeded: false);

    /// <summary>Effects of a bounce, in older files.</summary>
    const short kBoundEffect = 34;

    public UniqueObjectList<Parameter>? parameters { get; private set; }
    public UniqueObjectList<Thumbnail>? thumbnails { get; private set; }

    /// <summary>
    /// Starts an empty table with both lists, to be filled by the Add methods.
    /// </summary>
    public bool Init()
    {
        Morsk.Assert(parameters == null, "do already initialized");
        parameters = new();
        thumbnails = new();
        return parameters.Init() && thumbnails.Init();
    }

    public override bool Init(byte[]? binary)
    {
        Morsk.Assert(!Valid(), "do already initialized");
        var read = kParameters.Read();
        var pictures = kThumbnails.Read();
        // An entry goes to the abilities, then to the thumbnails, then to the case for older
        // files. With tag 32, for example, the abilities have no such column and the thumbnails
        // take it. The array under tag 34 is read only to move the stream past it, and its content
        // is dropped. Anything else, and also a tag 34 whose array comes back null, ends in
        // Refuse.
        var isWhole = Read(kFormat, binary, (tag, stream) =>
            read.Take(tag, stream) || pictures.Take(tag, stream) ||
            tag == kBoundEffect && stream.TakeUInt32Array() != null || Refuse("not support!!!!!!!!!"));
        // Both lists must build before either is assigned, so a file with good abilities and bad
        // thumbnails changes nothing.
        if (!isWhole || !read.Build(out var abilities, haveOwnNames: true) || !pictures.Build(out var images)) return false;
        parameters = abilities;
        thumbnails = images;
        return true;
    }

    public void Term()
    {
        // The lists are ended before the references go. Afterwards Valid is false and either Init
        // can run again.
        thumbnails?.Term();
        parameters?.Term();
        parameters = null;
        thumbnails = null;
    }

    public override bool ToBinary(out byte[] binary)
    {
        Morsk.Assert(Valid(), "invalid database");
        return Write(kFormat, out binary, file =>
        {
            // Abilities come before thumbnails in the file.
            kParameters.Write(file, parameters);
            kThumbnails.Write(file, thumbnails);
        });
    }

    public override bool Valid() => parameters != null && thumbnails != null;

    /// <summary>Adds an ability. False when the name is taken.</summary>
    public bool AddAbilityParameter(uint id, string abilityname, [NotNullWhen(true)] out Parameter? parameter) =>
        AddNamed(parameters, id, abilityname, out parameter);

    /// <summary>Adds an ability under a new id. False when the name is taken.</summary>
    public bool AddAbilityParameter(string abilityname, [NotNullWhen(true)] out Parameter? parameter) =>
        AddNamed(parameters, null, abilityname, out parameter);

    public bool DeleteAbility(uint id)
    {
        // The return value and exist are two separate answers, and both must be true for the row
        // to be deleted.
        Morsk.Assert(ExistAbility(id, out var exist) && exist, "no such ability");
        return parameters!.DeleteObject(id);
    }

    public bool ExistAbility(uint id, out bool exist) => Exist(parameters, id, out exist);
    public bool ExistName(string abilityname, out bool exist) => Exist(parameters, row => row.name, abilityname, out exist);
    public bool ExistAbilityThumbnailFilename(string filename, out bool exist) =>
        Exist(thumbnails, row => row.filename, filename, out exist);

    public bool AddAbilityThumbnail(uint id, string abilityname, out Thumbnail thumbnail)
    {
        Morsk.Assert(Valid(), "not initialized");
        // The caller chooses the id and the name here, and filename stays unset. The overload
        // below takes a new id from the list and uses the file name for both texts.
        thumbnail = new() { id = id, name = abilityname };
        return thumbnails!.AddObject(thumbnail);
    }

    /// <summary>Adds a picture file. False when the table has it already.</summary>
    public bool AddAbilityThumbnail(string filename, [NotNullWhen(true)] out Thumbnail? thumbnail)
    {
        thumbnail = null;
        // A lookup that fails counts like a file that is already listed: no row is made, and
        // thumbnail stays null.
        if (!ExistAbilityThumbnailFilename(filename, out var exist) || exist) return false;
        thumbnails!.CreateObject(out thumbnail);
        thumbnail.name = thumbnail.filename = filename;
        return true;
    }

    public void ClearThumbnailSprite()
    {
        // Lets go of the loaded pictures while the rows stay. The sprite has no column in
        // kThumbnails, so it is never written to the file. Without a list the loop has nothing to
        // do.
        foreach (var row in thumbnails?.table?.Values ?? Enumerable.Empty<Thumbnail>()) row.sprite = null;
    }
}
