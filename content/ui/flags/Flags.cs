using System.Text;
using dna.database;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The flags of all countries, with sides of 4 to 3, as sprites and as textures. The country's table row names the path.</summary>
static class Flags
{
    static readonly Lazy<Dictionary<string, string>> drawings = new(() => Source.Read("ui/flags/flags.tsv")
        .Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t')).Select(cells => (cells[0], cells[1]))
        .Append(("earth", Source.Read("ui/art/flag_earth.svg"))).ToDictionary());

    public static void Add()
    {
        foreach (var path in MasterTables.Read<MCountry>("tables/m_country.csv").Select(row => row.resourcePath))
        {
            Assets.Add(path, () => Draw(path));
            Assets.Add(path, () => Draw(path).Texture);
        }
    }

    static Sprite Draw(string path) => Sprite.FromSvg(Encoding.UTF8.GetBytes(
        drawings.Value[path[(path.LastIndexOf('_') + 1)..]].Replace("<svg ", """<svg width="96" height="72" """)))!;
}
