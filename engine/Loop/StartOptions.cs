using System.Globalization;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Zarvo.Engine;

/// <summary>The options that every program takes on its command line.</summary>
public sealed record StartOptions
{
    public string Title { get; init; } = "Zarvo";
    /// <summary>--touches FILE: plays the touches of a script, see <see cref="TouchScript"/>.</summary>
    public string? Touches { get; init; }
    /// <summary>--png DIR: the folder for pictures of the screen.</summary>
    public string? Pictures { get; init; }
    /// <summary>--data DIR: the folder for all saved files.</summary>
    public string? Data { get; init; }
    /// <summary>--fast: the clock is moved by hand, as fast as the machine allows.</summary>
    public bool Fast { get; init; }
    /// <summary>--hidden: draws, but shows no window.</summary>
    public bool Hidden { get; init; }
    /// <summary>
    /// --samples N: how many samples for each pixel smooth the edges, if the driver can do it. Without the option 4, or 1 for a visible
    /// window that is drawn without a graphics card.
    /// </summary>
    public int? Samples { get; init; }
    /// <summary>--trust FILE: a certificate to trust besides those of the system.</summary>
    public X509Certificate2? Trust { get; init; }
    /// <summary>The arguments that are left, for the program itself.</summary>
    public IReadOnlyList<string> Rest { get; init; } = [];

    /// <summary>Takes an option that only some programs know out of <see cref="Rest"/>. Its value is null when it was not given.</summary>
    public StartOptions Take(string option, out string? value)
    {
        var rest = Rest.ToList();
        var at = rest.IndexOf(option);
        value = at < 0 ? null : rest.ElementAtOrDefault(at + 1) ?? throw new ArgumentException($"{option} needs a value.");
        if (at >= 0) rest.RemoveRange(at, 2);
        return this with { Rest = rest };
    }

    /// <summary>Throws <see cref="ArgumentException"/> when an option lacks its value, or names a certificate that cannot be read.</summary>
    public static StartOptions Parse(IReadOnlyList<string> args)
    {
        var options = new StartOptions();
        var rest = new List<string>();
        for (var i = 0; i < args.Count; i++)
        {
            options = args[i] switch
            {
                "--touches" => options with { Touches = Value() },
                "--png" => options with { Pictures = Value() },
                "--data" => options with { Data = Value() },
                "--trust" => options with { Trust = ReadCertificate(Value()) },
                "--samples" => options with { Samples = Number() },
                "--fast" => options with { Fast = true },
                "--hidden" => options with { Hidden = true },
                _ => Left(args[i]),
            };

            string Value() => i + 1 < args.Count ? args[++i] : throw new ArgumentException($"{args[i]} needs a value.");

            int Number() => int.TryParse(Value(), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                ? number : throw new ArgumentException($"{args[i - 1]} needs a number.");

            StartOptions Left(string arg)
            {
                rest.Add(arg);
                return options;
            }
        }
        return options with { Rest = rest };
    }

    static X509Certificate2 ReadCertificate(string file)
    {
        try { return X509CertificateLoader.LoadCertificateFromFile(file); }
        catch (Exception e) when (e is CryptographicException or IOException or UnauthorizedAccessException)
        {
            throw new ArgumentException($"The certificate {Path.GetFullPath(file)} cannot be read: {e.Message}");
        }
    }
}
