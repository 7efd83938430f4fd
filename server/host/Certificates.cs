using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Zarvo.Server;

/// <summary>Loads or makes the certificate of a server that others reach by name.</summary>
static class Certificates
{
    /// <summary>The file with the public part of a self-signed certificate, which friends need to trust the server.</summary>
    public static string PublicFile(string folder) => Path.Combine(folder, "server.crt");

    /// <summary>Loads the certificate with its key, and the chain that came with it.</summary>
    public static (X509Certificate2 Own, X509Certificate2Collection Chain) Load(ServerOptions options)
    {
        var file = options.CertificateFile ?? Path.Combine(options.Folder, "server.pem");
        if (options.CertificateFile == null && !(File.Exists(file) && X509Certificate2.CreateFromPemFile(file).MatchesHostname(options.Name!)))
            SignOwn(options.Name!, file, PublicFile(options.Folder));
        if (!File.Exists(file)) throw new ServerStartException($"The server's certificate {file} does not exist.");
        using var read = X509Certificate2.CreateFromPemFile(file);
        X509Certificate2Collection chain = [];
        chain.ImportFromPemFile(file);
        // Windows cannot use a key that was loaded directly from a PEM file, so it is converted.
        return (X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), null), chain);
    }

    static void SignOwn(string name, string privateFile, string publicFile)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        X500DistinguishedNameBuilder subject = new();
        subject.AddCommonName(name);
        CertificateRequest request = new(subject.Build(), key, HashAlgorithmName.SHA256);
        SubjectAlternativeNameBuilder names = new();
        if (IPAddress.TryParse(name, out var address)) names.AddIpAddress(address);
        else names.AddDnsName(name);
        request.CertificateExtensions.Add(names.Build());
        // It is no certificate authority, so whoever trusts it trusts this one name and nothing else.
        request.CertificateExtensions.Add(X509BasicConstraintsExtension.CreateForEndEntity(critical: true));
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddYears(20));

        File.WriteAllText(publicFile, certificate.ExportCertificatePem() + "\n");
        // Half a file, as a full disk leaves it, would keep every later start from succeeding.
        var unfinished = privateFile + ".new";
        File.Delete(unfinished);
        FileStreamOptions onlyOwner = new() { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) onlyOwner.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var writer = new StreamWriter(unfinished, onlyOwner))
            writer.Write($"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n");
        File.Move(unfinished, privateFile, overwrite: true);
    }
}
