namespace dna.ingame.database;

public static class Files
{
    /// <summary>The file of each table, by kind. The characters come from the master data, so they have no file.</summary>
    public static readonly string[] kPaths =
    [
        "database/tessarunvald/ability.bytes",
        "database/tessarunvald/asm.bytes",
        "database/tessarunvald/effect.bytes",
        "database/tessarunvald/map.bytes",
        "database/tessarunvald/physical.bytes",
        "database/tessarunvald/gimmick.bytes",
        "",
        "database/tessarunvald/gameplay.bytes",
        "database/tessarunvald/wind.bytes",
        "database/tessarunvald/rule.bytes",
        "database/tessarunvald/yale.bytes",
    ];
}
