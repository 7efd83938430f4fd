/*
 * Holds the tuning values of a game in public fields, some of which are also kept in a binary
 * file. For those, kFileOrder lists the tags and Stored leads from a tag to its field, so reading,
 * filling in absent values and writing share one mapping. Tag 1, the replay format, is a byte and
 * not a float, and each loop treats it apart. Init without arguments sets the values of a new
 * table; the Init that takes bytes calls it first and then puts the values of the file on top.
 */
namespace rna.ingame.database;

/// <summary>The tuning of a game: cup, camera, lengths of a simulation, power, and how things are shown.</summary>
public sealed class GamePlay : Database
{
    /// <summary>
    /// The file stores the number as one byte, so the order of the names must stay: Unknown is 0,
    /// Gameover 1 and CompletedTurn 2.
    /// </summary>
    public enum SaveReplayFormats : byte { Unknown, Gameover, CompletedTurn }

    const string kFormat = "INGM";

    // Files are compared byte by byte, so the power stays behind the steps.
    static readonly short[] kFileOrder = [0, 1, 3, 4, 5, 6, 7, 8, 9, 10, 2, 11, 12, 13, 14, 15, 16];

    /// <summary>By tag, what a value is when a file leaves it out. Not the same as in a new table.</summary>
    static readonly float[] kAbsent = [0, 0, 0, 18, 150, 10, 150, 15, 30, 4, 12, 1, 1, 15, 0.7f, 1, 20];

    // In the file.
    public float cup_diameter;
    public SaveReplayFormats save_replay_format;
    public float power_up_ratio;
    public float portrait_display_of_camera_min_distance, portrait_display_of_camera_max_distance;
    public float landscape_display_of_camera_min_distance, landscape_display_of_camera_max_distance;
    public float approached_cup_distance, shooting_camera_distance;
    /// <summary>Seconds that a short and a long simulation may last.</summary>
    public float short_simulation_step, long_simulation_step;
    /// <summary>
    /// Fields with a value here are not touched by Init without arguments, so calling it again does
    /// not bring them back to this value.
    /// </summary>
    public float vacuum_radius = 1, vacuum_velocity = 1;
    public float power_gauge_count = 15, power_gauge_speed = 0.7f;
    public float game_speed = 1;
    public float cup_absorption_time = 20;

    // Not in the file.
    public float first_start_a_turn_camera_distance, aiming_camera_distance;
    public float guide_interval = 0.1f, guide_speed = 7;
    public bool pizza_ui = true;
    public float waterfall_scroll_speed = 0.5f, waterfall_scale_speed = 0.1f, waterfall_scale_width = 18;
    public float rev_waterfall_scroll_speed = 0.6f, rev_waterfall_scale_speed = 0.1f, rev_waterfall_scale_width = 12;
    public float GUI_POWER_CONTROL;
    public float WITH_GUI_PULL = 1;
    /// <summary>The HUD: 0 with dial and gauge, 1 with the pull.</summary>
    public float WITH_GUI_VERSION = 1;
    public float WITH_GUI_PULL_ROTATION_WEIGHT = 0.7f, WITH_CAMERA_WEIGHT = 0.7f;
    public float support_gadgets_finger_interval;
    public float pull_animation_amplitude, pull_animation_period;

    public bool Init()
    {
        // Covers fields that have no value at their declaration.
        cup_diameter = 1.3f;
        save_replay_format = SaveReplayFormats.Unknown;
        power_up_ratio = 1.2f;
        portrait_display_of_camera_min_distance = landscape_display_of_camera_min_distance = approached_cup_distance = 15;
        portrait_display_of_camera_max_distance = landscape_display_of_camera_max_distance = 50;
        first_start_a_turn_camera_distance = aiming_camera_distance = 35;
        shooting_camera_distance = 25;
        short_simulation_step = 4;
        long_simulation_step = 12;
        support_gadgets_finger_interval = 15;
        pull_animation_amplitude = 0.2f;
        pull_animation_period = 1.1f;
        return true;
    }

    public override bool Init(byte[]? binary)
    {
        Morsk.Assert(binary != null, "invalid variables");
        // Gives fields outside the file their values, such as 35 for aiming_camera_distance. It
        // runs before the file is read, so after a failed read the table holds these values and
        // not its earlier ones.
        Init();
        // The file is read into a second object, so that a file that breaks off halfway leaves no
        // mixture in this one. It starts with kAbsent: without tag 3 the smallest portrait
        // distance becomes 18, while a new table has 15. The replay format starts as Unknown.
        var read = new GamePlay();
        foreach (var tag in kFileOrder)
            if (tag != 1) read.Stored(tag) = kAbsent[tag];

        var whole = new com.file.BinaryImporter().ImportBinary(kFormat, binary, (tag, stream) =>
        {
            if (tag == 1) read.save_replay_format = (SaveReplayFormats)stream.TakeByte();
            else read.Stored(tag) = stream.TakeFloat();
            return true;
        });
        if (!whole) return false;

        save_replay_format = read.save_replay_format;
        // Reached only when the whole file was read. Fields outside the file are not copied, since
        // the second object never ran Init and lacks their values.
        foreach (var tag in kFileOrder)
            if (tag != 1) Stored(tag) = read.Stored(tag);
        return true;
    }

    public override bool ToBinary(out byte[] binary)
    {
        var file = new com.file.BinaryExporter();
        file.Init();
        file.SetHeader(kFormat, 0);
        // Every value is written, even one equal to its entry in kAbsent. Tag 2 lands between 10
        // and 11.
        foreach (var tag in kFileOrder)
            if (tag == 1) file.AddByte(tag, (byte)save_replay_format);
            else file.AddFloat(tag, Stored(tag));
        return file.CreateBinary(out binary);
    }

    /// <summary>
    /// There is no list to load, so the table can be used at any time.
    /// </summary>
    public override bool Valid() => true;

    /// <summary>The value that a file keeps under this tag.</summary>
    ref float Stored(short tag)
    {
        // Returning a reference lets the same call read a field and assign to it. A new float in
        // the file needs a case here, a place in kFileOrder and an entry in kAbsent at the index
        // of its tag.
        switch (tag)
        {
            case 0: return ref cup_diameter;
            case 2: return ref power_up_ratio;
            case 3: return ref portrait_display_of_camera_min_distance;
            case 4: return ref portrait_display_of_camera_max_distance;
            case 5: return ref landscape_display_of_camera_min_distance;
            case 6: return ref landscape_display_of_camera_max_distance;
            case 7: return ref approached_cup_distance;
            case 8: return ref shooting_camera_distance;
            case 9: return ref short_simulation_step;
            case 10: return ref long_simulation_step;
            case 11: return ref vacuum_radius;
            case 12: return ref vacuum_velocity;
            case 13: return ref power_gauge_count;
            case 14: return ref power_gauge_speed;
            case 15: return ref game_speed;
            case 16: return ref cup_absorption_time;
            // Tag 1 ends here too, because a byte cannot be returned as a reference to a float.
            // Init passes on the tags of a file unchecked, so an unknown one such as 17 ends here
            // and is not skipped.
            default:
                Morsk.Assert(false, "not support!!!!!!!!!");
                // The compiler needs this, since no reference could be returned on this path.
                throw new InvalidOperationException();
        }
    }
}
