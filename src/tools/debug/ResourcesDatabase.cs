/*
 * Expands a compact table of folders and names into a full list of file paths, which can then be
 * compared with the content. The table, kInventory, is static and shared, while the expanded list
 * belongs to one instance. Init combines each row's folders with its names, picks an extension and
 * stores the result in files; Term lets go of it. DebugAids calls Init on a new instance, groups
 * the paths by their first folder and asks for each whether a template exists. Nothing is opened
 * or searched for here, so a path in the list does not prove that its file is there.
 */
namespace debug;

/// <summary>A fixed inventory of the paths of models, sequences and effects. Not all of them are among the game's content.</summary>
public sealed class ResourcesDatabase
{
    /// <summary>
    /// Init appends one of these to each path by its top folder: rows under "model/" take the
    /// first, the others, "effect/" included, the second. So the row "model/gimmick/hoop" gives
    /// "model/gimmick/hoop/hoop.fbx", and "effect/outgame" with "flash" gives
    /// "effect/outgame/flash.asm". The dot belongs to the constant, as the path is put together
    /// without one. DebugAids strips the extension before it looks a path up, so another extension
    /// here would change the listed paths but not its count of shipped ones.
    /// </summary>
    const string kModelExtension = ".fbx", kTemplateExtension = ".asm";

    // "a/b|c" stands for the folders "a/b" and "a/c", which hold files of the same names.
    static readonly (string Folders, string Names)[] kInventory =
    [
        ("effect/outgame", "alp_paper_firework flash spot_light"),
        ("model/gimmick/cup", "cup vacuumcup"),
        ("model/gimmick/hoop", "hoop"),
        ("model/gimmick/obstacle",
            "bumper_0 bumper_1 cup obstacle_air_curtain obstacle_box_a obstacle_bunker obstacle_cactus_a obstacle_cactus_b obstacle_container " +
            "obstacle_conveyor obstacle_curve obstacle_damage obstacle_dash obstacle_jump obstacle_kick obstacle_pillar obstacle_towntree " +
            "obstacle_tree obstacle_turntable obstacle_wall_a obstacle_warp_blue obstacle_warp_pink obstacle_warp_red obstacle_warp_yellow " +
            "slope_1_height slope_1_normal slope_1_width slope_2_height slope_2_normal slope_2_width slope_3_height slope_3_normal " +
            "slope_3_width slope_4_height slope_4_normal slope_4_width slope_a_height slope_a_normal slope_a_width slope_b_height " +
            "slope_b_normal slope_b_width slope_c_height slope_c_normal slope_c_width"),
        ("model/gimmick/obstacle/area01", "fence flower_l flower_s_blue flower_s_red flower_s_yellow grass_l house log mountain wood"),
        ("model/gimmick/obstacle/area02",
            "dl_bone_l dl_bone_s dl_fence dl_pole dl_rock dl_signpost dl_signpost_diagonal dl_signpost_left_spin dl_signpost_right_spin grass_l " +
            "house mountain"),
        ("model/gimmick/obstacle/area03",
            "building_a building_b grass_l house mountain obstacle_towntree t_can t_fence t_flowerbed t_grass_00 t_grass_01 t_grass_02 t_light"),
        ("model/gimmick/obstacle/area20001", "grass_l mountain"),
        ("model/gimmick/target",
            "ch_0001 ch_0002 ch_0003 ch_0004 ch_0005 ch_0006 character_ability_bobongo character_ability_gorongbo character_ability_mayo " +
            "character_ability_paste character_ability_scheevoon character_ability_zipper cup_point dummy flag free_target_large " +
            "free_target_middle free_target_small new_start_point return_point start_point target_fire target_jump target_parachute " +
            "target_shelter target_skate target_top"),
        ("model/character", "0001001 0001002 0001003 0001004 0001005 0001006"),
        ("asm/character/0000001|0000002|0000003|0000004|0000005",
            "asm_001_yell asm_ability_appearance asm_ability_disappear asm_ability_idle_loop asm_appearance asm_ball_loop asm_damage_little " +
            "asm_damage_very asm_fatigue_little asm_fatigue_very asm_first_appear_for_character asm_guide_jump asm_guide_l_loop " +
            "asm_guide_r_loop asm_idle00_loop asm_lose_loop asm_ready_loop asm_skiped_idle_loop asm_skiped_start asm_skiped_stop " +
            "asm_spin_l_loop asm_spin_r_loop asm_thumbnail asm_wake_up asm_win_loop"),
        ("asm/character/0000006",
            "asm_001_yell asm_ability_appearance asm_appearance asm_ball_loop asm_damage_little asm_damage_very asm_fatigue_little " +
            "asm_fatigue_very asm_first_appear_for_character asm_guide_jump asm_guide_l_loop asm_guide_r_loop asm_idle00_loop asm_lose_loop " +
            "asm_ready_loop asm_skiped_idle_loop asm_skiped_start asm_skiped_stop asm_spin_l_loop asm_spin_r_loop asm_thumbnail asm_wake_up " +
            "asm_win_loop"),
        ("asm/character/ability", "fly_back_spin_loop fly_idle_loop fly_top_spin_loop goro_idle_loop goro_spin_l_loop goro_spin_r_loop"),
        ("asm/character/bobongo", "asm_ability_appearance asm_ability_disappear asm_ability_idle_loop asm_first_appear_for_character asm_thumbnail"),
        ("asm/character/gorongbo", "asm_ability_appearance asm_ability_idle_loop asm_first_appear_for_character asm_thumbnail"),
        ("asm/character/mayo|paste",
            "asm_ability_appearance asm_ability_disappear asm_ability_idle_loop asm_first_appear_for_character asm_thumbnail"),
        ("asm/character/scheevoon|zipper", "asm_ability_appearance asm_first_appear_for_character asm_thumbnail"),
        ("asm/gimmick/flag/flag", "asm_target_disappear"),
        ("asm/gimmick/hoop", "get_hoop idle_loop pre_contact_loop"),
        ("asm/gimmick/obstacle/obstacle_air_curtain|obstacle_bunker", "asm_obstacle_action asm_obstacle_guide_idle_loop asm_obstacle_idle_loop"),
        ("asm/gimmick/obstacle/obstacle_curve", "asm_obstacle_guide_idle_loop asm_obstacle_idle_loop"),
        ("asm/gimmick/obstacle/obstacle_damage", "asm_obstacle_action asm_obstacle_guide_idle_loop asm_obstacle_idle"),
        ("asm/gimmick/obstacle/obstacle_dash|obstacle_jump|obstacle_kick", "asm_obstacle_action asm_obstacle_guide_idle_loop asm_obstacle_idle_loop"),
        ("asm/gimmick/obstacle/obstacle_pillar", "asm_obstacle_action"),
        ("asm/gimmick/obstacle/obstacle_turntable", "asm_obstacle_action asm_obstacle_guide_idle_loop asm_obstacle_idle"),
        ("asm/gimmick/obstacle/obstacle_warp_blue|obstacle_warp_red", "asm_obstacle_action asm_obstacle_guide_idle_loop asm_obstacle_idle_loop"),
        ("asm/gimmick/start_point", "asm_idle_loop"),
        ("asm/gimmick/target/character_ability_bobongo|character_ability_gorongbo|character_ability_mayo|" +
            "character_ability_paste|character_ability_scheevoon|character_ability_zipper",
            "asm_item_popup_idle"),
        ("asm/gimmick/target/flag|free_target_large|free_target_middle|free_target_small",
            "asm_target_disappear asm_target_idle_loop asm_target_pre_contact_loop"),
        ("asm/gimmick/target/target_fire",
            "asm_ability_appearance asm_ability_disappear asm_ability_idle_loop asm_item_popup_idle asm_target_disappear asm_target_idle_loop " +
            "asm_target_pre_contact_loop"),
        ("asm/gimmick/target/target_jump",
            "asm_ability_appearance asm_ability_disappear asm_item_popup_idle asm_target_disappear asm_target_idle_loop " +
            "asm_target_pre_contact_loop"),
        ("asm/gimmick/target/target_parachute|target_shelter|target_skate|target_top",
            "asm_ability_appearance asm_ability_disappear asm_ability_idle_loop asm_item_popup_idle asm_target_disappear asm_target_idle_loop " +
            "asm_target_pre_contact_loop"),
        ("asm/hint/tessarunvald/ability", "00000001 00000002 00000003 00000004 00000005 00000006 fire jump parachute shelter skate top"),
        ("asm/hint/tessarunvald/obstacle", "air_curtain bunker conveyor curve damage dash jump kick turntable warp_blue warp_red"),
        ("asm/ingame",
            "asm_aim asm_appear_for_cup asm_camera_for_cup asm_cup_appearance asm_cup_in asm_cup_leave asm_fade_in asm_fade_out asm_game_over " +
            "asm_game_start asm_hole_diving asm_hole_in_one asm_shoot asm_vacuumcup asm_water_hazard"),
        ("asm/ingame/effect", "bound_bumper bound_ground bound_pole burn dust_ground get_hoop grounder"),
        ("asm/item/bigcup", "asm_item_appearance asm_item_disappear asm_item_idle_loop asm_item_idle_to_disappear asm_item_popup_idle asm_thumbnail"),
        ("asm/item/common", "asm_item_use"),
        ("asm/item/compass|find_cup|long_guide", "asm_item_appearance asm_item_disappear asm_item_idle_loop asm_item_popup_idle asm_thumbnail"),
        ("asm/item/power_up", "asm_item_appearance asm_item_popup_idle asm_thumbnail"),
        ("asm/item/radar", "asm_item_appearance asm_item_disappear asm_item_idle_loop asm_item_popup_idle asm_thumbnail"),
        ("asm/item/recovery", "asm_item_appearance asm_item_popup_idle asm_thumbnail"),
        ("asm/item/timer", "asm_item_appearance asm_item_disappear asm_item_idle_loop asm_item_popup_idle asm_thumbnail"),
        ("asm/item/vacuumcup",
            "asm_item_appearance asm_item_disappear asm_item_idle_loop asm_item_idle_to_disappear asm_item_popup_idle asm_thumbnail"),
        ("asm/reward/coin|life|ruby", "asm_thumbnail"),
        ("asm/wind", "breeze_high breeze_low breeze_mid"),
    ];

    /// <summary>The paths with their extensions; null before <see cref="Init"/> and after <see cref="Term"/>.</summary>
    public string[]? files { get; private set; }

    /// <summary>
    /// The rows must keep two rules for this to work. Alternatives may stand only in the last
    /// folder, since the cut is made at the last slash: "a/b|c/d" would get the parent "a/b|c/" and
    /// keep the bar in its path. Names are split at single spaces, so a literal that goes on in the
    /// next line has to end with a space, or two names would run together; two spaces in a row
    /// would yield an empty name and a path such as "a/b/.asm". A second call builds an equal list
    /// in a new array.
    /// </summary>
    public bool Init()
    {
        // For "asm/character/mayo|paste" the parent is "asm/character/", with its slash, and the
        // rest splits into "mayo" and "paste". Its five names make ten paths, the five of mayo
        // first, beginning with "asm/character/mayo/asm_ability_appearance.asm". A row without a
        // bar goes the same way with one folder: "model/character" has the parent "model/", which
        // passes the test for models only because the slash is kept. The paths follow the order of
        // the rows, and duplicates are not removed, so a name entered twice would also be counted
        // twice by DebugAids.
        files =
        [
            .. from row in kInventory
               let parent = row.Folders[..(row.Folders.LastIndexOf('/') + 1)]
               from folder in row.Folders[parent.Length..].Split('|')
               from name in row.Names.Split(' ')
               select $"{parent}{folder}/{name}{(parent.StartsWith("model/") ? kModelExtension : kTemplateExtension)}",
        ];
        // No step above reports a failure, so the result says nothing about the rows: a mistyped
        // name shows up as a wrong path, not as false.
        return true;
    }

    /// <summary>
    /// Drops only the expanded list; the static table stays, so Init can build the list again. A
    /// reader that skips the null check, as DebugAids does right after Init, would throw if it came
    /// after this call.
    /// </summary>
    public bool Term()
    {
        files = null;
        return true;
    }
}
