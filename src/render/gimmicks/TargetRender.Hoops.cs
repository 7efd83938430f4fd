/*
 * Gives targets a turning hoop and runs the effects when one is taken. CreateASMTerritoryPhase
 * fills a fixed pool of slots, each with a burst and a spark sequence, and CreateTerritory builds
 * the hoop of one target. ModelProcessPhase turns the hoops and keeps them above their targets
 * until PlayTerritory claims a slot and hangs the hoop under its burst sequence.
 * TerritoryProcessPhase then flies the spark to the counter. Free releases the slot, and the hoop
 * must return under level_root before it turns again.
 */
using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.level;

// The hoops: they turn around their targets, burst when they are taken, and send a spark to the counter of the HUD.
public sealed partial class TargetRender
{
    const string kHoopDisappear = "asm/gimmick/hoop/get_hoop", kHoopGet = "asm/ingame/effect/get_hoop";
    const float kHoopLift = 0.3f;
    /// <summary>When the spark arrives at the counter, and when its effect ends, in seconds after the hoop was taken.</summary>
    const double kGetFlightTime = 1, kGetLifeTime = 1.1;

    /// <summary>The effects of one taken hoop. A slot serves once in each attempt.</summary>
    sealed class ASMTerritory(Sequence disappear, asm.Player disappear_player, Sequence get, asm.Player get_player)
    {
        public readonly Sequence disappear = disappear, get = get;
        public readonly asm.Player disappear_player = disappear_player, get_player = get_player;
        /// <summary>
        /// used stays set after the spark has ended, until Free clears it; get_enabled covers only
        /// the time in which the spark is moved.
        /// </summary>
        public bool used, get_enabled;
        public double get_time;
        public Vec3 get_start_point;
    }

    readonly List<ASMTerritory> asm_territories_ = [];

    bool CreateASMTerritoryPhase(double time_step, out bool completed)
    {
        // The pool stays empty without sequences, so PlayTerritory finds no slot and returns
        // false.
        if (!option_.HasFlag(Options.ASM)) return completed = true;
        WaitForASMManagerPhase(time_step, out completed);
        // While the manager is not ready, completed is false, the loop is skipped and the result
        // is true: still waiting, not failed.
        while (completed && asm_territories_.Count < kCapacityASMTerritory)
        {
            if (CreateASM(kHoopDisappear) is not { } disappear || CreatePlayer(disappear) is not { } disappear_player
                || CreateASM(kHoopGet) is not { } get || CreatePlayer(get) is not { } get_player) return false;
            asm_territories_.Add(new(disappear, disappear_player, get, get_player));
        }
        return true;
    }

    void CreateTerritory(Target target)
    {
        target.territory = CreateTargetModel(kHoop, kHoopController, target);
        if (target.territory == null) return;
        target.territory_motion = new();
        target.territory_motion.Init(target.territory.model);
        target.parent_target_transform = target.model!.model!.Child("trans") ?? target.model.model;
        // NextSingle lies from 0 up to but not including 1, so speeds run from 80 to just under
        // 100 and neighbouring hoops drift out of step. A draw of 0.5 gives 90.
        target.rotate_speed = 80 + 20 * Random.Shared.NextSingle();
        PlayTerritoryMotion(kTerritoryIdleMotions, target);
    }

    static void PlayTerritoryMotion(string motion, Target target)
    {
        // Asking again for the running motion does not restart it. InitialState sets latest_motion
        // to null to get past this check.
        if (target.territory_motion == null || motion == target.latest_motion) return;
        target.territory_motion.PlayMotion(motion);
        target.latest_motion = motion;
    }

    bool ModelProcessPhase(double time_step, out bool completed)
    {
        for (var i = 0; i < targets_.Count; i++)
        {
            var target = targets_.GetAt(i).Value;
            // A hoop that was taken belongs to its sequence.
            if (target.territory?.model is not { } hoop || hoop.Parent != level_root) continue;
            // At 90 degrees a second, a step of 0.1 s turns the hoop by 9 degrees. Normalizing
            // keeps rounding errors from building up over many steps.
            hoop.Rotation = (hoop.Rotation * Quaternion.About(Vec3.Up, target.rotate_speed * (float)time_step)).Normalized;
            FollowTarget(target);
            target.territory_motion!.Process();
        }
        return completed = true;
    }

    /// <summary>
    /// Without a hoop the right side is not evaluated, so parent_target_transform may be null then.
    /// The lift is added in world space, before the conversion to level_root.
    /// </summary>
    void FollowTarget(Target target) =>
        target.territory?.model!.Position = level_root!.PointFromWorld(target.parent_target_transform!.WorldPosition + Vec3.Up * kHoopLift);

    bool PlayTerritory(kx.lowlevelrender.Model? territory)
    {
        if (territory?.model is not { } hoop || asm_territories_.Find(slot => !slot.used) is not { } slot) return false;
        slot.get_time = 0;
        // Read before the hoop is moved under the sequence below; it stays the fixed start of the
        // spark's flight.
        slot.get_start_point = hoop.WorldPosition;
        Place(slot.disappear, hoop.WorldPosition, hoop.WorldRotation);
        Place(slot.get, hoop.WorldPosition, Quaternion.Identity);
        if (!asmmanager_!.PlayASM(slot.disappear_player, kPlay)) return false;
        if (slot.disappear.root.Find("hoop/trans") is { } trans)
        {
            // Leaving level_root also makes ModelProcessPhase pass over this hoop. With its own
            // transform reset, the hoop moves just as the sequence's node does.
            hoop.SetParent(trans, keepWorld: false);
            hoop.Position = Vec3.Zero;
            hoop.Rotation = Quaternion.Identity;
            hoop.Scale = Vec3.One;
        }
        slot.get_enabled = asmmanager_.PlayASM(slot.get_player, kPlay);
        slot.used = true;
        return true;
    }

    static void Free(ASMTerritory slot)
    {
        if (!slot.used) return;
        slot.disappear_player.Stop();
        slot.get_player.Stop();
        slot.disappear.SetActive(false);
        slot.get.SetActive(false);
        slot.used = slot.get_enabled = false;
    }

    bool TerritoryProcessPhase(double time_step, out bool completed)
    {
        foreach (var slot in asm_territories_)
        {
            if (!slot.get_enabled) continue;
            // Tested before the time is advanced, so the spark stops in the step after the limit
            // is reached. Between 1 and 1.1 s it rests on the counter, because the fraction below
            // is held at 1.
            if (slot.get_time >= kGetLifeTime)
            {
                slot.get_player.Stop();
                slot.get_enabled = false;
                continue;
            }
            slot.get_time += time_step;
            // Asked anew in each step, so the flight bends towards a counter or camera that moves.
            // If no point is found, the spark stays where it was.
            if (TryGetCounterPoint(slot.get_start_point, out var counter))
                slot.get.root.WorldPosition = Vec3.Lerp(slot.get_start_point, counter, (float)Math.Min(slot.get_time / kGetFlightTime, 1));
        }
        return completed = true;
    }

    /// <summary>The point that the game's camera sees behind the ring counter of the HUD, as far away as a given one.</summary>
    bool TryGetCounterPoint(Vec3 start, out Vec3 point)
    {
        point = start;
        if (coms == null || hud_camera == null || !coms.TryGet<Framework>(COMs.RenderFramework, out var framework)
            || !framework.GetCamera(out var camera)
            || !coms.TryGet<ui.game.hud00.Target>(COMs.UIGameHUD00Target, out var counter)
                || !counter.GetArrowWorldPoint(out var arrow)) return false;
        // X and Y come from the HUD camera and the depth from the game's camera. For a start 12
        // deep, the result lies 12 deep behind the counter.
        point = camera.ScreenToWorld(hud_camera.WorldToScreen(arrow) with { Z = camera.WorldToScreen(start).Z });
        return true;
    }
}
