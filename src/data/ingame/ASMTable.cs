/*
 * Lists the files of animation sequences by id, and reads and writes that list as a binary file.
 * Whether parameters is null is the whole state of the table: either Init sets it, Shutdown clears
 * it, and Valid reports it. kParameters describes the columns once, for reading in Init and for
 * writing in ToBinary. Both Add methods ask IsExists first, so they do not list a path twice.
 */
using rna.ingame.database.asm;

namespace rna.ingame.database
{
    /// <summary>The files of the animation sequences that abilities, obstacles and targets name by id.</summary>
    public sealed class ASM : Database
    {
        public const string kFilename = "asm.bytes";
        public const int kVersion = 0;

        const string kFormat = "INASM";

        /// <summary>
        /// The file has one text per row, which fills both name and filepath, just as Add does.
        /// </summary>
        static readonly Columns<Parameter> kParameters = new Columns<Parameter>(0, isCountFirst: false)
            .Id(1)
            .Texts(2, row => row.filepath, (row, text) => row.name = row.filepath = text);

        public UniqueObjectList<Parameter>? parameters { get; private set; }

        public bool Init()
        {
            if (parameters != null) return false;
            parameters = new();
            return parameters.Init();
        }

        public override bool Init(byte[]? binary)
        {
            var read = kParameters.Read();
            // The checks run from left to right and stop at the first failure. parameters is
            // assigned only after them, so a bad file leaves the table empty and a filled table is
            // never overwritten.
            if (binary == null || Valid() || !Read(kFormat, binary, read.Take) || !read.Build(out var rows, haveOwnNames: true)) return false;
            parameters = rows;
            return true;
        }

        public void Shutdown()
        {
            parameters?.Term();
            parameters = null;
        }

        public override bool ToBinary(out byte[] binary)
        {
            binary = [];
            return Valid() && Write(kFormat, out binary, file => kParameters.Write(file, parameters));
        }

        public override bool Valid() => parameters != null;

        /// <summary>Lists a file under an id. False when the file is listed already.</summary>
        public bool Add(uint id, string filepath, [NotNullWhen(true)] out Parameter? parameter)
        {
            parameter = null;
            if (parameters == null || IsExists(filepath)) return false;
            parameter = new() { id = id, name = filepath, filepath = filepath };
            // parameter is already set here, even if AddObject returns false.
            return parameters.AddObject(parameter);
        }

        /// <summary>Lists a file under a new id. False when the file is listed already.</summary>
        public bool Add(string filepath, [NotNullWhen(true)] out Parameter? parameter)
        {
            parameter = null;
            if (parameters == null || IsExists(filepath)) return false;
            parameters.CreateObject(out parameter);
            parameter.name = parameter.filepath = filepath;
            return true;
        }

        public bool Remove(uint id) => parameters?.table != null && parameters.DeleteObject(id);

        /// <summary>
        /// Compares the exact text, row by row. Without a list the answer is false, which is why
        /// Add tests parameters for null itself.
        /// </summary>
        public bool IsExists(string filepath) => parameters?.table?.Values.Any(row => row.filepath == filepath) ?? false;
    }
}

namespace rna.ingame.database.asm
{
    public sealed class Parameter : UniqueObject
    {
        public string? filepath;

        public override bool Term() => true;
        public override bool Valid() => true;
    }
}
