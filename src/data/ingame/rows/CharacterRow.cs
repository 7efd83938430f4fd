using state.ingame;

namespace rna.ingame.database.character;

/// <summary>A playable character: its ball, its abilities and its yell, the cheer that pushes the ball.</summary>
public sealed class Character : UniqueObject
{
    // The ids of rows in other tables.
    public uint model, ability, base_ability_1, base_ability_2, cancel_ability;
    public float radius;
    /// <summary>A factor on gravity.</summary>
    public float weight = 1;
    /// <summary>Seconds until it may yell again, and seconds that a yell lasts.</summary>
    public float yale_interval_time, yale_expiration_time;
    public uint yale;
    /// <summary>Where the ball must be for a yell.</summary>
    public User.PhysicalState yale_trigger;
    public int motion_controller_id;
    /// <summary>The number that the server knows.</summary>
    public int server_id;

    public string GetModelFilepath() => "model/character/" + Number(server_id);
    public string GetOcclusionTextureFilepath() => "texture/character/occlusion/" + Number(server_id);
    public string GetControllerFilepath() => $"motion/character/{Number(motion_controller_id)}/controller";
    public string GetControllerFilepathForThumbnail() => $"motion/character/{Number(motion_controller_id)}/controller_for_thumbnail";
    public string GetASMDirectory() => "asm/character/" + Number(motion_controller_id);
    public string GetThumbnailSceneFilepath() => GetASMDirectory() + "/asm_thumbnail";

    public bool Init() => true;
    public override bool Term() => true;
    public override bool Valid() => true;

    static string Number(int id) => id.ToString(dna.model.Character.kModelFileNameFormat);
}

public sealed class Model : UniqueObject
{
    public string? filepath;
    public int version;

    public bool Init() => true;
    public override bool Term() => true;
    public override bool Valid() => true;
}
