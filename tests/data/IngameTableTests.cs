/*
 * Tests how the in-game tables go to and from their binary form. One helper makes a bare table by
 * reflection and another fills it with sample content for the round-trip and size tests. The tests
 * of omitted and faulty elements build small files by hand from numbered elements instead. A table
 * starts either with Init(), which gives an empty one, or with Init(byte[]), which reads a file.
 * The last test takes characters from master data rows and follows later changes to them.
 */
using database.table;
using dna.database;
using kx.core.math;
using rna;
using rna.ingame;
using rna.ingame.database;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using ability = rna.ingame.database.ability;

namespace Zarvo.Tests.data;

public class IngameTableTests
{
    /// <summary>
    /// Id that refers to no row. A missing reference is not uniformly read as this value: an
    /// ability without these elements gets None for asm_physical_impact but 0 for asm_thumbnail.
    /// </summary>
    const uint None = UniqueObject.kInvalidID;

    static Database New(Type kind) => (Database)Activator.CreateInstance(kind)!;

    /// <summary>
    /// Must give the same content on each call, as the round-trip test writes one result and
    /// compares the table it reads with a second one. Each case calls Init() before it adds rows or
    /// sets values. A kind without a case would come back without Init(), since the switch has no
    /// default.
    /// </summary>
    static Database Filled(Type kind)
    {
        var table = New(kind);
        switch (table)
        {
            case Physical physical:
                physical.Init();
                physical.fix_gravity = true;
                break;
            case GamePlay game:
                game.Init();
                game.power_up_ratio = 1.5f;
                game.save_replay_format = GamePlay.SaveReplayFormats.CompletedTurn;
                break;
            case Ability abilities:
                abilities.Init();
                abilities.AddAbilityParameter(5, "golo", out var golo);
                golo!.physical_motion = ability.Motions.HasGroundSpin;
                golo.character_target_offset_position = new(1, 2, 3);
                golo.physical_ability_life_time = float.PositiveInfinity;
                abilities.AddAbilityParameter("fly", out _);
                abilities.AddAbilityThumbnail("fly.png", out _);
                break;
            case Character characters:
                characters.Init();
                characters.AddModel(out var model);
                model.filepath = "model/1";
                model.name = $"{model.id}:model/1";
                characters.AddCharacter(model, out var character);
                character.server_id = 7;
                character.radius = 0.5f;
                character.yale_trigger = state.ingame.User.PhysicalState.Air;
                character.name = $"{character.id} (ServerID7)";
                characters.default_character = character.id;
                break;
            case Rule rules:
                rules.Init();
                rules.AddRuleParameter("single tour", out var rule);
                rule!.user = rna.ingame.database.rule.UserRules.WithRetry;
                break;
            case Wind winds:
                winds.Init();
                winds.wind_ratio = 0.5f;
                // This row gets its arrays from Init(), while the next one brings its own of 8 and
                // 56 elements, where index 55 is the last power slot. The ids 7 and 2 are not in
                // ascending order, so the round trip also shows that rows need not be sorted.
                var wind = new rna.ingame.database.wind.Parameter { id = 7, name = "ID: 7" };
                wind.Init();
                wind.max_power[55] = 3;
                winds.parameters!.AddObject(wind);
                winds.parameters.AddObject(new()
                {
                    id = 2, name = "ID: 2", probability_direction = new float[8],
                    probability_power = new float[56], max_power = new float[56]
                });
                break;
            case Yale yales:
                yales.Init();
                yales.AddYaleParameter("go", out var yale);
                yale!.up_power = 4;
                break;
            case ASM sequences:
                sequences.Init();
                sequences.Add("asm/1", out _);
                break;
            case Effect effects:
                effects.Init();
                effects.AddEffect("dust", out var dust);
                effects.get_target_effect = dust.id;
                break;
            case Map map:
                map.Init();
                map.SetBoundEffect(rna.map.Attributes.Bumper, 3);
                break;
            case Gimmick gimmicks:
                gimmicks.Init();
                gimmicks.AddTargetModel(out var ring);
                ring.filename = ring.name = "ring";
                gimmicks.AddTarget(out var target);
                target.name = "ring";
                target.model = ring.id;
                target.type = TargetTypes.CupPoint;
                target.size = TargetSizes.Big;
                gimmicks.AddObstacle(1, out var obstacle);
                obstacle.Init();
                obstacle.name = "fan";
                obstacle.aabb_size = new(1, 2, 3);
                obstacle.effects[7] = 9;
                gimmicks.AddObstacle(2, out obstacle);
                obstacle.name = "wall";
                // The two arrays belong together by index: slot 0 says that motif 1 is shown with
                // model 5.
                obstacle.model_for_motif_id[0] = 1;
                obstacle.model_for_motif[0] = 5;
                break;
        }
        return table;
    }

    /// <summary>
    /// Writes a filled table, reads it into a bare one and writes that again; equal bytes show that
    /// nothing is lost or reordered. Then each shorter prefix of the file, from 0 bytes to one byte
    /// less than the whole, is read. Such a read may return normally or throw a plain Exception,
    /// but a derived type such as IndexOutOfRangeException or OutOfMemoryException fails the test.
    /// </summary>
    [Theory]
    [InlineData(typeof(Physical))]
    [InlineData(typeof(GamePlay))]
    [InlineData(typeof(Ability))]
    [InlineData(typeof(Character))]
    [InlineData(typeof(Gimmick))]
    [InlineData(typeof(Rule))]
    [InlineData(typeof(Wind))]
    [InlineData(typeof(Yale))]
    [InlineData(typeof(ASM))]
    [InlineData(typeof(Effect))]
    [InlineData(typeof(Map))]
    public void A_written_table_reads_back_equal_and_a_cut_one_is_refused(Type kind)
    {
        Assert.True(Filled(kind).ToBinary(out var binary));
        var read = New(kind);
        Assert.True(read.Init(binary));
        Assert.True(read.Valid());
        Assert.Equivalent(Filled(kind), read);
        Assert.True(read.ToBinary(out var again));
        Assert.Equal(binary, again);

        // Every array is checked against the remaining bytes before it is allocated, so only an assertion may fail.
        for (var length = 0; length < binary.Length; length++)
            if (Record.Exception(() => New(kind).Init(binary[..length])) is { } failure) Assert.Equal(typeof(Exception), failure.GetType());
    }

    /// <summary>
    /// Pins the whole length, header included. An added, dropped or retyped element shows up here
    /// even if reader and writer still agree with each other, which the round-trip test could not
    /// notice.
    /// </summary>
    [Theory]
    [InlineData(typeof(Physical), 91)]
    [InlineData(typeof(GamePlay), 113)]
    public void Single_values_take_as_many_bytes_as_ever(Type kind, int size)
    {
        Assert.True(Filled(kind).ToBinary(out var binary));
        Assert.Equal(size, binary.Length);
    }

    // Files are compared byte by byte, so the order of the elements must not change. A vector is stored as three arrays.
    [Theory]
    [InlineData(typeof(Ability), "0 2 3 4 5 35 6 7 37 8 9 10 11 12 13 14 15 16 17 18 19 20 21 22 23 24v 25 26v 27 28 29 30 36 1 31 32 33")]
    [InlineData(typeof(Character), "0 1 2 18 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17")]
    [InlineData(typeof(Gimmick),
        "0 1 2 3 4 5 6 7 8 39 40 41 48 36 37 38 55 51 52 9 10 11 12 13 14 15 17v 49v "
        + "18 19 20 21 47 22 23 24 25 50 26 27 28 29 30 31 32 33 34v 35 42 43 44 54")]
    [InlineData(typeof(Rule), "0 1 2 3 4 5 6 7 8 16 9 10 11 12 13 14 15")]
    [InlineData(typeof(Wind), "0 1 2 3 4 5 6")]
    public void A_file_keeps_the_order_of_its_elements(Type kind, string order)
    {
        var table = New(kind);
        // The empty list of parameter types picks the overload without arguments and not
        // Init(byte[]). The table then has no rows, so an array takes up just its 32-bit length.
        kind.GetMethod("Init", [])!.Invoke(table, null);
        table.ToBinary(out var binary);
        var stream = new kx.core.BinaryStream();
        stream.SetBinary(binary);
        // Number of letters in the name in the header, such as 5 for INGMK and 6 for INRULE. The
        // first element therefore starts at 6 + 2 * 5 = 16 or at 6 + 2 * 6 = 18.
        var format = kind == typeof(Rule) ? 6 : 5;
        stream.Seek(6 + 2 * format, kx.core.BinaryStream.SeekOrigins.Begin);
        // An element is a 16-bit tag and one 32-bit number, here a length or a single value; a
        // vector has three lengths. So 17v takes 2 + 12 = 14 bytes and a plain tag 6.
        foreach (var tag in order.Split(' '))
        {
            Assert.Equal(tag.TrimEnd('v'), stream.TakeInt16().ToString());
            for (var i = 0; i < (tag.EndsWith('v') ? 3 : 1); i++) stream.TakeInt32();
        }
        Assert.Equal(binary.Length, stream.position);
        Assert.True(New(kind).Init(binary));
    }

    /// <summary>
    /// Reads files that have only a few elements. The reader itself supplies the missing values,
    /// and they differ from field to field: with fps alone, gravity becomes 0 but the velocity
    /// limits become 15.
    /// </summary>
    [Fact]
    public void What_a_file_leaves_out_is_not_always_as_in_a_new_row()
    {
        var physical = new Physical();
        Assert.True(physical.Init(Container.Of("INPHY", file => file.AddFloat(0, 60))));
        Assert.Equal((60, 0, 15, 15, 15),
            (physical.fps, physical.gravity, physical.max_horizontal_velocity, physical.max_up_velocity, physical.max_down_velocity));

        var game = new GamePlay();
        Assert.True(game.Init(Container.Of("INGM", file => file.AddFloat(0, 2))));
        Assert.Equal((2, 0, 18, 150, 30), (game.cup_diameter, game.power_up_ratio,
            game.portrait_display_of_camera_min_distance, game.portrait_display_of_camera_max_distance, game.shooting_camera_distance));

        var abilities = new Ability();
        Assert.True(abilities.Init(Container.Of("INABI", file =>
        {
            file.AddS32(0, 1);
            file.AddStringArray(4, ["golo"]);
            // Tag 34 is accepted although it is not in the order tested above for written ability
            // tables. The file gives no ids, so the row is found under key 0.
            file.AddU32Array(34, [9]);
            file.AddS32(1, 0);
        })));
        var golo = abilities.parameters!.table![0];
        Assert.Equal((None, 0u, 0f), (golo.asm_physical_impact, golo.asm_thumbnail, golo.physical_friction));

        var rules = new Rule();
        Assert.True(rules.Init(Container.Of("INRULE", file =>
        {
            // Columns may come before the row count, which is added last here. Zero has the same
            // four bytes as uint, int or float, so one call serves columns of these types. Tags 14
            // to 16 are left out, and the 0.5 and 60 below come from the reader.
            for (short tag = 3; tag <= 13; tag++) file.AddU32Array(tag, [0]);
            file.AddStringArray(2, ["single tour"]);
            file.AddU32Array(1, [4]);
            file.AddS32(0, 1);
        })));
        Assert.True(rules.GetParameterWithRulename("single tour", out var rule));
        Assert.Equal((0.5f, 60f), (rule.min_cup_scale_radius, rule.user_shoot_time_limit));
        Assert.False(rules.GetParameterWithRulename("golf", out _));
    }

    /// <summary>
    /// Tag 16 gives one model per obstacle. Without the motif columns, asking for motif 3 gives
    /// that model, 40, and motif slot 7 holds None. The row is keyed by its id 6 from tag 13, not
    /// by its position.
    /// </summary>
    [Fact]
    public void Obstacles_of_older_files_have_one_model()
    {
        var gimmicks = new Gimmick();
        Assert.True(gimmicks.Init(Container.Of("INGMK", file =>
        {
            foreach (short count in new[] { 0, 3, 9 }) file.AddS32(count, 0);
            file.AddS32(12, 1);
            file.AddU32Array(13, [6]);
            file.AddStringArray(14, ["fan"]);
            file.AddU32Array(16, [40]);
            file.AddVector3Array(17, [Vector3.one]);
            foreach (short tag in new[] { 15, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27 }) file.AddU32Array(tag, [0]);
        })));
        var fan = gimmicks.obstacle!.table![6];
        Assert.True(fan.SafeGetModelId(3, out var model) && model == 40);
        Assert.Equal((15, 1, -1, 3, None),
            (fan.max_velocity, fan.tile_collision_step, fan.collision_id, fan.action_effect_min_life_time, fan.idle_effect));
        Assert.Equal(None, fan.model_for_motif_id[7]);
    }

    /// <summary>
    /// Built anew on each access, so no table object is shared between runs. The cases include
    /// unknown tags, the header of another table, a repeated count and a count that does not fit
    /// its columns. Tables differ in how they refuse: for an unknown tag, Wind throws but Yale
    /// returns false.
    /// </summary>
    public static TheoryData<Database, byte[], string> Faulty => new()
    {
        { new Physical(), Container.Of("INPHY", file => file.AddFloat(17, 0)), "not support!!!!!!!!!: 17" },
        { new GamePlay(), Container.Of("INGMK", file => file.AddS32(0, 0)), "not support!!!!!!!!!" },
        { new Gimmick(), Container.Of("INGMK", file => file.AddS32(56, 0)), "not support!!!!!!!!! = 56" },
        { new Ability(), Container.Of("INABI", file => { file.AddS32(0, 0); file.AddS32(0, 0); }), "do already initialized" },
        { new Ability(), Container.Of("INABI", file => { file.AddS32(0, 1); file.AddS32(24, 0); file.AddS32(99, 0); }), "fatal!!!!!!!!!" },
        { new Character(), Container.Of("INCHA", file => file.AddU32Array(4, [])), "fatal error" },
        { new Character(), Container.Of("INCHA", file => file.AddS32(19, 0)), "no supported tags" },
        { new Wind(), Container.Of("INWND", file => file.AddS32(7, 0)), "not supported format" },
        { new Map(), Container.Of("INMAP", file => { file.AddS16(0, 8); file.AddU32Array(1, new uint[8]); file.AddU32Array(2, new uint[8]); }),
            "invalid binary" },
        // Claims two billion rows, but has no columns.
        { new Rule(), Container.Of("INRULE", file => file.AddS32(0, int.MaxValue)), "" },
        { new Rule(), Container.Of("INRULE", file => { file.AddS32(0, 2); file.AddU32Array(1, [1]); }), "" },
        { new Yale(), Container.Of("INYALE", file => file.AddS32(9, 0)), "" },
    };

    /// <param name="message">The expected message. When it is empty, the table only returns false.</param>
    [Theory]
    [MemberData(nameof(Faulty))]
    public void A_faulty_file_fills_no_table(Database table, byte[] file, string message)
    {
        if (message == "") Assert.False(table.Init(file));
        else Assert.Contains(message, Assert.ThrowsAny<Exception>(() => table.Init(file)).Message);
        // Physical and GamePlay report themselves valid even after a failed read; the other kinds
        // listed above must not.
        Assert.Equal(table is Physical or GamePlay, table.Valid());
    }

    /// <summary>
    /// Writing does not check names, so a file with two rules of one name can be made, and only
    /// reading refuses it. Reading into a filled table throws instead of returning false, so that
    /// check comes before the file is judged, and the rows already there stay valid.
    /// </summary>
    [Fact]
    public void Two_rules_with_one_name_fill_no_table()
    {
        Assert.True(Filled(typeof(Rule)).ToBinary(out var binary));
        var rules = new Rule();
        rules.Init(binary);
        rules.parameters!.CreateObject(out var twin);
        twin.name = "single tour";
        Assert.True(rules.ToBinary(out binary));
        Assert.False(new Rule().Init(binary));
        Assert.Contains("do already initialized", Assert.ThrowsAny<Exception>(() => rules.Init(binary)).Message);
        Assert.True(rules.Valid());
    }

    [Fact]
    public void Characters_come_from_the_master_data_and_follow_its_changes()
    {
        using var app = App.WithoutWindow();
        using var log = new LogLines();
        static MCharacter Row(int id, int model) =>
            new() { charaId = id, modelId = model, abilityId = 3, motionControllerId = 12, radius = 0.5f, weight = 1 };
        var master = new MCharacterData();
        // Characters 1002 and 1003 share model 2. Both become characters, but the model is listed
        // once, and a log line names 1003.
        master.WriteAllData([Row(1001, 1), Row(1002, 2), Row(1003, 2)]);

        var characters = new Character();
        Assert.True(characters.Init(master.GetDNAInfoDict()));
        Assert.Equal(["1001", "1002", "1003"], characters.character!.table!.Values.Select(row => row.name));
        Assert.Equal(["model/character/0001001", "model/character/0001002"], characters.model!.table!.Values.Select(row => row.filepath));
        Assert.Contains(log, line => line.Contains("1003"));
        Assert.True(characters.GetDefaultCharacter(out var golfer));
        Assert.Equal((1001u, ID.ScrambleID(3), "motion/character/0000012/controller", "asm/character/0000012/asm_thumbnail"),
            (golfer.id, golfer.ability, golfer.GetControllerFilepath(), golfer.GetThumbnailSceneFilepath()));

        master.WriteAllData([Row(1001, 1), Row(1002, 2)]);
        // Reads the changed master data without being handed it again. Character 1003 disappears,
        // and asking for its radius returns false and 0.
        Assert.True(characters.Reload());
        Assert.Equal([1001u, 1002u], characters.character!.table!.Keys);
        Assert.True(characters.GetCharacterRadius(1002, out var radius) && radius == 0.5f);
        Assert.False(characters.GetCharacterRadius(1003, out radius) || radius != 0);
        // This is the default character. Once it is deleted no other takes its place, and asking
        // for the default throws.
        characters.DeleteCharacter(1001);
        Assert.Contains("no such default character", Assert.ThrowsAny<Exception>(() => characters.GetDefaultCharacter(out _)).Message);
    }
}
