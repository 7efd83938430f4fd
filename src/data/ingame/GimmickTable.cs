/*
 * Keeps four lists of rows (target models, targets, obstacle models and obstacles) and turns them
 * into one tagged binary file and back. The static column sets tie each tag to a field and serve
 * both reading and writing. Loading offers every element to the four readers in turn, and the
 * lists are set only after all four have been built. Init must come before rows are added, looked
 * up or deleted, and Term empties the table so that it can be filled again. MotifSlots handles the
 * one part of an obstacle that spans several elements.
 */
using com.file;
using com.tessarunvald.level.collision;
using kx.core;
using kx.core.math;
using rna.ingame.database.gimmick;

namespace rna.ingame.database;

/// <summary>What can stand on a course besides the ground: targets and obstacles, and the models that show them.</summary>
public sealed class Gimmick : Database
{
    const string kFormat = "INGMK";
    /// <summary>
    /// Marks an effect, a motif slot or asm_preoccupied that refers to nothing; 0 is a different
    /// value and is used as such below.
    /// </summary>
    const uint kNone = UniqueObject.kInvalidID;

    /// <summary>
    /// Tags must be unique across all four column sets, because a reader offers each tag to them in
    /// turn and the first taker wins. The numbers are stored in files, so a new field needs an
    /// unused one. Only the filename is written here; on reading, name is set to the same text.
    /// </summary>
    static readonly Columns<TargetModel> kTargetModels = new Columns<TargetModel>(0)
        .Id(1)
        .Texts(2, row => row.filename, (row, text) => row.name = row.filename = text);

    static readonly Columns<Target> kTargets = new Columns<Target>(3)
        .Id(4)
        .Add(5, row => ref row.type)
        .Names(6)
        .Add(7, row => ref row.model)
        .Add(8, row => ref row.ability)
        .Add(39, row => ref row.asm_appearance, 0)
        .Add(40, row => ref row.asm_idle, 0)
        .Add(41, row => ref row.asm_disappear, 0)
        .Add(48, row => ref row.asm_preoccupied, kNone)
        .Add(36, row => ref row.asm_ability_appearance, 0)
        .Add(37, row => ref row.asm_ability_idle, 0)
        .Add(38, row => ref row.asm_ability_disappear, 0)
        .Add(55, row => ref row.asm_hint, 0)
        .Add(51, row => ref row.local_offset_height, 0)
        .Add(52, row => ref row.size, default(TargetSizes));

    static readonly Columns<ObstacleModel> kObstacleModels = new Columns<ObstacleModel>(9)
        .Id(10)
        .Texts(11, row => row.filename, (row, text) => row.name = row.filename = text);

    /// <summary>
    /// The tags do not rise in order: 49 follows 17 and 47 follows 21. MotifSlots stands in for
    /// four tags, 16, 45, 46 and 53, which are therefore taken as well.
    /// </summary>
    static readonly Columns<Obstacle> kObstacles = new Columns<Obstacle>(12)
        .Id(13)
        .Names(14)
        .Add(15, row => ref row.type)
        .Add(new MotifSlots())
        .Vectors(17, row => ref row.aabb_size)
        .Vectors(49, row => ref row.aabb_size_for_out, Vector3.one)
        .Add(18, row => ref row.scale)
        .Add(19, row => ref row.velocity_direction)
        .Add(20, row => ref row.horizontal_power)
        .Add(21, row => ref row.vertical_power)
        .Add(47, row => ref row.max_velocity, 15)
        .Add(22, row => ref row.friction)
        .Add(23, row => ref row.restitution)
        .Add(24, row => ref row.brake_power)
        .Add(25, row => ref row.rotate_speed)
        .Add(50, row => ref row.face_velocity_power, 0)
        .Add(26, row => ref row.character_orientation)
        .Add(27, row => ref row.min_horizontal_velocity)
        .Add(28, row => ref row.idle_effect, kNone)
        .Add(29, row => ref row.action_effect, kNone)
        .Add(30, row => ref row.action_effect_min_life_time, 3)
        .Add(31, row => ref row.bound_effect, kNone)
        .Add(32, row => ref row.tile_collision_shape, default(ShapeTypes))
        .Add(33, row => ref row.tile_collision_step, 1)
        .Vectors(34, row => ref row.render_offset, default(Vector3))
        .Add(35, row => ref row.collision_id, ShapeObstacle.kInvalidCollisionId)
        .Add(42, row => ref row.asm_appearance, 0)
        .Add(43, row => ref row.asm_idle, 0)
        .Add(44, row => ref row.asm_action, 0)
        .Add(54, row => ref row.asm_hint, 0);

    public UniqueObjectList<TargetModel>? targetmodel { get; private set; }
    public UniqueObjectList<Target>? target { get; private set; }
    public UniqueObjectList<ObstacleModel>? obstaclemodel { get; private set; }
    public UniqueObjectList<Obstacle>? obstacle { get; private set; }

    public bool Init()
    {
        Morsk.Assert(target == null, "do already initialized");
        targetmodel = new();
        target = new();
        obstaclemodel = new();
        obstacle = new();
        return targetmodel.Init() && target.Init() && obstaclemodel.Init() && obstacle.Init();
    }

    /// <summary>
    /// Each reader gathers its own elements, so a failure in any of them leaves the lists of this
    /// table as they were. An unknown tag ends in Refuse, which returns false and makes the whole
    /// load fail.
    /// </summary>
    public override bool Init(byte[]? binary)
    {
        Morsk.Assert(!Valid(), "do already initialized");
        var target_models = kTargetModels.Read();
        var targets = kTargets.Read();
        var obstacle_models = kObstacleModels.Read();
        var obstacles = kObstacles.Read();
        var isWhole = Read(kFormat, binary, (tag, stream) =>
            target_models.Take(tag, stream) || targets.Take(tag, stream) || obstacle_models.Take(tag, stream) ||
            obstacles.Take(tag, stream) || Refuse($"not support!!!!!!!!! = {tag}"));
        // Build runs for all four before the first assignment, so a half-filled table is never
        // visible.
        if (!isWhole || !target_models.Build(out var a) || !targets.Build(out var b) || !obstacle_models.Build(out var c) ||
            !obstacles.Build(out var d)) return false;
        targetmodel = a;
        target = b;
        obstaclemodel = c;
        obstacle = d;
        return true;
    }

    /// <summary>
    /// Every list is ended before it is dropped. Null lists are skipped, so a second call does no
    /// harm, and Init may follow because target is null again.
    /// </summary>
    public void Term()
    {
        target?.Term();
        targetmodel?.Term();
        obstacle?.Term();
        obstaclemodel?.Term();
        targetmodel = null;
        target = null;
        obstaclemodel = null;
        obstacle = null;
    }

    public override bool ToBinary(out byte[] binary)
    {
        Morsk.Assert(Valid(), "invalid database");
        return Write(kFormat, out binary, file =>
        {
            kTargetModels.Write(file, targetmodel);
            kTargets.Write(file, target);
            kObstacleModels.Write(file, obstaclemodel);
            kObstacles.Write(file, obstacle);
        });
    }

    /// <summary>
    /// One list answers for four: Init and Term set and clear them together.
    /// </summary>
    public override bool Valid() => target != null;

    public bool AddTargetModel(uint id, out TargetModel row) => Add(targetmodel, id, out row);
    public bool AddTarget(uint id, out Target row) => Add(target, id, out row);
    public bool AddObstacleModel(uint id, out ObstacleModel row) => Add(obstaclemodel, id, out row);
    public bool AddObstacle(uint id, out Obstacle row) => Add(obstacle, id, out row);

    // These add a row under a new id.
    public bool AddTargetModel(out TargetModel row) => Add(targetmodel, out row);
    public bool AddTarget(out Target row) => Add(target, out row);
    public bool AddObstacleModel(out ObstacleModel row) => Add(obstaclemodel, out row);
    public bool AddObstacle(out Obstacle row) => Add(obstacle, out row);

    public bool DeleteTargetModel(uint id) => Delete(targetmodel, id);
    public bool DeleteTarget(uint id) => Delete(target, id);
    public bool DeleteObstacleModel(uint id) => Delete(obstaclemodel, id);
    public bool DeleteObstacle(uint id) => Delete(obstacle, id);

    /// <summary>
    /// The answer is in exist. The return value is true whether or not the row is there.
    /// </summary>
    public bool ExistTargetModel(uint id, out bool exist) => Exist(targetmodel, id, out exist);
    public bool ExistTarget(uint id, out bool exist) => Exist(target, id, out exist);
    public bool ExistObstacleModel(uint id, out bool exist) => Exist(obstaclemodel, id, out exist);
    public bool ExistObstacle(uint id, out bool exist) => Exist(obstacle, id, out exist);

    /// <summary>
    /// Compares the exact text, including upper and lower case, with the filename of the rows and
    /// not with their name.
    /// </summary>
    public bool ExistTargetModelFile(string filename, out bool exist) => Exist(targetmodel, row => row.filename, filename, out exist);
    public bool ExistObstacleModelFile(string filename, out bool exist) => Exist(obstaclemodel, row => row.filename, filename, out exist);

    /// <summary>
    /// The row is made before the list is asked, so it is not null even when the result is false;
    /// check the result before using it.
    /// </summary>
    static bool Add<T>(UniqueObjectList<T>? list, uint id, out T row) where T : UniqueObject, new()
    {
        Morsk.Assert(list != null, "not initialized");
        row = new() { id = id };
        return list.AddObject(row);
    }

    static bool Add<T>(UniqueObjectList<T>? list, out T row) where T : UniqueObject, new()
    {
        Morsk.Assert(list != null, "not initialized");
        return list.CreateObject(out row);
    }

    /// <summary>
    /// Exist also asserts that the list is there, which is why the list is used below without
    /// another null check.
    /// </summary>
    static bool Delete<T>(UniqueObjectList<T>? list, uint id) where T : UniqueObject, new()
    {
        Exist(list, id, out var exist);
        Morsk.Assert(exist, "no such gimmick");
        return list!.DeleteObject(id);
    }

    /// <summary>
    /// What an obstacle looks like on each motif: three elements for each obstacle, one after the other. Older files have one
    /// model for each instead, all in one element.
    /// </summary>
    sealed class MotifSlots : Column<Obstacle>
    {
        const short kMotifs = 45, kModels = 46, kEffects = 53, kSingleModels = 16;

        sealed class Slots
        {
            // The elements of the file, by the index of their obstacle.
            public readonly SortedDictionary<int, uint[]> Motifs = [], Models = [], Effects = [];
            /// <summary>
            /// One counter for each kind, so the n-th element of a kind belongs to the n-th
            /// obstacle however the three kinds are mixed in the file.
            /// </summary>
            public int NextMotifs, NextModels, NextEffects;

            /// <summary>
            /// One more than the highest index in use: with motifs for 0 and 1 but effects for 0 to
            /// 2 it is 3, and Fits refuses that for two obstacles.
            /// </summary>
            public int Count => new[] { Motifs, Models, Effects }.Max(rows => rows.Count == 0 ? 0 : rows.Keys.Max() + 1);
        }

        public override bool Knows(short tag) => tag is kMotifs or kModels or kEffects or kSingleModels;

        /// <summary>
        /// This column sits in a static set shared by all reads, so what it gathers lives in taken,
        /// created at the first element, and not in the column itself.
        /// </summary>
        public override void Take(short tag, BinaryStream stream, ref object? taken)
        {
            var slots = (Slots)(taken ??= new Slots());
            var values = stream.TakeUInt32Array();
            switch (tag)
            {
                case kMotifs: slots.Motifs[slots.NextMotifs++] = values; break;
                case kModels: slots.Models[slots.NextModels++] = values; break;
                case kEffects: slots.Effects[slots.NextEffects++] = values; break;
                default:
                    // The older form holds one model per obstacle in a single array. From [7, 9],
                    // obstacle 0 gets models [7, 0, ...] and obstacle 1 gets [9, 0, ...], both
                    // with motif id 1 in the first slot and none in the other seven. These rows
                    // have eight entries, so a larger kMotifCapacity would make Fits refuse them.
                    for (var i = 0; i < values.Length; i++)
                    {
                        slots.Motifs[i] = [1, kNone, kNone, kNone, kNone, kNone, kNone, kNone];
                        slots.Models[i] = [values[i], 0, 0, 0, 0, 0, 0, 0];
                        slots.Effects[i] = new uint[Obstacle.kMotifCapacity];
                    }
                    break;
            }
        }

        /// <summary>
        /// Motifs and models must cover each index from 0 to count - 1, which lets Fill index them
        /// directly. Effects may be missing but may not go beyond the last obstacle. With nothing
        /// gathered, only a table without obstacles fits.
        /// </summary>
        public override bool Fits(int count, object? taken) => taken is not Slots slots ? count == 0 :
            slots.Count <= count && slots.Motifs.Count == count && slots.Models.Count == count &&
            new[] { slots.Motifs, slots.Models, slots.Effects }.All(rows => rows.Values.All(row => row.Length >= Obstacle.kMotifCapacity));

        /// <summary>
        /// Each range makes a new array cut to kMotifCapacity, so longer elements lose their tail.
        /// An obstacle without an effects element keeps the effects its row already has.
        /// </summary>
        public override void Fill(Obstacle[] rows, object? taken)
        {
            if (taken is not Slots slots) return;
            for (var i = 0; i < rows.Length; i++)
            {
                rows[i].model_for_motif_id = slots.Motifs[i][..Obstacle.kMotifCapacity];
                rows[i].model_for_motif = slots.Models[i][..Obstacle.kMotifCapacity];
                if (slots.Effects.TryGetValue(i, out var effects)) rows[i].effects = effects[..Obstacle.kMotifCapacity];
            }
        }

        /// <summary>
        /// Rows go out in list order with one element of each kind, which is what the counters in
        /// Take rely on to find the obstacle again.
        /// </summary>
        public override void Write(BinaryExporter file, Obstacle[] rows)
        {
            foreach (var row in rows)
            {
                file.AddU32Array(kMotifs, row.model_for_motif_id);
                file.AddU32Array(kModels, row.model_for_motif);
                file.AddU32Array(kEffects, row.effects);
            }
        }
    }
}
