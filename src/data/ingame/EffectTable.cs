using File = rna.ingame.database.effect.File;

namespace rna.ingame.database
{
    /// <summary>The files of effects, and when a bounce shows one.</summary>
    public sealed class Effect : Database
    {
        public const string kFilename = "effect.bytes";
        public const int kVersion = 0;

        const string kFormat = "INEFF";
        const short kCount = 0, kIds = 1, kFilenames = 2;

        static readonly Values<Effect> kValues = new Values<Effect>()
            .Add(3, t => ref t.bound_min_impact_velocity)
            .Add(4, t => ref t.bound_max_impact_velocity)
            .Add(5, t => ref t.bound_min_scale)
            .Add(6, t => ref t.bound_max_scale)
            .Add(7, t => ref t.ground_threshold_velocity)
            .Add(8, t => ref t.get_target_effect)
            .Add(9, t => ref t.appear_cup_effect);

        public float bound_min_impact_velocity = 2, bound_max_impact_velocity = 5;
        public float bound_min_scale = 0.2f, bound_max_scale = 2;
        public float ground_threshold_velocity = 5;
        public uint get_target_effect = UniqueObject.kInvalidID, appear_cup_effect = UniqueObject.kInvalidID;

        public UniqueObjectList<File>? files { get; private set; }

        public bool Init()
        {
            Morsk.Assert(files == null, "do already initialized");
            files = new();
            return files.Init();
        }

        public override bool Init(byte[]? binary)
        {
            Morsk.Assert(files == null, "do already initialized");
            // One value in the file, and those that it lacks are 0; none, and all are as in a new table.
            var (values, hasValues) = (kValues.Clear(new()), false);
            (short? count, uint[]? ids, string[]? filenames) = (null, null, null);
            var isWhole = Read(kFormat, binary, (tag, stream) =>
            {
                // Tags have one byte here.
                switch (tag &= 0xFF)
                {
                    case kCount:
                        Morsk.Assert(count == null, "do already initialized");
                        count = stream.TakeInt16();
                        return true;
                    case kIds:
                        ids = stream.TakeUInt32Array();
                        return true;
                    case kFilenames:
                        filenames = stream.TakeStringArray();
                        return true;
                    default:
                        hasValues = true;
                        return kValues.Take(tag, stream, values) || Refuse("not support!!!!!!!!!");
                }
            });
            if (!isWhole || count == null || ids?.Length != count || filenames?.Length != count) return false;

            UniqueObjectList<File> rows = new();
            rows.Init();
            foreach (var (id, filename) in ids.Zip(filenames)) rows.AddObject(new File { id = id, name = filename, filename = filename });
            kValues.Copy(hasValues ? values : new(), this);
            files = rows;
            return true;
        }

        public void Term()
        {
            files?.Term();
            files = null;
        }

        public override bool ToBinary(out byte[] binary)
        {
            Morsk.Assert(Valid(), "invalie variables");
            return Write(kFormat, out binary, file =>
            {
                File[] rows = [.. files!.table!.Values];
                file.AddS16(kCount, checked((short)rows.Length));
                file.AddU32Array(kIds, Array.ConvertAll(rows, row => row.id));
                file.AddStringArray(kFilenames, Array.ConvertAll(rows, row => row.filename ?? ""));
                kValues.Write(file, this);
            });
        }

        public override bool Valid() => files != null;

        public bool AddEffect(string filename, out File file)
        {
            ExistFile(filename, out var exist);
            Morsk.Assert(!exist, "exist effect file: " + filename);
            files!.CreateObject(out file);
            file.name = file.filename = filename;
            return true;
        }

        public bool ExistFile(string filename, out bool exist) => Exist(files, row => row.filename, filename, out exist);

        public bool RemoveEffect(uint id)
        {
            Morsk.Assert(files?.table != null, "not initialized");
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
