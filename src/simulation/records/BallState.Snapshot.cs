/*
 * Saves a ball as a stream of tagged values and restores it one value at a time. Three tables pair
 * a tag with a lambda that returns a ref to a field, so one entry serves both directions: ToBinary
 * reads through the ref, and ReadElement fills the field through it. The head and tail tables are
 * written once, the motion table once per Physical record. The records share their tags, so
 * active_physical_id, which Active turns into a record, tells them apart. ReadElement therefore
 * depends on state left in the ball by earlier calls, and elements must be read in the order they
 * were written.
 */
using dna.tessarunvald.simulation;

namespace rna.tessarunvald.simulation;

public partial struct Ball
{
    // The ball, its character and its abilities.
    static readonly Snapshot<Ball> kHead = new Snapshot<Ball>()
        .Add(BallTags.InfoIndex, (ref b) => ref b.index)
        .Add(BallTags.InfoLife, (ref b) => ref b.life)
        .Add(BallTags.InfoDiameter, (ref b) => ref b.diameter)
        .Add(BallTags.InfoRadius, (ref b) => ref b.radius)
        .Add(BallTags.InfoState, (ref b) => ref b.state)
        .Add(BallTags.InfoSuccessCup, (ref b) => ref b.success_cup)
        .Add(BallTags.InfoCalcTime, (ref b) => ref b.calc_time)
        .Add(BallTags.InfoTotalTime, (ref b) => ref b.tot_time)
        .Add(BallTags.InfoOccupiedTerritory, (ref b) => ref b.occupied_territory)
        .Add(BallTags.InfoLastOccupiedTerritory, (ref b) => ref b.last_occupied_territory)
        .Add(BallTags.InfoAcquiredTarget, (ref b) => ref b.acquired_target)
        .Add(BallTags.InfoComboTerritory, (ref b) => ref b.combo_territory)
        .Add(BallTags.InfoContinueCount, (ref b) => ref b.continue_count)
        .Add(BallTags.InfoContinueWithAdCount, (ref b) => ref b.continue_with_ad_count)
        .Add(BallTags.InfoContinueIds, (ref b) => ref b.continue_id)
        .Add(BallTags.CharacterOffsetPosition, (ref b) => ref b.character.offset_position)
        .Add(BallTags.CharacterOffsetOrientation, (ref b) => ref b.character.offset_orientation)
        .Add(BallTags.CharacterScale, (ref b) => ref b.character.character_scale)
        .Add(BallTags.CharacterTargetPosition, (ref b) => ref b.character.target_position)
        .Add(BallTags.CharacterTargetScale, (ref b) => ref b.character.target_scale)
        .Add(BallTags.CharacterTargetOffsetPosition, (ref b) => ref b.character.target_offset_position)
        .Add(BallTags.CharacterTargetOffsetOrientation, (ref b) => ref b.character.target_offset_orientation)
        .Add(BallTags.AbilityBaseAbility, (ref b) => ref b.ability.base_ability)
        .Add(BallTags.AbilityHasAbilityId, (ref b) => ref b.ability.has_ability_id)
        .Add(BallTags.AbilityHasAbilityOrder, (ref b) => ref b.ability.has_ability_order)
        .Add(BallTags.AbilityActiveAbility, (ref b) => ref b.ability.active_ability)
        .Add(BallTags.AbilityCharacterAbilityId, (ref b) => ref b.ability.character_ability_id)
        .Add(BallTags.AbilityActiveCharacterAbility, (ref b) => ref b.ability.active_character_ability)
        .Add(BallTags.AbilityAbilityOrder, (ref b) => ref b.ability.ability_order)
        .Add(BallTags.AbilityFirstAbilityId, (ref b) => ref b.ability.first_ability_id)
        .Add(BallTags.AbilityLatestAbilityId, (ref b) => ref b.ability.latest_ability_id)
        .Add(BallTags.AbilityCurrentAbilityId, (ref b) => ref b.ability.current_ability_id)
        .Add(BallTags.AbilityCurrentAbilityTime, (ref b) => ref b.ability.current_ability_time)
        .Add(BallTags.AbilityTimeStep, (ref b) => ref b.ability.time_step)
        .Add(BallTags.AbilityHorizontalPower, (ref b) => ref b.ability.horizontal_power)
        .Add(BallTags.AbilityVerticalPower, (ref b) => ref b.ability.vertical_power)
        .Add(BallTags.AbilityHorizontalSpinPower, (ref b) => ref b.ability.horizontal_spin_power)
        .Add(BallTags.AbilityVerticalSpinPower, (ref b) => ref b.ability.vertical_spin_power)
        .Add(BallTags.AbilityRealHorizontalSpinPower, (ref b) => ref b.ability.real_horizontal_spin_power)
        .Add(BallTags.AbilityRealVerticalSpinPower, (ref b) => ref b.ability.real_vertical_spin_power)
        .Add(BallTags.AbilityGroundSpinPower, (ref b) => ref b.ability.ground_spin_power)
        .Add(BallTags.AbilityBoundStraightPower, (ref b) => ref b.ability.bound_straight_power)
        .Add(BallTags.AbilityBoundSidePower, (ref b) => ref b.ability.bound_side_power)
        .Add(BallTags.AbilityFirstHorizontalSpin, (ref b) => ref b.ability.first_horizontal_spin)
        .Add(BallTags.AbilityFirstVerticalSpin, (ref b) => ref b.ability.first_vertical_spin)
        .Add(BallTags.AbilityFirstGroundSpinPower, (ref b) => ref b.ability.first_ground_spin_power)
        .Add(BallTags.AbilityFirstBoundStraightPower, (ref b) => ref b.ability.first_bound_straight_power)
        .Add(BallTags.AbilityFirstBoundSidePower, (ref b) => ref b.ability.first_bound_side_power)
        .Add(BallTags.AbilityOperating, (ref b) => ref b.ability.operating)
        .Add(BallTags.AbilityTouchedWorldPosition, (ref b) => ref b.ability.touched_world_position)
        .Add(BallTags.AbilityTouched, (ref b) => ref b.ability.touched)
        .Add(BallTags.AbilityHasOperation, (ref b) => ref b.ability.has_operation)
        .Add(BallTags.AbilityIsLeftOperation, (ref b) => ref b.ability.is_left_operation)
        .Add(BallTags.AbilityUseCharacterAbility, (ref b) => ref b.ability.use_character_ability)
        .Add(BallTags.AbilityDirectionToActivate, (ref b) => ref b.ability.direction_to_activate)
        .Add(BallTags.AbilityState, (ref b) => ref b.ability.state)
        .Add(BallTags.AbilityMask, (ref b) => ref b.ability.mask);

    /// <summary>The motion of the ball. It is written three times: for the start, the step before and now.</summary>
    static readonly Snapshot<Ball> kPhysical = new Snapshot<Ball>()
        .Add(BallTags.PhysicalId, (ref b) => ref b.active_physical_id)
        .Add(BallTags.PhysicalState, (ref b) => ref Active(ref b).state)
        .Add(BallTags.PhysicalPhysicalState, (ref b) => ref Active(ref b).physical_state)
        .Add(BallTags.PhysicalPosition, (ref b) => ref Active(ref b).position)
        .Add(BallTags.PhysicalOrientation, (ref b) => ref Active(ref b).orientation)
        .Add(BallTags.PhysicalFront, (ref b) => ref Active(ref b).front)
        .Add(BallTags.PhysicalRight, (ref b) => ref Active(ref b).right)
        .Add(BallTags.PhysicalUp, (ref b) => ref Active(ref b).up)
        .Add(BallTags.PhysicalLinearVelocity, (ref b) => ref Active(ref b).linear_velocity)
        .Add(BallTags.PhysicalLinearVelocityLength, (ref b) => ref Active(ref b).linear_velocity_length)
        .Add(BallTags.PhysicalExternalLinearVelocity, (ref b) => ref Active(ref b).external_linear_velocity)
        .Add(BallTags.PhysicalHorizontalVelocity, (ref b) => ref Active(ref b).horizontal_velocity)
        .Add(BallTags.PhysicalHorizontalVelocityLength, (ref b) => ref Active(ref b).horizontal_velocity_length)
        .Add(BallTags.PhysicalHorizontalDirection, (ref b) => ref Active(ref b).horizontal_direction)
        .Add(BallTags.PhysicalHorizontalOrientation, (ref b) => ref Active(ref b).horizontal_orientation)
        .Add(BallTags.PhysicalDuration, (ref b) => ref Active(ref b).duration)
        .Add(BallTags.PhysicalBrakePower, (ref b) => ref Active(ref b).brake_power)
        .Add(BallTags.PhysicalBrakeVelocity, (ref b) => ref Active(ref b).brake_velocity)
        .Add(BallTags.PhysicalRestitutionRatio, (ref b) => ref Active(ref b).restitution_ratio)
        .Add(BallTags.PhysicalSpinHorizontalPower, (ref b) => ref Active(ref b).spin.horizontal_power)
        .Add(BallTags.PhysicalSpinVerticalPower, (ref b) => ref Active(ref b).spin.vertical_power)
        .Add(BallTags.PhysicalContactUserCount, (ref b) => ref Active(ref b).contact.user_count)
        .Add(BallTags.PhysicalContactUserImpact, (ref b) => ref Active(ref b).contact.user_impact)
        .Add(BallTags.PhysicalContactAttribute, (ref b) => ref Active(ref b).contact.attribute)
        .Add(BallTags.PhysicalOverGround, (ref b) => ref Active(ref b).over_ground)
        .Add(BallTags.PhysicalClimbingHeightAsReference, (ref b) => ref Active(ref b).climbing_height_as_reference)
        .Add(BallTags.PhysicalClimbingHeight, (ref b) => ref Active(ref b).climbing_height);

    // Obstacles, the aim, items and counters.
    static readonly Snapshot<Ball> kTail = new Snapshot<Ball>()
        .Add(BallTags.ObstacleForcePhysical, (ref b) => ref b.obstacle.force_physical)
        .Add(BallTags.ObstacleForceCharacterOrientation, (ref b) => ref b.obstacle.force_character_orientation)
        .Add(BallTags.ObstacleObstacleCharacterOrientation, (ref b) => ref b.obstacle.obstacle_character_orientation)
        .Add(BallTags.ObstacleLastContactObstacleIndex, (ref b) => ref b.obstacle.last_contact_obstacle_index)
        .Add(BallTags.ObstaclelastContactObstacleType, (ref b) => ref b.obstacle.last_contact_obstacle_type)
        .Add(BallTags.ObstacleAfterContactPoint, (ref b) => ref b.obstacle.after_contact_point)
        .Add(BallTags.ObstacleSampleContactObstacle, (ref b) => ref b.obstacle.sample_contact_obstacle)
        .Add(BallTags.ObstacleExclusionGravity, (ref b) => ref b.obstacle.exclusion_gravity)
        .Add(BallTags.ObstacleContactWarpIndex, (ref b) => ref b.obstacle.contact_warp_index)
        .Add(BallTags.ObstacleNextWarpIndex, (ref b) => ref b.obstacle.next_warp_index)
        .Add(BallTags.ObstacleContactWarpPosition, (ref b) => ref b.obstacle.contact_warp_position)
        .Add(BallTags.ObstacleNextWarpPosition, (ref b) => ref b.obstacle.next_warp_position)
        .Add(BallTags.ObstacleWarpVelocity, (ref b) => ref b.obstacle.warp_velocity)
        .Add(BallTags.AimPosition, (ref b) => ref b.aim.position)
        .Add(BallTags.AimDirection, (ref b) => ref b.aim.direction)
        .Add(BallTags.AimSelectedBaseAbility, (ref b) => ref b.aim.selected_base_ability)
        .Add(BallTags.AimHorizontalSpin, (ref b) => ref b.aim.horizontal_spin)
        .Add(BallTags.AimVerticalSpin, (ref b) => ref b.aim.vertical_spin)
        .Add(BallTags.AimPower, (ref b) => ref b.aim.power)
        .Add(BallTags.ItemAbilityId, (ref b) => ref b.item.ability_id)
        .Add(BallTags.ItemUsed, (ref b) => ref b.item.used)
        .Add(BallTags.ItemCheatPower, (ref b) => ref b.item.cheat_power)
        .Add(BallTags.ItemUsedItemIds, (ref b) => ref b.item.used_item_ids)
        .Add(BallTags.ItemActiveItemIds, (ref b) => ref b.item.active_item_ids)
        .Add(BallTags.ItemActiveItemTurns, (ref b) => ref b.item.active_item_turns)
        .Add(BallTags.GameTurn, (ref b) => ref b.game.turn)
        .Add(BallTags.GameStrokeCount, (ref b) => ref b.game.stroke_count)
        .Add(BallTags.GameContactBumperCount, (ref b) => ref b.game.contact_bumper_count)
        .Add(BallTags.GameContactGroundCount, (ref b) => ref b.game.contact_ground_count)
        .Add(BallTags.GameContactBoundCount, (ref b) => ref b.game.contact_bound_count)
        .Add(BallTags.GameContinueCount, (ref b) => ref b.game.continue_count)
        .Add(BallTags.GameContinueIds, (ref b) => ref b.game.continue_ids)
        .Add(BallTags.GameContinueToken, (ref b) => ref b.game.continue_token)
        .Add(BallTags.GameContinueAdvertisementCount, (ref b) => ref b.game.continue_advertisement_count)
        .Add(BallTags.GameCurrentPlayAbilityCount, (ref b) => ref b.game.current_play_ability_count)
        .Add(BallTags.GameTotalPlayAbilityCount, (ref b) => ref b.game.total_play_ability_count)
        .Add(BallTags.GameCurrentGroundYaleCount, (ref b) => ref b.game.current_ground_yale_count)
        .Add(BallTags.GameCurrentAirYaleCount, (ref b) => ref b.game.current_air_yale_count)
        .Add(BallTags.GameCurrentBoundYaleCount, (ref b) => ref b.game.current_bound_yale_count)
        .Add(BallTags.GameCurrentAcquiredTargetCount, (ref b) => ref b.game.current_acquired_target_count)
        .Add(BallTags.GameTotalAcquiredTargetCount, (ref b) => ref b.game.total_acquired_target_count)
        .Add(BallTags.GameAllAcquiredTarget, (ref b) => ref b.game.all_acquired_target)
        .Add(BallTags.GameCurrentDestroyObstacleCount, (ref b) => ref b.game.current_destroy_obstacle_count)
        .Add(BallTags.GameLatestActivateObstacleId, (ref b) => ref b.game.latest_activate_obstacle_id)
        .Add(BallTags.GameAirActivateObstacleComboCount, (ref b) => ref b.game.air_activate_obstacle_combo_count)
        .Add(BallTags.GameNowPhysicalState, (ref b) => ref b.game.now_physical_state)
        .Add(BallTags.GamePrevPhysicalState, (ref b) => ref b.game.prev_physical_state)
        .Add(BallTags.GameCupinAbilityId, (ref b) => ref b.game.cupin_ability_id)
        .Add(BallTags.GameLatestAbilityId, (ref b) => ref b.game.latest_ability_id)
        .Add(BallTags.GameOnlyAbility, (ref b) => ref b.game.only_ability)
        .Add(BallTags.GameOnlyAbilityId, (ref b) => ref b.game.only_ability_id)
        .Add(BallTags.GameStrongestSideSpinStrokeCount, (ref b) => ref b.game.strongest_side_spin_stroke_count)
        .Add(BallTags.GameWeakShootStrokeCount, (ref b) => ref b.game.weak_shoot_stroke_count)
        .Add(BallTags.GameCurrentMovingDistance, (ref b) => ref b.game.current_moving_distance)
        .Add(BallTags.GameTotalMovingDistance, (ref b) => ref b.game.total_moving_distance)
        .Add(BallTags.GameCurrentGroundSpinDistance, (ref b) => ref b.game.current_ground_spin_distance)
        .Add(BallTags.GameJumpOb, (ref b) => ref b.game.jump_ob)
        .Add(BallTags.GameJumpObCount, (ref b) => ref b.game.jump_ob_count)
        .Add(BallTags.GameHeightAsReference, (ref b) => ref b.game.height_as_reference)
        .Add(BallTags.GameObPoint, (ref b) => ref b.game.ob_point)
        .Add(BallTags.GameTotalBoundTime, (ref b) => ref b.game.total_bound_time)
        .Add(BallTags.GameCalculateBoundTime, (ref b) => ref b.game.calculate_bound_time)
        .Add(BallTags.GamePlayedGrounderCount, (ref b) => ref b.game.played_grounder_count)
        .Add(BallTags.GamePlayedTopOrBackSpinCount, (ref b) => ref b.game.played_top_or_back_spin_count)
        .Add(BallTags.GamePlayedSideSpinCount, (ref b) => ref b.game.played_side_spin_count);

    /// <summary>
    /// Picks the record that the entries of kPhysical work on, by the id that the ball carries at
    /// that moment. It returns a ref into the caller's own ball, not a copy, so a value stored
    /// through it lands in that ball; this is why the parameter must be a ref as well. The choice
    /// is made anew at each call, so changing active_physical_id redirects the whole table at once.
    /// </summary>
    static ref Physical Active(ref Ball ball)
    {
        // The id is compared as a plain value and nothing here changes it. Start is 0, so a ball
        // whose id was never set gives its start record. With Prev, which is 1, this test fails,
        // the next one matches, and the caller gets prev_physical.
        if (ball.active_physical_id == Physicals.Start) return ref ball.start_physical;
        if (ball.active_physical_id == Physicals.Prev) return ref ball.prev_physical;
        // Takes Now and any other number too: an id of 7 passes both tests above and ends here,
        // because a method that returns a ref has to name some record. The range is checked in
        // ReadElement instead, after the value is taken, which returns false while the id is
        // outside Start to Now. A fourth kind of record would need its own test here, or its
        // values would go to now_physical.
        return ref ball.now_physical;
    }

    /// <summary>
    /// Builds the snapshot from a copy of the ball and passes on both the result and the bytes of
    /// Snapshot.ToBinary. As a readonly method it can't assign to the fields of the live ball, so
    /// it can be called between steps without changing the simulation. Its counterpart is
    /// ReadElement, which takes a single tag and its value per call.
    /// </summary>
    public readonly bool ToBinary(short version, out byte[] binary)
    {
        // The copy is needed twice: a lambda inside a struct can't capture this, and the token
        // list must be replaced without touching the live ball. The copy is shallow, so its arrays
        // and lists are the same objects as those of the ball. That is why the list below is
        // swapped for a new one; calling Clear on it would empty the list of the running game too.
        // For the same reason the writing code must not change the contents of any collection.
        var ball = this;
        // Tokens are secrets of the session, and a snapshot ends up on the disk.
        ball.game.continue_token = [];
        // The lambda captures the local copy, so the token list has to be replaced before this
        // call for the writer to see the empty one. The version is only handed on together with
        // kFormat: the lambda writes the same three tables whatever its value, so a layout that
        // differs by version would need a choice made inside it.
        return Snapshot<Ball>.ToBinary(kFormat, version, out binary, file =>
        {
            // Holds the values that exist once per ball, up to the abilities. None of these
            // entries goes through Active, so it doesn't matter which id the ball carries here. On
            // reading, though, the range check in ReadElement applies to them as well, so the ball
            // being filled must already hold an id from Start to Now; a default ball does, with 0.
            kHead.Write(file, ball);
            // Runs for the ids 0, 1 and 2, the last one included. Each pass writes a copy that
            // differs only in active_physical_id, so Active leads the same table to
            // start_physical, then prev_physical, then now_physical, and ball keeps its own id.
            // PhysicalId is the first entry of the table because a reader must know the record
            // before its values: after id 1, a PhysicalPosition goes to prev_physical until the
            // next id arrives. Once all three are read, the ball is left with Now.
            for (var id = Physicals.Start; id <= Physicals.Now; id++) kPhysical.Write(file, ball with { active_physical_id = id });
            // Finishes with the values that again exist once per ball. A field is saved only if
            // one of the tables names it. Those without an entry, such as rigidbody_id, contact,
            // yale, acting, both phase delegates, ability.active and game.last_rebound, are not in
            // the snapshot, and whoever restores a ball has to supply them. A new field needs a
            // tag that no other entry uses, since ReadElement stops at the first table that takes
            // the tag.
            kTail.Write(file, ball);
        });
    }

    /// <summary>False for a tag of something else, and for a physical record that does not exist.</summary>
    public static bool ReadElement(short tag, kx.core.BinaryStream stream, ref Ball ball) =>
        (kHead.Take(tag, stream, ref ball) || kPhysical.Take(tag, stream, ref ball) || kTail.Take(tag, stream, ref ball)) &&
        ball.active_physical_id is >= Physicals.Start and <= Physicals.Now;
}
