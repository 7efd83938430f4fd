/*
 * Keeps rule rows by id, with kParameters as the one description of their file layout for reading
 * and writing. Either Init fills an empty table, and Term must empty it before the next one. Rows
 * are then added, deleted by id or looked up by name.
 */
using rna.ingame.database.rule;

namespace rna.ingame.database;

/// <summary>The rules of the kinds of play. A game finds its row by name.</summary>
public sealed class Rule : Database
{
    const string kFormat = "INRULE";

    /// <summary>
    /// Tags, not positions, tie a column to its field when reading, so 16 can stand between 8 and
    /// 9; the order here is the order of writing. A column without a fallback value must be in the
    /// file once there are rows. With three rows and no tag 15, all three get 60.
    /// </summary>
    static readonly Columns<Parameter> kParameters = new Columns<Parameter>(0, isCountFirst: false)
        .Id(1)
        .Names(2)
        .Add(3, row => ref row.game_rule)
        .Add(4, row => ref row.cup_apperance_condition)
        .Add(5, row => ref row.cup_loss_condition)
        .Add(6, row => ref row.user_life_condition)
        .Add(7, row => ref row.user)
        .Add(8, row => ref row.team_score_condition)
        .Add(16, row => ref row.target_condition, default(Parameter.TargetConditions))
        .Add(9, row => ref row.cup_scale_diff)
        .Add(10, row => ref row.start_combo_bonus)
        .Add(11, row => ref row.combo_bonus_rising_score)
        .Add(12, row => ref row.contact_user_score_losed_velocity_interval)
        .Add(13, row => ref row.contact_user_score_losed_rising_value)
        // When a file lacks these two, they get other values than in a new row.
        .Add(14, row => ref row.min_cup_scale_radius, 0.5f)
        .Add(15, row => ref row.user_shoot_time_limit, 60);

    public UniqueObjectList<Parameter>? parameters { get; private set; }

    public bool Init()
    {
        Morsk.Assert(parameters == null, "do already initialized");
        parameters = new();
        return parameters.Init();
    }

    public override bool Init(byte[]? binary)
    {
        Morsk.Assert(!Valid(), "do already initialized");
        var read = kParameters.Read();
        // A tag that is neither the count nor a column goes to Refuse. Build then fails on missing
        // or short columns and on two rows with the same name. The field is set only after both
        // succeed, so a failed read leaves the table uninitialized.
        if (!Read(kFormat, binary, (tag, stream) => read.Take(tag, stream) || Refuse("not support!!!!!!!!!")) ||
            !read.Build(out var rows, haveOwnNames: true)) return false;
        parameters = rows;
        return true;
    }

    public void Term()
    {
        parameters?.Term();
        parameters = null;
    }

    public override bool ToBinary(out byte[] binary)
    {
        Morsk.Assert(Valid(), "invalid database");
        return Write(kFormat, out binary, file => kParameters.Write(file, parameters));
    }

    public override bool Valid() => parameters != null;

    /// <summary>Adds rules. False when the name is taken.</summary>
    public bool AddRuleParameter(uint id, string rulename, [NotNullWhen(true)] out Parameter? parameter) =>
        AddNamed(parameters, id, rulename, out parameter);

    /// <summary>Adds rules under a new id. False when the name is taken.</summary>
    public bool AddRuleParameter(string rulename, [NotNullWhen(true)] out Parameter? parameter) =>
        AddNamed(parameters, null, rulename, out parameter);

    public bool ExistName(string rulename, out bool exist) => Exist(parameters, row => row.name, rulename, out exist);

    public bool DeleteRule(uint id)
    {
        Morsk.Assert(parameters?.table != null, "not initialized");
        // The deletion runs while this argument is evaluated, so the line is needed for its effect
        // as well as its check. An unknown id fails the assertion rather than giving false.
        Morsk.Assert(parameters.DeleteObject(id), "no such rule");
        return true;
    }

    public bool GetParameterWithRulename(string? rulename, [NotNullWhen(true)] out Parameter? out_parameter)
    {
        // Walks the rows in their order and takes the first match. A null name, an unknown name
        // and a missing table all end as null, which is logged as an error.
        out_parameter = rulename == null ? null : parameters?.table?.Values.FirstOrDefault(row => row.name == rulename);
        if (out_parameter == null) kx.Log.Error(dna.LogChannel.kRNA, parameters == null ? "not initialized" : "invalid variables");
        return out_parameter != null;
    }
}
