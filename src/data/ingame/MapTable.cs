using rna.map;

namespace rna.ingame.database
{
    /// <summary>Which effects show where a ball bounces or rolls, by the kind of surface.</summary>
    public sealed class Map : Database
    {
        public const string kFilename = "map.bytes";
        public const int kVersion = 0;

        const string kFormat = "INMAP";
        const short kCount = 0, kBound = 1, kGround = 2;

        // In the order of the file.
        static readonly Attributes[] kAttributes = Enum.GetValues<Attributes>();

        public OrderedDictionary<Attributes, uint>? bound_effect_id { get; private set; }
        public OrderedDictionary<Attributes, uint>? ground_effect_id { get; private set; }

        public bool Init()
        {
            Morsk.Assert(bound_effect_id == null && ground_effect_id == null, "do already initialized");
            var none = Enumerable.Repeat(UniqueObject.kInvalidID, kAttributes.Length).ToArray();
            (bound_effect_id, ground_effect_id) = (ByAttribute(none), ByAttribute(none));
            return true;
        }

        public override bool Init(byte[]? binary)
        {
            Morsk.Assert(!Valid(), "do already initialized");
            (short count, uint[]? bound, uint[]? ground) = (0, null, null);
            var isWhole = Read(kFormat, binary, (tag, stream) =>
            {
                // Tags have one byte here.
                switch (tag & 0xFF)
                {
                    case kCount: count = stream.TakeInt16(); return true;
                    case kBound: bound = stream.TakeUInt32Array(); return true;
                    case kGround: ground = stream.TakeUInt32Array(); return true;
                    default: return Refuse("no supported tags!");
                }
            });
            if (!isWhole || bound?.Length != count || ground?.Length != count) return false;
            Morsk.Assert(count >= kAttributes.Length, "invalid binary");
            (bound_effect_id, ground_effect_id) = (ByAttribute(bound), ByAttribute(ground));
            return true;
        }

        public void Term() => (bound_effect_id, ground_effect_id) = (null, null);

        public override bool ToBinary(out byte[] binary)
        {
            Morsk.Assert(Valid(), "invalid variables");
            return Write(kFormat, out binary, file =>
            {
                file.AddS16(kCount, (short)kAttributes.Length);
                file.AddU32Array(kBound, [.. bound_effect_id!.Values]);
                file.AddU32Array(kGround, [.. ground_effect_id!.Values]);
            });
        }

        public override bool Valid() => bound_effect_id != null && ground_effect_id != null;

        public bool SetBoundEffect(Attributes attribute, uint effect_id) => Set(bound_effect_id, attribute, effect_id);
        public bool SetGroundEffect(Attributes attribute, uint effect_id) => Set(ground_effect_id, attribute, effect_id);

        static bool Set(OrderedDictionary<Attributes, uint>? effects, Attributes attribute, uint effect_id)
        {
            Morsk.Assert(effects != null, "not initialized");
            Morsk.Assert(effects.ContainsKey(attribute), "no such key exist");
            effects[attribute] = effect_id;
            return true;
        }

        static OrderedDictionary<Attributes, uint> ByAttribute(uint[] effects) =>
            new(kAttributes.Zip(effects, KeyValuePair.Create));
    }
}

namespace rna.map
{
    /// <summary>The kinds of surface.</summary>
    public enum Attributes { Unknown = 0, Ground = 1, Wall00 = 2, BrittleWall = 4, Wall02 = 8, Cup = 16, Bumper = 32, Arrow = 64, Goal = 128 }
}
