namespace rna.ingame.database;

/// <summary>The tuning of a game: cup, camera, lengths of a simulation, power, and how things are shown.</summary>
public sealed class GamePlay : Database
{
    public enum SaveReplayFormats : byte { Unknown, Gameover, CompletedTurn }

    const string kFormat = "INGM";

    // The order is that of the files, which are compared byte by byte. The last argument is the value for a file that lacks it; a new
    // table starts with other values.
    static readonly Values<GamePlay> kValues = new Values<GamePlay>()
        .Add(0, t => ref t.cup_diameter)
        .Add(1, t => ref t.save_replay_format)
        .Add(3, t => ref t.portrait_display_of_camera_min_distance, 18)
        .Add(4, t => ref t.portrait_display_of_camera_max_distance, 150)
        .Add(5, t => ref t.landscape_display_of_camera_min_distance, 10)
        .Add(6, t => ref t.landscape_display_of_camera_max_distance, 150)
        .Add(7, t => ref t.approached_cup_distance, 15)
        .Add(8, t => ref t.shooting_camera_distance, 30)
        .Add(9, t => ref t.short_simulation_step, 4)
        .Add(10, t => ref t.long_simulation_step, 12)
        .Add(2, t => ref t.power_up_ratio)
        .Add(11, t => ref t.vacuum_radius, 1)
        .Add(12, t => ref t.vacuum_velocity, 1)
        .Add(13, t => ref t.power_gauge_count, 15)
        .Add(14, t => ref t.power_gauge_speed, 0.7f)
        .Add(15, t => ref t.game_speed, 1)
        .Add(16, t => ref t.cup_absorption_time, 20);

    // Stored in the file.
    public float cup_diameter;
    public SaveReplayFormats save_replay_format;
    public float power_up_ratio;
    public float portrait_display_of_camera_min_distance, portrait_display_of_camera_max_distance;
    public float landscape_display_of_camera_min_distance, landscape_display_of_camera_max_distance;
    public float approached_cup_distance, shooting_camera_distance;
    /// <summary>Seconds that a short and a long simulation may last.</summary>
    public float short_simulation_step, long_simulation_step;
    public float vacuum_radius = 1, vacuum_velocity = 1;
    public float power_gauge_count = 15, power_gauge_speed = 0.7f;
    public float game_speed = 1;
    public float cup_absorption_time = 20;

    // Not stored in the file, and so always as set here.
    public float first_start_a_turn_camera_distance;
    /// <summary>How far from the ball the camera may stay during a pull. It comes nearer if it stands farther away.</summary>
    public float aiming_camera_distance;
    public float guide_interval = 0.1f, guide_speed = 7;
    public bool pizza_ui = true;
    public float waterfall_scroll_speed = 0.5f, waterfall_scale_speed = 0.1f, waterfall_scale_width = 18;
    public float rev_waterfall_scroll_speed = 0.6f, rev_waterfall_scale_speed = 0.1f, rev_waterfall_scale_width = 12;
    /// <summary>0 lets the guide line always show a full shot; otherwise it follows the power of the pull.</summary>
    public float GUI_POWER_CONTROL;
    public float WITH_GUI_PULL = 1;
    /// <summary>The HUD: 0 with dial and gauge, 1 with the pull.</summary>
    public float WITH_GUI_VERSION = 1;
    public float WITH_GUI_PULL_ROTATION_WEIGHT = 0.7f, WITH_CAMERA_WEIGHT = 0.7f;
    public float support_gadgets_finger_interval;
    /// <summary>The tremble of a pulled ball: a share of its motion, and seconds.</summary>
    public float pull_animation_amplitude, pull_animation_period;

    public bool Init()
    {
        cup_diameter = 1.3f;
        save_replay_format = SaveReplayFormats.Unknown;
        power_up_ratio = 1.2f;
        portrait_display_of_camera_min_distance = landscape_display_of_camera_min_distance = approached_cup_distance = 15;
        portrait_display_of_camera_max_distance = landscape_display_of_camera_max_distance = 50;
        first_start_a_turn_camera_distance = 35;
        aiming_camera_distance = 50;
        shooting_camera_distance = 25;
        short_simulation_step = 4;
        long_simulation_step = 12;
        GUI_POWER_CONTROL = 1;
        support_gadgets_finger_interval = 15;
        pull_animation_amplitude = 0.03f;
        pull_animation_period = 0.2f;
        return true;
    }

    public override bool Init(byte[]? binary)
    {
        Init();
        var read = kValues.Clear(new());
        if (!Read(kFormat, binary, (tag, stream) => kValues.Take(tag, stream, read) || Refuse("not support!!!!!!!!!"))) return false;
        kValues.Copy(read, this);
        return true;
    }

    public override bool ToBinary(out byte[] binary) => Write(kFormat, out binary, file => kValues.Write(file, this));
    public override bool Valid() => true;
    public override bool IsPlayable() => cup_diameter is >= 0.1f and <= 20 && game_speed is >= 0.1f and <= 10;
}
