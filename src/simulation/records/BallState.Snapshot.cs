namespace rna.tessarunvald.simulation;

public partial struct Ball
{
    const short kPhysicalId = 7015;

    // The ball, its character and its abilities.
    static readonly Snapshot<Ball> kHead = new Snapshot<Ball>()
        .Add(4008, (ref b) => ref b.index)
        .Add(4010, (ref b) => ref b.life)
        .Add(4007, (ref b) => ref b.diameter)
        .Add(4012, (ref b) => ref b.radius)
        .Add(4013, (ref b) => ref b.state)
        .Add(4014, (ref b) => ref b.success_cup)
        .Add(4002, (ref b) => ref b.calc_time)
        .Add(4015, (ref b) => ref b.tot_time)
        .Add(4011, (ref b) => ref b.occupied_territory)
        .Add(4009, (ref b) => ref b.last_occupied_territory)
        .Add(4001, (ref b) => ref b.acquired_target)
        .Add(4003, (ref b) => ref b.combo_territory)
        .Add(4004, (ref b) => ref b.continue_count)
        .Add(4006, (ref b) => ref b.continue_with_ad_count)
        .Add(4005, (ref b) => ref b.continue_id)
        .Add(2002, (ref b) => ref b.character.offset_position)
        .Add(2001, (ref b) => ref b.character.offset_orientation)
        .Add(2003, (ref b) => ref b.character.character_scale)
        .Add(2006, (ref b) => ref b.character.target_position)
        .Add(2007, (ref b) => ref b.character.target_scale)
        .Add(2005, (ref b) => ref b.character.target_offset_position)
        .Add(2004, (ref b) => ref b.character.target_offset_orientation)
        .Add(4, (ref b) => ref b.ability.base_ability)
        .Add(18, (ref b) => ref b.ability.has_ability_id)
        .Add(19, (ref b) => ref b.ability.has_ability_order)
        .Add(2, (ref b) => ref b.ability.active_ability)
        .Add(7, (ref b) => ref b.ability.character_ability_id)
        .Add(3, (ref b) => ref b.ability.active_character_ability)
        .Add(1, (ref b) => ref b.ability.ability_order)
        .Add(11, (ref b) => ref b.ability.first_ability_id)
        .Add(24, (ref b) => ref b.ability.latest_ability_id)
        .Add(8, (ref b) => ref b.ability.current_ability_id)
        .Add(9, (ref b) => ref b.ability.current_ability_time)
        .Add(30, (ref b) => ref b.ability.time_step)
        .Add(21, (ref b) => ref b.ability.horizontal_power)
        .Add(34, (ref b) => ref b.ability.vertical_power)
        .Add(22, (ref b) => ref b.ability.horizontal_spin_power)
        .Add(35, (ref b) => ref b.ability.vertical_spin_power)
        .Add(27, (ref b) => ref b.ability.real_horizontal_spin_power)
        .Add(28, (ref b) => ref b.ability.real_vertical_spin_power)
        .Add(17, (ref b) => ref b.ability.ground_spin_power)
        .Add(6, (ref b) => ref b.ability.bound_straight_power)
        .Add(5, (ref b) => ref b.ability.bound_side_power)
        .Add(15, (ref b) => ref b.ability.first_horizontal_spin)
        .Add(16, (ref b) => ref b.ability.first_vertical_spin)
        .Add(14, (ref b) => ref b.ability.first_ground_spin_power)
        .Add(13, (ref b) => ref b.ability.first_bound_straight_power)
        .Add(12, (ref b) => ref b.ability.first_bound_side_power)
        .Add(26, (ref b) => ref b.ability.operating)
        .Add(32, (ref b) => ref b.ability.touched_world_position)
        .Add(31, (ref b) => ref b.ability.touched)
        .Add(20, (ref b) => ref b.ability.has_operation)
        .Add(23, (ref b) => ref b.ability.is_left_operation)
        .Add(33, (ref b) => ref b.ability.use_character_ability)
        .Add(10, (ref b) => ref b.ability.direction_to_activate)
        .Add(29, (ref b) => ref b.ability.state)
        .Add(25, (ref b) => ref b.ability.mask);

    /// <summary>Written three times, for the start, the step before and now.</summary>
    static readonly Snapshot<Ball> kPhysical = new Snapshot<Ball>()
        .Add(kPhysicalId, (ref b) => ref b.active_physical_id)
        .Add(7026, (ref b) => ref Active(ref b).state)
        .Add(7020, (ref b) => ref Active(ref b).physical_state)
        .Add(7021, (ref b) => ref Active(ref b).position)
        .Add(7018, (ref b) => ref Active(ref b).orientation)
        .Add(7010, (ref b) => ref Active(ref b).front)
        .Add(7023, (ref b) => ref Active(ref b).right)
        .Add(7027, (ref b) => ref Active(ref b).up)
        .Add(7016, (ref b) => ref Active(ref b).linear_velocity)
        .Add(7017, (ref b) => ref Active(ref b).linear_velocity_length)
        .Add(7009, (ref b) => ref Active(ref b).external_linear_velocity)
        .Add(7013, (ref b) => ref Active(ref b).horizontal_velocity)
        .Add(7014, (ref b) => ref Active(ref b).horizontal_velocity_length)
        .Add(7011, (ref b) => ref Active(ref b).horizontal_direction)
        .Add(7012, (ref b) => ref Active(ref b).horizontal_orientation)
        .Add(7008, (ref b) => ref Active(ref b).duration)
        .Add(7001, (ref b) => ref Active(ref b).brake_power)
        .Add(7002, (ref b) => ref Active(ref b).brake_velocity)
        .Add(7022, (ref b) => ref Active(ref b).restitution_ratio)
        .Add(7024, (ref b) => ref Active(ref b).spin.horizontal_power)
        .Add(7025, (ref b) => ref Active(ref b).spin.vertical_power)
        .Add(7006, (ref b) => ref Active(ref b).contact.user_count)
        .Add(7007, (ref b) => ref Active(ref b).contact.user_impact)
        .Add(7005, (ref b) => ref Active(ref b).contact.attribute)
        .Add(7019, (ref b) => ref Active(ref b).over_ground)
        .Add(7004, (ref b) => ref Active(ref b).climbing_height_as_reference)
        .Add(7003, (ref b) => ref Active(ref b).climbing_height);

    // Obstacles, the aim, items and counters.
    static readonly Snapshot<Ball> kTail = new Snapshot<Ball>()
        .Add(6006, (ref b) => ref b.obstacle.force_physical)
        .Add(6005, (ref b) => ref b.obstacle.force_character_orientation)
        .Add(6011, (ref b) => ref b.obstacle.obstacle_character_orientation)
        .Add(6007, (ref b) => ref b.obstacle.last_contact_obstacle_index)
        .Add(6008, (ref b) => ref b.obstacle.last_contact_obstacle_type)
        .Add(6001, (ref b) => ref b.obstacle.after_contact_point)
        .Add(6012, (ref b) => ref b.obstacle.sample_contact_obstacle)
        .Add(6004, (ref b) => ref b.obstacle.exclusion_gravity)
        .Add(6002, (ref b) => ref b.obstacle.contact_warp_index)
        .Add(6009, (ref b) => ref b.obstacle.next_warp_index)
        .Add(6003, (ref b) => ref b.obstacle.contact_warp_position)
        .Add(6010, (ref b) => ref b.obstacle.next_warp_position)
        .Add(6013, (ref b) => ref b.obstacle.warp_velocity)
        .Add(1003, (ref b) => ref b.aim.position)
        .Add(1001, (ref b) => ref b.aim.direction)
        .Add(1005, (ref b) => ref b.aim.selected_base_ability)
        .Add(1002, (ref b) => ref b.aim.horizontal_spin)
        .Add(1006, (ref b) => ref b.aim.vertical_spin)
        .Add(1004, (ref b) => ref b.aim.power)
        .Add(5001, (ref b) => ref b.item.ability_id)
        .Add(5003, (ref b) => ref b.item.used)
        .Add(5002, (ref b) => ref b.item.cheat_power)
        .Add(5004, (ref b) => ref b.item.used_item_ids)
        .Add(5005, (ref b) => ref b.item.active_item_ids)
        .Add(5006, (ref b) => ref b.item.active_item_turns)
        .Add(3036, (ref b) => ref b.game.turn)
        .Add(3030, (ref b) => ref b.game.stroke_count)
        .Add(3005, (ref b) => ref b.game.contact_bumper_count)
        .Add(3006, (ref b) => ref b.game.contact_ground_count)
        .Add(3004, (ref b) => ref b.game.contact_bound_count)
        .Add(3008, (ref b) => ref b.game.continue_count)
        .Add(3009, (ref b) => ref b.game.continue_ids)
        .Add(3010, (ref b) => ref b.game.continue_token)
        .Add(3007, (ref b) => ref b.game.continue_advertisement_count)
        .Add(3019, (ref b) => ref b.game.current_play_ability_count)
        .Add(3035, (ref b) => ref b.game.total_play_ability_count)
        .Add(3017, (ref b) => ref b.game.current_ground_yale_count)
        .Add(3013, (ref b) => ref b.game.current_air_yale_count)
        .Add(3014, (ref b) => ref b.game.current_bound_yale_count)
        .Add(3012, (ref b) => ref b.game.current_acquired_target_count)
        .Add(3032, (ref b) => ref b.game.total_acquired_target_count)
        .Add(3002, (ref b) => ref b.game.all_acquired_target)
        .Add(3015, (ref b) => ref b.game.current_destroy_obstacle_count)
        .Add(3024, (ref b) => ref b.game.latest_activate_obstacle_id)
        .Add(3001, (ref b) => ref b.game.air_activate_obstacle_combo_count)
        .Add(3025, (ref b) => ref b.game.now_physical_state)
        .Add(3029, (ref b) => ref b.game.prev_physical_state)
        .Add(3011, (ref b) => ref b.game.cupin_ability_id)
        .Add(3023, (ref b) => ref b.game.latest_ability_id)
        .Add(3027, (ref b) => ref b.game.only_ability)
        .Add(3028, (ref b) => ref b.game.only_ability_id)
        .Add(3031, (ref b) => ref b.game.strongest_side_spin_stroke_count)
        .Add(3037, (ref b) => ref b.game.weak_shoot_stroke_count)
        .Add(3018, (ref b) => ref b.game.current_moving_distance)
        .Add(3034, (ref b) => ref b.game.total_moving_distance)
        .Add(3016, (ref b) => ref b.game.current_ground_spin_distance)
        .Add(3021, (ref b) => ref b.game.jump_ob)
        .Add(3022, (ref b) => ref b.game.jump_ob_count)
        .Add(3020, (ref b) => ref b.game.height_as_reference)
        .Add(3026, (ref b) => ref b.game.ob_point)
        .Add(3033, (ref b) => ref b.game.total_bound_time)
        .Add(3003, (ref b) => ref b.game.calculate_bound_time)
        .Add(3038, (ref b) => ref b.game.played_grounder_count)
        .Add(3039, (ref b) => ref b.game.played_top_or_back_spin_count)
        .Add(3040, (ref b) => ref b.game.played_side_spin_count);

    static ref Physical Active(ref Ball ball)
    {
        if (ball.active_physical_id == Physicals.Start) return ref ball.start_physical;
        if (ball.active_physical_id == Physicals.Prev) return ref ball.prev_physical;
        return ref ball.now_physical;
    }

    public readonly bool ToBinary(short version, out byte[] binary)
    {
        var ball = this;
        // Tokens are secrets of the session, and a snapshot ends up on the disk.
        ball.game.continue_token = [];
        return Snapshot<Ball>.ToBinary(kFormat, version, out binary, file =>
        {
            kHead.Write(file, ball);
            for (var id = Physicals.Start; id <= Physicals.Now; id++) kPhysical.Write(file, ball with { active_physical_id = id });
            kTail.Write(file, ball);
        });
    }

    /// <summary>False for a tag of something else, and for a physical record that does not exist.</summary>
    public static bool ReadElement(short tag, kx.core.BinaryStream stream, ref Ball ball) =>
        (kHead.Take(tag, stream, ref ball) || kPhysical.Take(tag, stream, ref ball) || kTail.Take(tag, stream, ref ball)) &&
        ball.active_physical_id is >= Physicals.Start and <= Physicals.Now;
}
