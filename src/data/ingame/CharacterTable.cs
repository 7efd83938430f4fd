/*
 * Keeps two linked lists, the models and the characters, where a character names its model by id.
 * They come either from the server's rows through Build, or from a binary file through the Init
 * that takes bytes; Reload runs Build again on new master data. In both cases the lists are put in
 * place together once they are complete, and Valid asks for both. Lookups by server id scan the
 * characters and then follow the model id. ToBinary writes both lists and the default character,
 * and Build hands that output to SetVersion.
 */
using database.table;
using dna.database;
using rna.ingame.database.character;

namespace rna.ingame.database;

/// <summary>
/// The playable characters, built from the master data. They keep the server's numbers as ids; what they name in other tables
/// has scrambled ones.
/// </summary>
public sealed class Character : Database
{
    /// <summary>
    /// Build uses charaId as the id of a row, so GetDefaultCharacter needs a row with charaId 1001
    /// after a start from the server's rows.
    /// </summary>
    public const uint kFirstCharacter = 1001;

    const string kFormat = "INCHA";
    const short kDefaultCharacter = 8;

    static readonly Columns<Model> kModels = new Columns<Model>(0)
        .Id(1)
        .Texts(2, row => row.filepath, (row, text) => row.filepath = text)
        .Add(18, row => ref row.version);

    /// <summary>
    /// The name and motion_controller_id of a character have no column. After reading a file, Init
    /// makes the name again, while motion_controller_id keeps the value of a new row.
    /// </summary>
    static readonly Columns<character.Character> kCharacters = new Columns<character.Character>(3)
        .Id(4)
        .Add(5, row => ref row.server_id, 0)
        .Add(6, row => ref row.model, 0)
        .Add(7, row => ref row.ability, 0)
        .Add(9, row => ref row.base_ability_1, 0)
        .Add(10, row => ref row.base_ability_2, 0)
        .Add(11, row => ref row.cancel_ability, 0)
        .Add(12, row => ref row.radius, 0)
        .Add(13, row => ref row.weight, 1)
        .Add(14, row => ref row.yale_interval_time, 0)
        .Add(15, row => ref row.yale_expiration_time, 0)
        .Add(16, row => ref row.yale, 0)
        .Add(17, row => ref row.yale_trigger, default(state.ingame.User.PhysicalState));

    public UniqueObjectList<Model>? model { get; private set; }
    public UniqueObjectList<character.Character>? character { get; private set; }
    /// <summary>
    /// Belongs to neither list, so Term leaves it as it is. The two Init methods that fill the
    /// table set it.
    /// </summary>
    public uint default_character { get; set; } = UniqueObject.kInvalidID;

    public bool Init()
    {
        Morsk.Assert(model == null, "do already initialized");
        model = new();
        character = new();
        return model.Init() && character.Init();
    }

    /// <summary>Builds the table from the rows of the server.</summary>
    public bool Init(OrderedDictionary<MCharacterInfoKey, MCharacter>? rows)
    {
        if (rows == null) return false;
        Morsk.Assert(!Valid(), "do already initialized");
        // First, since it counts for the version.
        default_character = kFirstCharacter;
        Build(rows);
        return true;
    }

    public override bool Init(byte[]? binary)
    {
        Morsk.Assert(!Valid(), "do already initialized");
        var models = kModels.Read();
        var characters = kCharacters.Read();
        var first = 0u;
        var isWhole = Read(kFormat, binary, (tag, stream) =>
        {
            // In this file only the low byte of a tag counts.
            tag &= 0xFF;
            if (models.Take(tag, stream) || characters.Take(tag, stream)) return true;
            // The default character sits among the columns of the characters but belongs to no
            // row, so it is taken by hand. A tag of 0x0108, for example, has become 8 by now and
            // gets past this line. A file without the tag leaves first at 0.
            if (tag != kDefaultCharacter) return Refuse("no supported tags");
            first = stream.TakeUInt32();
            return true;
        });
        Morsk.Assert(isWhole, "invalid format");
        if (!models.Build(out var model_list) || !characters.Build(out var character_list)) return false;
        // Names are not in the file and are made from the columns: a model with id 5 and path "a"
        // is called "5:a", in the same form that Build gives.
        foreach (var row in model_list.table!.Values) row.name = $"{row.id}:{row.filepath}";
        foreach (var row in character_list.table!.Values) row.name = $"{row.id} (ServerID{row.server_id})";
        model = model_list;
        character = character_list;
        default_character = first;
        return true;
    }

    public void Term()
    {
        model?.Term();
        character?.Term();
        model = null;
        character = null;
    }

    /// <summary>Builds the table again from new master data. The default character stays the same, even when its row has gone.</summary>
    public override bool Reload()
    {
        if (!Valid()) return false;
        // Build makes new lists, so a Model or Character that a caller kept from before is no
        // longer part of the table and does not follow the new data.
        Build(new MCharacterData().GetDNAInfoDict());
        return true;
    }

    public override bool ToBinary(out byte[] binary)
    {
        Morsk.Assert(Valid(), "invalid database state");
        return Write(kFormat, out binary, file =>
        {
            kModels.Write(file, model);
            // Tag 8 goes behind column 7, in the gap that kCharacters leaves between 7 and 9.
            kCharacters.Write(file, character, after: 7, () => file.AddU32(kDefaultCharacter, default_character));
        });
    }

    public override bool Valid() => model != null && character != null;

    public bool GetModel(uint id, [NotNullWhen(true)] out Model? found)
    {
        Morsk.Assert(model?.table != null, "not initialized");
        return model.table.TryGetValue(id, out found);
    }

    public bool GetModelByServerId(int server_id, [NotNullWhen(true)] out Model? found)
    {
        found = null;
        // found is set to null first because GetModel does not run when there is no such
        // character.
        return GetCharacterByServerId(server_id, out var row) && GetModel(row.model, out found);
    }

    public bool GetCharacterByServerId(int character_id, [NotNullWhen(true)] out character.Character? found)
    {
        Morsk.Assert(character?.table != null, "not initialized");
        // The table is keyed by id, so a server id needs a scan, and the first match wins. After
        // Build both numbers are equal, but a file stores them as separate columns.
        found = character.table.Values.FirstOrDefault(row => row.server_id == character_id);
        return found != null;
    }

    public bool GetCharacterRadius(int server_id, out float radius)
    {
        // A radius of 0 goes with a result of false. A row whose own radius is 0 still returns
        // true, so callers should go by the result.
        radius = GetCharacterByServerId(server_id, out var row) ? row.radius : 0;
        return row != null;
    }

    public bool GetDefaultCharacter([NotNullWhen(true)] out character.Character? found)
    {
        Morsk.Assert(character?.table != null, "not initialized");
        // The lookup inside the assertion is what fills found, so it cannot be removed as a mere
        // check.
        Morsk.Assert(character.table.TryGetValue(default_character, out found), "no such default character");
        return true;
    }

    public bool GetDefaultCharacterModel([NotNullWhen(true)] out Model? found)
    {
        found = null;
        // Joins two steps, the default character and then its model, and a failure of either one
        // fails the assertion.
        Morsk.Assert(GetDefaultCharacter(out var row) && GetModel(row.model, out found), "no such default character");
        return true;
    }

    public bool ExistModelFile(string filepath, out bool exist) => Exist(model, row => row.filepath, filepath, out exist);

    public bool AddModel(out Model added)
    {
        Morsk.Assert(Valid(), "not initialized");
        return model!.CreateObject(out added);
    }

    public bool AddCharacter(Model of, out character.Character added)
    {
        Morsk.Assert(Valid(), "not initialized");
        character!.CreateObject(out added);
        // The character keeps only the id of the model, so the model should already be in the
        // table for GetModel to find it.
        added.model = of.id;
        added.ability = UniqueObject.kInvalidID;
        return true;
    }

    public bool DeleteModel(uint id)
    {
        Morsk.Assert(model != null, "not initialized");
        // The deletion happens inside the assertion. Only the model goes: characters that name it
        // stay, and GetModel returns false for their model id from then on.
        Morsk.Assert(model.DeleteObject(id), "faild to delete");
        return true;
    }

    public bool DeleteCharacter(uint id)
    {
        Morsk.Assert(character != null, "not initialized");
        Morsk.Assert(character.DeleteObject(id), "faild to delete");
        return true;
    }

    /// <summary>Builds both lists and puts them in place at the end, so a faulty row leaves the table as it was.</summary>
    void Build(OrderedDictionary<MCharacterInfoKey, MCharacter> rows)
    {
        UniqueObjectList<Model> models = new();
        UniqueObjectList<character.Character> characters = new();
        models.Init();
        characters.Init();
        foreach (var row in rows.Values)
        {
            // A null row is passed over, without a log, and the rest are still built.
            if (row == null) continue;
            var one = new character.Character
            {
                id = (uint)row.charaId,
                name = row.charaId.ToString(),
                server_id = row.charaId,
                motion_controller_id = row.motionControllerId,
                model = ID.ScrambleID((uint)row.modelId),
                ability = ID.ScrambleID((uint)row.abilityId),
                base_ability_1 = ID.ScrambleID((uint)row.baseAbilityId1),
                base_ability_2 = ID.ScrambleID((uint)row.baseAbilityId2),
                cancel_ability = ID.ScrambleID((uint)row.cancelAbilityId),
                radius = row.radius,
                weight = row.weight,
                yale_interval_time = row.yaleIntervalTime,
                yale_expiration_time = row.yaleExpirationTime,
                yale = ID.ScrambleID((uint)row.yaleId),
                yale_trigger = (state.ingame.User.PhysicalState)row.yaleTrigger,
            };
            characters.AddObject(one);
            // The character has been added by now, so sharing a model costs only the second model
            // row. If rows 1001 and 1002 both have modelId 7, the result is two characters and one
            // model, with the path and version that came from 1001.
            if (models.table!.ContainsKey(one.model))
            {
                kx.Log.Error(dna.LogChannel.kRNA, $"Character {one.name} shares the model {row.modelId} with another one");
                continue;
            }
            // The path is worked out by the character itself, so its fields must be set before
            // this call. The scrambled id in one.model becomes the key of the model row, which is
            // how GetModel finds it later.
            var path = one.GetModelFilepath();
            models.AddObject(new Model { id = one.model, filepath = path, name = $"{one.model}:{path}", version = row.modelVersion });
        }
        // Both fields must be set before ToBinary runs, because it asserts Valid and writes the
        // fields, not the local lists.
        model = models;
        character = characters;
        if (ToBinary(out var file)) SetVersion(file);
    }
}
