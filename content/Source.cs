namespace Zarvo.Content;

/// <summary>The texts from which content is made; they travel within the program.</summary>
static class Source
{
    public static IEnumerable<string> Names => typeof(Source).Assembly.GetManifestResourceNames();

    /// <param name="name">As it lies in this folder: "tables/ability.txt".</param>
    public static string Read(string name)
    {
        using var stream = typeof(Source).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"There is no content/{name}.");
        return new StreamReader(stream).ReadToEnd();
    }
}
