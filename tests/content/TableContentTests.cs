/*
 * Cross-checks the game's data from several sides. Some tests load the tables through the game's
 * own loader and compare them with the embedded text files, others follow ids from row to row in
 * the Rulebook or the database tables, and others match texts, fonts and asset paths with what
 * refers to them. The tests need a running App and an open Loading, which each instance creates.
 * Loaded texts and database.Manager are static state, so they are reset around each test.
 */
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using com.ingame;
using database.table;
using kx.gameplay.language;
using rna.ingame.database;
using Zarvo.Content;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Tests.content;

/// <summary>Checks that the game's tables, texts and files fit together, since a mistake in a text file would only show during a game.</summary>
public sealed class TableContentTests : IDisposable
{
    /// <summary>
    /// Shared by all tests of the class, which only read it.
    /// </summary>
    static readonly apinetwork.rules.Rulebook Book = ShippedRules.Make();

    /// <summary>
    /// Tells in which kinds of text the ids of a table are looked up. A table that has a text id
    /// other than 0 but no entry here makes the lookup throw, so a new table with texts needs a
    /// line.
    /// </summary>
    static readonly Dictionary<string, MessageDefine.TypeDefine[]> textsOfTables = new()
    {
        ["battle_modes"] = [e_Battle], ["battle_stages"] = [e_Battle], ["m_ability"] = [e_Ingame, e_Chara], ["m_character"] = [e_Chara],
        ["m_character_group"] = [e_Chara], ["m_common_reward"] = [e_Gift], ["m_country"] = [e_Profile], ["m_item"] = [e_Item],
        ["m_local_notification_schedules"] = [e_Common], ["m_product_item"] = [e_Item], ["m_solo_area"] = [e_Single], ["m_tips"] = [e_Common],
        ["m_technical_point"] = [e_Ingame], ["mission_goals"] = [e_Mission], ["notices"] = [e_Info], ["roulettes"] = [e_Roulette],
    };

    readonly App app = App.WithoutWindow(GameContent.Add);
    /// <summary>
    /// Field initializers run in textual order, so the app exists before loading starts. Dispose
    /// releases them in reverse.
    /// </summary>
    readonly Loading loading = Loading.Start();

    /// <summary>
    /// Texts loaded by an earlier test would otherwise still be in use here.
    /// </summary>
    public TableContentTests() => ForgetTexts();

    public void Dispose()
    {
        ForgetTexts();
        // This state is static and would outlive the instance, so it is released while the app
        // still exists.
        database.Manager.Dispose();
        loading.Dispose();
        app.Dispose();
    }

    [Fact]
    public void Every_number_in_the_texts_of_the_game_s_tables_reaches_the_game()
    {
        var tables = LoadTables();
        // The first two tables are one object each, the others hold many named rows. Check takes
        // both as a sequence.
        Check("gameplay", [tables.GetDatabase<GamePlay>(DatabaseType.GamePlay)!]);
        Check("physical", [tables.GetDatabase<Physical>(DatabaseType.Physical)!]);
        Check("ability", tables.GetDatabase<Ability>(DatabaseType.Ability)!.parameters!.table!.Values);
        Check("yale", tables.GetDatabase<Yale>(DatabaseType.Yale)!.parameters!.table!.Values);
        Check("rule", tables.GetDatabase<Rule>(DatabaseType.Rule)!.parameters!.table!.Values);
        var gimmicks = tables.GetDatabase<Gimmick>(DatabaseType.Gimmick)!;
        Check("target", gimmicks.target!.table!.Values);
        Check("obstacle", gimmicks.obstacle!.table!.Values);

        static void Check(string name, IEnumerable<object> rows)
        {
            object? row = null;
            using StreamReader text = new(typeof(GameContent).Assembly.GetManifestResourceStream($"tables/{name}.txt")!);
            while (text.ReadLine()?.Trim() is { } line)
            {
                // A line such as [title] chooses the row that the following lines describe. Rows
                // without a unique name match any title, which suits the tables of a single
                // object. Two rows of the same name make SingleOrDefault throw. Lines "field =
                // value" are compared only when the value is a number; other values are passed
                // over.
                if (line is ['[', .. var title, ']'])
                    row = rows.SingleOrDefault(one => one is not rna.UniqueObject { name: var own } || own == title);
                else if (row != null && line.Split(" = ") is [var field, var value] && float.TryParse(value, out var number))
                    Assert.True(number == ReadNumber(row, field), $"{line} of {name} is {ReadNumber(row, field)} in the game.");
            }
            // Fails when the file had no title, or when its last title matched no row, so an empty
            // file can't pass.
            Assert.NotNull(row);
        }

        // Looks for a field first and then for a property. A name that is neither throws, so a
        // misspelled column fails the test. ToSingle lets integers and floats be compared alike.
        static float ReadNumber(object row, string field) =>
            Convert.ToSingle(row.GetType().GetField(field)?.GetValue(row) ?? row.GetType().GetProperty(field)!.GetValue(row));
    }

    [Fact]
    public void Every_character_finds_its_shots_its_model_and_its_yell()
    {
        var tables = LoadTables();
        var abilities = tables.GetDatabase<Ability>(DatabaseType.Ability)!.parameters!.table!;
        var characters = tables.GetDatabase<Character>(DatabaseType.Character)!;
        Assert.Equal(18, characters.character!.table!.Count);
        foreach (var character in characters.character.table.Values)
        {
            // These three abilities are common to all characters; only the one checked next is the
            // character's own.
            Assert.Equal(("golo", "fly", "cancel"),
                (abilities[character.base_ability_1].name, abilities[character.base_ability_2].name, abilities[character.cancel_ability].name));
            Assert.Equal(rna.ingame.database.ability.Types.Character, abilities[character.ability].type);
            Assert.True(characters.GetModel(character.model, out _));
            Assert.True(tables.GetDatabase<Yale>(DatabaseType.Yale)!.TryGetYale(character.yale, out _));
        }

        var gimmicks = tables.GetDatabase<Gimmick>(DatabaseType.Gimmick)!;
        Assert.All(gimmicks.target!.table!.Values, target => Assert.True(gimmicks.targetmodel!.table!.ContainsKey(target.model)));
        // An obstacle has no model id of its own to read directly, so SafeGetModelId must first
        // succeed, and the id that it yields must then have a row.
        Assert.All(gimmicks.obstacle!.table!.Values, obstacle =>
            Assert.True(obstacle.SafeGetModelId(2, out var model) && gimmicks.obstaclemodel!.table!.ContainsKey(model)));
    }

    /// <summary>
    /// Runs the game's loader from start to finish. The handler is attached before the request so
    /// that the event can't be missed, and the app is stepped before UpdateCOM so that loading can
    /// proceed. The assertion ensures that callers get tables only after the loader has reported a
    /// whole load.
    /// </summary>
    state.ingame.Database LoadTables()
    {
        var tables = new state.ingame.Database();
        tables.Init();
        var loader = new Database();
        var isLoaded = false;
        loader.FinishLoadingEvent += isWhole => isLoaded = isWhole;
        loader.InitializeComponent();
        loader.Init(tables);
        loader.RequestLoading();
        app.Step(3);
        loader.UpdateCOM();
        Assert.True(isLoaded);
        return tables;
    }

    [Fact]
    public void Every_stage_can_be_reached_and_named()
    {
        foreach (var stage in MSoloStageData.GetMSoloStageData().GetDNAInfoDict().Values)
        {
            // Follows the ids from stage to course to area; a missing row on the way fails the
            // test as well.
            var course = MSoloCourseData.GetMSoloCourseData().GetDNAInfo(new(stage.soloCourseId))!;
            var area = MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(course.soloAreaId))!;
            Assert.NotEqual("", AppText.GetText(MessageDefine.TypeDefine.e_Single, area.nameTextId));
            Assert.NotEmpty(com.data.Stage.GetFileName(stage.stageId)!);
        }
        // The loop above would pass on an empty table, so the table must have rows.
        Assert.NotEmpty(MSoloStageData.GetMSoloStageData().GetDNAInfoDict());
    }

    [Fact]
    public void Characters_and_items_have_names_and_items_a_price()
    {
        foreach (var character in MCharacterData.GetMCharacterData().GetDNAInfoDict().Values)
            Assert.NotEqual("", AppText.GetText(MessageDefine.TypeDefine.e_Chara, character.nameTextId));
        foreach (var item in MItemData.GetMItemData().GetDNAInfoDict().Values)
        {
            Assert.NotEqual("", AppText.GetText(MessageDefine.TypeDefine.e_Item, item.nameTextId));
            // The price isn't in the item's row but in that of its default product.
            Assert.True(MProductItemData.GetMProductItemData().GetDNAInfo(new(item.defaultProductItemId))!.priceGem > 0);
        }
        Assert.Equal(8, MItemData.GetMItemData().GetDNAInfoDict().Count);
    }

    [Fact]
    public void Every_text_that_code_names_exists_in_both_languages_with_the_same_places_for_values()
    {
        foreach (var type in Enum.GetValues<MessageDefine.TypeDefine>())
        {
            // The ids that code uses are in a nested enum named after the kind: e_Battle leads to
            // TypeBattle. Kinds without such an enum are skipped.
            if (typeof(MessageDefine).GetNestedType("Type" + type.ToString()["e_".Length..]) is not { } ids) continue;
            var english = AppText.GetMessageDict(1, type);
            var japanese = AppText.GetMessageDict(2, type);
            // The members e_None and e_Max need no text. The cast to int unboxes, so it demands
            // enums whose underlying type is int.
            foreach (int id in Enum.GetValuesAsUnderlyingType(ids))
                Assert.True(Enum.GetName(ids, id) is "e_None" or "e_Max" || english!.ContainsKey(id), $"{type} {id} is missing.");
            // Starts from the English ids. One that Japanese lacks makes the indexer throw, which
            // fails the test too.
            foreach (var (id, text) in english ?? [])
            {
                Assert.True(text != "" && japanese![id] != "", $"{type} {id} is empty.");
                // Compared as sets, because word order differs: "{0} beats {1}" may become "{1} …
                // {0}", but neither may lack a value.
                Assert.True(Places(text).SetEquals(Places(japanese[id])), $"{type} {id} differs in its places.");
            }
        }
        // Labels on screens name their text by kind and id. An id of 0 stands for no text and
        // passes.
        foreach (var screen in Enum.GetValues<languagestring.Category>())
            foreach (var label in languagestring.Kind.GetTypeAndId(screen) ?? [])
                Assert.True(label.id_ == 0 || AppText.GetText((MessageDefine.TypeDefine)label.type_, label.id_) != "",
                    $"{screen} lacks {label.type_}-{label.id_}.");

        static HashSet<string> Places(string text) => [.. Regex.Matches(text, @"\{\d\}").Select(match => match.Value)];
    }

    [Fact]
    public void The_font_has_every_letter_of_every_text()
    {
        // Line breaks are left out because they need no glyph. Runes keep a character outside the
        // basic plane whole, where chars would split it in two.
        var letters = from type in Enum.GetValues<MessageDefine.TypeDefine>()
                      from language in (int[])[1, 2]
                      from text in Book.Texts(language, (int)type).Values
                      from letter in text.Replace("\n", "").EnumerateRunes()
                      select letter;
        // Shows that the query really reaches Japanese texts.
        Assert.Contains(new Rune('あ'), letters);
        // Nobody has assigned the last one, so it must be missing.
        Assert.Equal("\uE000", string.Concat(letters.Append(new Rune(0xE000)).Distinct().Where(letter => Font.Default.Search(letter) == null)));
    }

    [Fact]
    public void No_table_names_a_row_that_is_missing() => Assert.Empty(Book.FindBrokenReferences());

    [Fact]
    public void Every_table_has_rows() => Assert.All(Book.Tables, table => Assert.NotEmpty(table.Value));

    /// <summary>
    /// For instance, stages with records of 3, 3, 4 and 5 strokes demand a course record of 15.
    /// </summary>
    [Fact]
    public void The_record_of_a_course_is_that_of_its_stages() => Assert.All(Book.Courses, course =>
        Assert.Equal(Book.StagesOf(course.soloCourseId).Sum(stage => stage.defaultStageBestShot), course.defaultCourseBestShot));

    [Fact]
    public void Every_text_that_a_table_names_exists()
    {
        // An id of 0 means no text. Any other must exist in at least one of the kinds listed for
        // its table; language 1 alone is searched here.
        var missing = from cell in Cells<int>("TextId", "MlId")
                      where cell.Value != 0 && !textsOfTables[cell.Table].Any(type => Book.Texts(1, (int)type).ContainsKey(cell.Value))
                      select cell;
        Assert.Empty(missing);
    }

    [Fact]
    public void Every_path_in_a_table_leads_to_an_asset()
    {
        var paths = Cells<string>("Path").Where(cell => cell.Value != "").ToList();
        // Columns are found by the ending of their names, so this known cell proves that the
        // search finds paths at all.
        Assert.Contains(("m_stage", "level/summit"), paths);
        // For tips and notices the screens put a folder before the name of the picture, and for trophies a number after it.
        Assert.All(paths, cell => Assert.True(
            Has(cell.Value) || Has("texture/" + cell.Value) || Has("texture/information/" + cell.Value) || Has(cell.Value + "_01")));

        // The table doesn't tell what kind of asset a path means, so one match among these types
        // is enough.
        static bool Has(string path) =>
            Assets.Has<Template>(path) || Assets.Has<Bytes>(path) || Assets.Has<AudioClip>(path) || Assets.Has<Sprite>(path)
            || Assets.Has<Texture>(path);
    }

    /// <summary>The values of the columns whose names have one of these endings, in all tables.</summary>
    static IEnumerable<(string Table, T Value)> Cells<T>(params string[] endings) =>
        from table in Book.Tables
        from row in table.Value
        from column in row.GetType().GetMembers()
        where endings.Any(column.Name.EndsWith)
        let value = (column as FieldInfo)?.GetValue(row) ?? (column as PropertyInfo)?.GetValue(row)
        where value is T
        select (table.Key, (T)value);

    /// <summary>Drops the loaded texts, which are otherwise kept until the language changes.</summary>
    static void ForgetTexts()
    {
        // Switching twice guarantees a real change whichever of the two languages was set, and
        // leaves language 1 for the tests.
        AppText.SetLanguage(2);
        AppText.SetLanguage(1);
    }
}
