namespace rna.ingame.database;

/// <summary>How balls move: steps, gravity, walls, brakes and limits. World units and seconds.</summary>
public sealed class Physical : Database
{
    public const float kEpsilon = 0.001f;

    const string kFormat = "INPHY";

    static readonly Values<Physical> kValues = new Values<Physical>()
        .Add(0, t => ref t.fps)
        .Add(1, t => ref t.gravity)
        .Add(12, t => ref t.max_gravity)
        .Add(13, t => ref t.fix_gravity)
        .Add(2, t => ref t.min_shot_power_ratio)
        .Add(3, t => ref t.restitution_of_wall00)
        .Add(4, t => ref t.denied_bound_threshold)
        .Add(5, t => ref t.brake_time)
        .Add(6, t => ref t.brake_power)
        .Add(11, t => ref t.yale_interval_time)
        .Add(14, t => ref t.max_horizontal_velocity, 15)
        .Add(15, t => ref t.max_up_velocity, 15)
        .Add(16, t => ref t.max_down_velocity, 15)
        .Skip(7, 8, 9, 10);

    /// <summary>Simulation steps in a second.</summary>
    public float fps;
    /// <summary>The gravity of a character with a weight of 1; others multiply it by theirs.</summary>
    public float gravity;
    /// <summary>The greatest speed of a fall while <see cref="fix_gravity"/> is on.</summary>
    public float max_gravity;
    public bool fix_gravity;
    /// <summary>The power of the weakest shot, as a part of full power.</summary>
    public float min_shot_power_ratio;
    public float restitution_of_wall00, denied_bound_threshold;
    /// <summary>Seconds until the brake has its full power; 0 for at once.</summary>
    public float brake_time;
    /// <summary>The velocity that the brake takes away in each step.</summary>
    public float brake_power;
    /// <summary>Stored in files and read by nothing: each character has its own.</summary>
    public float yale_interval_time;
    public float max_horizontal_velocity, max_up_velocity, max_down_velocity;

    public bool Init()
    {
        fps = 30;
        gravity = 14.7f;
        max_gravity = 10;
        fix_gravity = false;
        min_shot_power_ratio = 0.01f;
        restitution_of_wall00 = 0.7f;
        denied_bound_threshold = 0.8f;
        brake_time = 1;
        brake_power = 0.007f;
        yale_interval_time = 0.5f;
        max_horizontal_velocity = max_up_velocity = max_down_velocity = 15;
        return true;
    }

    public override bool Init(byte[]? binary)
    {
        var read = kValues.Clear(new());
        if (!Read(kFormat, binary, (tag, stream) => kValues.Take(tag, stream, read) || Refuse($"not support!!!!!!!!!: {tag}"))) return false;
        kValues.Copy(read, this);
        return true;
    }

    public override bool ToBinary(out byte[] binary) => Write(kFormat, out binary, file => kValues.Write(file, this));
    public override bool Valid() => true;

    public override bool IsPlayable() =>
        fps >= 1 && gravity >= 1 && max_horizontal_velocity >= 1 && max_up_velocity >= 1 && max_down_velocity >= 1;
}
