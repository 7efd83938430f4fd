namespace Zarvo.Content;

/// <summary>The texts from which content is made; they travel within the program.</summary>
static class Source
{
    public static IEnumerable<string> Names => typeof(Source).Assembly.GetManifestResourceNames();

    /// <param name="name">As it lies in this folder: "tables/ability.txt".</param>
    public static string Read(string name)
    {
        using var reader = new StreamReader(Open(name));
        return reader.ReadToEnd();
    }

    public static byte[] ReadBytes(string name)
    {
        using var stream = Open(name);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    static Stream Open(string name) =>
        typeof(Source).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"There is no content/{name}.");
}
