/*
 * Keeps the effect files by id, together with single values that tune the effects of a bounce and
 * name two special effects. The file format is left to other classes: Init gives the bytes to an
 * Importer and turns its answer into rows, and ToBinary gives this whole object to an Exporter.
 * The parameter property packs the single values into one object for that exchange. The table
 * counts as valid once files is set, whatever the single values are.
 */
using File = rna.ingame.database.effect.File;

namespace rna.ingame.database
{
    /// <summary>The files of effects, and when a bounce shows one.</summary>
    public sealed class Effect : Database
    {
        public const string kFilename = "effect.bytes";
        public const int kVersion = 0;

        /// <summary>
        /// These starting values also apply when a file has no single values of its own.
        /// </summary>
        public float bound_min_impact_velocity = 2, bound_max_impact_velocity = 5;
        public float bound_min_scale = 0.2f, bound_max_scale = 2;
        public float ground_threshold_velocity = 5;
        public uint get_target_effect = UniqueObject.kInvalidID, appear_cup_effect = UniqueObject.kInvalidID;

        public UniqueObjectList<File>? files { get; private set; }

        /// <summary>The single values, as the file holds them.</summary>
        internal dna.ingame.database.effect.Parameter parameter
        {
            // Each read makes a new object, so changing it does not change the table until it is
            // assigned back. A new value has to be added to both the getter and the setter, or it
            // gets lost on the way.
            get => new()
            {
                bound_min_impact_velocity = bound_min_impact_velocity, bound_max_impact_velocity = bound_max_impact_velocity,
                bound_min_scale = bound_min_scale, bound_max_scale = bound_max_scale, ground_threshold_velocity = ground_threshold_velocity,
                get_target_effect = get_target_effect, appear_cup_effect = appear_cup_effect,
            };
            set
            {
                bound_min_impact_velocity = value.bound_min_impact_velocity;
                bound_max_impact_velocity = value.bound_max_impact_velocity;
                bound_min_scale = value.bound_min_scale;
                bound_max_scale = value.bound_max_scale;
                get_target_effect = value.get_target_effect;
                appear_cup_effect = value.appear_cup_effect;
                ground_threshold_velocity = value.ground_threshold_velocity;
            }
        }

        public bool Init()
        {
            Morsk.Assert(files == null, "do already initialized");
            files = new();
            return files.Init();
        }

        public override bool Init(byte[]? binary)
        {
            Morsk.Assert(files == null, "do already initialized");
            // Nothing has changed yet when the import fails, so the single values stay as they
            // were and files stays null.
            if (!new com.ingame.effect.Importer().CreateDNA(binary, out _, out var read, out var values)) return false;
            UniqueObjectList<File> rows = new();
            rows.Init();
            // Ids and names come as two lists and are paired by position. Zip stops at the shorter
            // one, so three ids and two names give two rows.
            foreach (var (id, filename) in read.id!.Zip(read.filename!)) rows.AddObject(new File { id = id, name = filename, filename = filename });
            // Without values in the file, those of a new Effect are used, so a value set earlier
            // on this object does not survive.
            parameter = values ?? new Effect().parameter;
            files = rows;
            return true;
        }

        public void Term()
        {
            files?.Term();
            // Only the files go. The single values stay until they are set again.
            files = null;
        }

        public override bool ToBinary(out byte[] binary) => new com.ingame.effect.Exporter().ToBinary(this, kVersion, out binary);

        public override bool Valid() => files != null;

        public bool AddEffect(string filename, out File file)
        {
            ExistFile(filename, out var exist);
            Morsk.Assert(!exist, "exist effect file: " + filename);
            // The list chooses the id. The file name then serves as both name and filename, as for
            // rows read from a file.
            files!.CreateObject(out file);
            file.name = file.filename = filename;
            return true;
        }

        public bool ExistFile(string filename, out bool exist) => Exist(files, row => row.filename, filename, out exist);

        public bool RemoveEffect(uint id)
        {
            Morsk.Assert(files?.table != null, "not initialized");
            // The deletion is done inside the assertion, which also covers an id that is not
            // there.
            Morsk.Assert(files.DeleteObject(id), "faield to delete object");
            return true;
        }
    }
}

namespace rna.ingame.database.effect
{
    public sealed class File : UniqueObject
    {
        public string? filename;

        public override bool Term() => true;
        public override bool Valid() => true;
    }
}
