/*
 * Turns the effect table into its file and back. Exporter takes the live table and writes a row
 * count, parallel arrays of ids and filenames, and a group of single values. Importer yields plain
 * records instead of a live table, and only after checking that count and arrays agree. Both share
 * the format name and kValues, so a change to either affects reading and writing alike.
 */
using com.file;
using dna.ingame.database.effect;
using rna.ingame;
using File = dna.ingame.database.effect.File;

namespace dna.ingame.database.effect
{
    // The effect table as its file holds it.

    public enum Tags : byte
    {
        /// <summary>
        /// Files hold these numbers, counted up from 0, so a new tag belongs at the end; one put in
        /// the middle would renumber those behind it.
        /// </summary>
        FileSetFileCount, FileUniqueID, FileFilename, BoundMinImpactVelocity, BoundMaxImpactVelocity, BoundMinScale, BoundMaxScale,
        GroundThresholdVelocity, GetTargetEffect, AppearCupEffect,
    }

    public sealed class FileSet
    {
        public short file_count;
    }

    /// <summary>
    /// Index i of both arrays describes the same effect file.
    /// </summary>
    public sealed class File
    {
        public uint[]? id;
        public string[]? filename;
    }

    public sealed class Parameter
    {
        public float bound_min_impact_velocity, bound_max_impact_velocity, bound_min_scale, bound_max_scale, ground_threshold_velocity;
        public uint get_target_effect, appear_cup_effect;
    }
}

namespace com.ingame.effect
{
    /// <summary>Writes the file of the effect table.</summary>
    public sealed class Exporter
    {
        internal const string kFormat = "INEFF";

        /// <summary>
        /// Ties each single value to its tag for both directions. The importer passes on to this
        /// list whatever its own cases do not handle, so a new value needs a tag and an entry here,
        /// but no new case there.
        /// </summary>
        internal static readonly Values<Parameter> kValues = new Values<Parameter>()
            .Add((short)Tags.BoundMinImpactVelocity, p => ref p.bound_min_impact_velocity)
            .Add((short)Tags.BoundMaxImpactVelocity, p => ref p.bound_max_impact_velocity)
            .Add((short)Tags.BoundMinScale, p => ref p.bound_min_scale)
            .Add((short)Tags.BoundMaxScale, p => ref p.bound_max_scale)
            .Add((short)Tags.GroundThresholdVelocity, p => ref p.ground_threshold_velocity)
            .Add((short)Tags.GetTargetEffect, p => ref p.get_target_effect)
            .Add((short)Tags.AppearCupEffect, p => ref p.appear_cup_effect);

        public bool ToBinary(rna.ingame.database.Effect? rna_effect, short version, out byte[] binary)
        {
            Morsk.Assert(rna_effect != null, "invalid variables");
            Morsk.Assert(rna_effect.Valid(), "invalie variables");
            var rows = rna_effect.files!.table!.Values;
            var file = BinaryExporter.Begin(kFormat, version);
            // The count is stored in 16 bits. Above 32767 rows the checked cast throws, where a
            // plain one would write a wrong count.
            file.AddS16((short)Tags.FileSetFileCount, checked((short)rows.Count));
            file.AddU32Array((short)Tags.FileUniqueID, [.. rows.Select(row => row.id)]);
            // A null filename becomes an empty text, so that this array stays as long as the ids
            // and the indices still match.
            file.AddStringArray((short)Tags.FileFilename, [.. rows.Select(row => row.filename ?? "")]);
            kValues.Write(file, rna_effect.parameter);
            return file.CreateBinary(out binary);
        }
    }

    /// <summary>Reads the file of the effect table.</summary>
    public sealed class Importer
    {
        /// <summary>False when the arrays are not as long as the count says; throws for an unknown element.</summary>
        /// <param name="dna_parameter">Null when the file has none of its values; with one of them, those that it lacks are 0.</param>
        public bool CreateDNA(
            byte[]? binary, [NotNullWhen(true)] out FileSet? dna_fileset, [NotNullWhen(true)] out File? dna_file, out Parameter? dna_parameter)
        {
            Morsk.Assert(binary != null, "invalid variables");
            // Stays null until the count is read, which tells a missing count from a count of 0.
            FileSet? set = null;
            var file = new File();
            Parameter? parameter = null;
            var is_whole = new BinaryImporter().ImportBinary(Exporter.kFormat, binary, (tag, stream) =>
            {
                switch ((Tags)tag)
                {
                    case Tags.FileSetFileCount:
                        // The count may appear only once. It may come before or after the arrays,
                        // since lengths are compared only at the end; a repeated array replaces
                        // the earlier one.
                        Morsk.Assert(set == null, "do already initialized");
                        set = new() { file_count = stream.TakeInt16() };
                        break;
                    case Tags.FileUniqueID: file.id = stream.TakeUInt32Array(); break;
                    case Tags.FileFilename: file.filename = stream.TakeStringArray(); break;
                    // The record is made when the first tag without a case of its own arrives.
                    // Take runs inside the assertion's argument and does the actual reading; its
                    // false means that the tag is unknown.
                    default: Morsk.Assert(Exporter.kValues.Take((byte)tag, stream, parameter ??= new()), "not support!!!!!!!!!"); break;
                }
                return true;
            });
            // Lengths must match exactly: a count of 3 needs 3 ids and 3 filenames. A missing
            // array has a null length, which equals no number, so it fails even for a count of 0.
            is_whole &= set != null && file.id?.Length == set.file_count && file.filename?.Length == set.file_count;
            (dna_fileset, dna_file, dna_parameter) = is_whole ? (set, file, parameter) : (null, null, null);
            return is_whole;
        }
    }
}
