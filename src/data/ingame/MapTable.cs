/*
 * Keeps two effect ids for each kind of surface, one for a bounce and one for rolling, in
 * dictionaries that hold every kind from the moment they are filled. Init fills them with invalid
 * ids or from a file, the setters then replace single values, and Term clears both so that Init
 * may run again.
 */
using rna.map;

namespace rna.ingame.database
{
    /// <summary>Which effects show where a ball bounces or rolls, by the kind of surface.</summary>
    public sealed class Map : Database
    {
        public const string kFilename = "map.bytes";
        public const int kVersion = 0;

        // The kinds of surface, in the order of the file.
        static readonly Attributes[] kAttributes = Enum.GetValues<Attributes>();

        public OrderedDictionary<Attributes, uint>? bound_effect_id { get; private set; }
        public OrderedDictionary<Attributes, uint>? ground_effect_id { get; private set; }

        public bool Init()
        {
            Morsk.Assert(bound_effect_id == null && ground_effect_id == null, "do already initialized");
            var none = Enumerable.Repeat(UniqueObject.kInvalidID, kAttributes.Length).ToArray();
            bound_effect_id = ByAttribute(none);
            ground_effect_id = ByAttribute(none);
            return true;
        }

        public override bool Init(byte[]? binary)
        {
            Morsk.Assert(!Valid(), "do already initialized");
            if (!new com.ingame.map.Importer().CreateDNA(binary, out var map)) return false;
            // A file may list more kinds than the enum has, but not fewer. ByAttribute ignores the
            // surplus because Zip ends with the shorter side.
            Morsk.Assert(map.attribute_count >= kAttributes.Length, "invalid binary");
            bound_effect_id = ByAttribute(map.bound_effect_id!);
            ground_effect_id = ByAttribute(map.ground_effect_id!);
            return true;
        }

        public void Term()
        {
            bound_effect_id = null;
            ground_effect_id = null;
        }

        public override bool ToBinary(out byte[] binary) => new com.ingame.map.Exporter().ToBinary(this, kVersion, out binary);

        public override bool Valid() => bound_effect_id != null && ground_effect_id != null;

        public bool SetBoundEffect(Attributes attribute, uint effect_id) => Set(bound_effect_id, attribute, effect_id);
        public bool SetGroundEffect(Attributes attribute, uint effect_id) => Set(ground_effect_id, attribute, effect_id);

        /// <summary>
        /// Only replaces values. A combination such as Ground | Wall00, which is 3, is no key and
        /// trips the assertion.
        /// </summary>
        static bool Set(OrderedDictionary<Attributes, uint>? effects, Attributes attribute, uint effect_id)
        {
            Morsk.Assert(effects != null, "not initialized");
            Morsk.Assert(effects.ContainsKey(attribute), "no such key exist");
            effects[attribute] = effect_id;
            return true;
        }

        /// <summary>
        /// Builds a new dictionary on each call, so the two made from the same array in Init stay
        /// independent.
        /// </summary>
        static OrderedDictionary<Attributes, uint> ByAttribute(uint[] effects) =>
            new(kAttributes.Zip(effects, KeyValuePair.Create));
    }
}

namespace rna.map
{
    /// <summary>The kinds of surface.</summary>
    public enum Attributes { Unknown = 0, Ground = 1, Wall00 = 2, BrittleWall = 4, Wall02 = 8, Cup = 16, Bumper = 32, Arrow = 64, Goal = 128 }
}
