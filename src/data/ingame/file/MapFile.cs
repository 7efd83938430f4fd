using com.file;
using Record = dna.ingame.database.map.Map;
using Tags = dna.ingame.database.map.Tags;

namespace dna.ingame.database.map
{
    public enum Tags : byte { AttributeCount, BoundEffectId, GroundEffectId }

    /// <summary>The map table as its file holds it: one effect for each kind of surface, in the order of the kinds.</summary>
    public sealed class Map
    {
        public short attribute_count;
        public uint[]? bound_effect_id, ground_effect_id;
    }
}

namespace com.ingame.map
{
    /// <summary>Writes the file of the map table.</summary>
    public sealed class Exporter
    {
        internal const string kFormat = "INMAP";

        public bool ToBinary(rna.ingame.database.Map? rna_map, short version, out byte[] binary)
        {
            Morsk.Assert(rna_map != null && rna_map.Valid(), "invalid variables");
            var file = BinaryExporter.Begin(kFormat, version);
            file.AddS16((short)Tags.AttributeCount, (short)rna_map.ground_effect_id!.Count);
            file.AddU32Array((short)Tags.BoundEffectId, [.. rna_map.bound_effect_id!.Values]);
            file.AddU32Array((short)Tags.GroundEffectId, [.. rna_map.ground_effect_id.Values]);
            return file.CreateBinary(out binary);
        }
    }

    /// <summary>Reads the file of the map table.</summary>
    public sealed class Importer
    {
        /// <summary>False when the arrays are not as long as the count says; throws for an unknown element.</summary>
        public bool CreateDNA(byte[]? binary, [NotNullWhen(true)] out Record? dna_map)
        {
            Morsk.Assert(binary != null, "invalid variables");
            var map = new Record();
            var is_whole = new BinaryImporter().ImportBinary(Exporter.kFormat, binary, (tag, stream) =>
            {
                switch ((Tags)tag)
                {
                    case Tags.AttributeCount: map.attribute_count = stream.TakeInt16(); break;
                    case Tags.BoundEffectId: map.bound_effect_id = stream.TakeUInt32Array(); break;
                    case Tags.GroundEffectId: map.ground_effect_id = stream.TakeUInt32Array(); break;
                    default: Morsk.Assert(false, "no supported tags!"); break;
                }
                return true;
            });
            is_whole &= map.bound_effect_id?.Length == map.attribute_count && map.ground_effect_id?.Length == map.attribute_count;
            dna_map = is_whole ? map : null;
            return is_whole;
        }
    }
}
