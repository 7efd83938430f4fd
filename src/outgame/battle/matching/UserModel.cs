using act.outgame.battle;
using multiplay;
using Zarvo.Engine;
using Render = com.character.Render;

namespace com.outgame.battle.common;

/// <summary>The characters of a room's players, each in its team's half of the stadium.</summary>
public class UserModel : Component
{
    readonly List<Unit> unit_list_ = [];
    int capacity_;

    /// <summary>User id, team and character.</summary>
    public readonly record struct UnitIds(int id_, int team_, int chara_id_)
    {
        public UnitIds(RoomInfo.PlayerData player) : this(player.userid_, player.teamid_, player.characterid_) { }
    }

    public IReadOnlyList<Unit> unit_list => unit_list_;

    /// <summary>Makes room for so many players. False on a second call.</summary>
    public bool CreateModelList(int num)
    {
        if (capacity_ >= 1) return false;
        capacity_ = num;
        return capacity_ >= 1;
    }

    /// <summary>Begins to load a player's character. False when all places are taken.</summary>
    public bool Request(UnitIds player, Action<Unit> on_loaded)
    {
        if (unit_list_.Count >= capacity_) return false;
        unit_list_.Add(new(player, on_loaded));
        return true;
    }

    public bool Remove(int id)
    {
        var unit = unit_list_.Find(unit => unit.ids_.id_ == id);
        unit?.Term();
        return unit != null && unit_list_.Remove(unit);
    }

    protected override void Process()
    {
        foreach (var unit in unit_list_) unit.Process();
    }

    protected override void Term()
    {
        foreach (var unit in unit_list_) unit.Term();
        unit_list_.Clear();
    }

    /// <summary>One player's character.</summary>
    public sealed class Unit
    {
        /// <summary>The height of the turf on which it stands.</summary>
        public const float GroundY = 1.35f;

        // A model is 1 wide, and its origin is its middle.
        const float kScale = 1.45f, kMiddleAboveFeet = 0.5f;
        /// <summary>Degrees by which it leans towards the camera, which looks up at it.</summary>
        const float kLean = 18;

        readonly Render model_ = new();
        Action<Unit>? on_loaded_;

        internal Unit(UnitIds ids, Action<Unit> on_loaded)
        {
            ids_ = ids;
            on_loaded_ = on_loaded;
            model_.RequestInitCreateRender(ids.chara_id_, Render.MaterialModes.Unknown, null);
        }

        public UnitIds ids_ { get; }
        public bool is_shown => model_.model?.model?.Active == true;

        /// <summary>Shows it in its idle motion. False before it has loaded.</summary>
        public bool SetModelOffsetX(float x)
        {
            if (model_.model?.model is not { } node || model_.motion is not { } motion) return false;
            node.Position = new(x, GroundY + kMiddleAboveFeet * kScale, 0);
            node.Scale = Vec3.One * kScale;
            node.Active = true;
            node.Angles = new(kLean, 0, 0);
            motion.PlayLoopMotion("idle00_loop");
            return true;
        }

        internal void Process()
        {
            model_.UpdateCOM();
            if (on_loaded_ is not { } report || model_.model?.model is not { } node) return;
            if (ids_.team_ == 0) Common3D.SetLayer00(node);
            else if (ids_.team_ == 1) Common3D.SetLayer01(node);
            on_loaded_ = null;
            report(this);
        }

        internal void Term() => model_.Shutdown();
    }
}
