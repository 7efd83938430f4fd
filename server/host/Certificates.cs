using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Zarvo.Server;

/// <summary>Loads or makes the certificate of a server that others reach by name.</summary>
static class Certificates
{
    /// <summary>The file with the public part of a self-signed certificate, which friends need to trust the server.</summary>
    public static string PublicFile(string folder) => Path.Combine(folder, "server.crt");

    /// <summary>Loads the certificate with its key, and the chain that came with it.</summary>
    /// <param name="warning">Tells the player when friends need a new certificate; else null.</param>
    public static HttpsConnectionAdapterOptions Load(ServerOptions options, out string? warning)
    {
        warning = null;
        var isOwn = options.CertificateFile == null;
        var file = options.CertificateFile ?? Path.Combine(options.Folder, "server.pem");
        try
        {
            if (isOwn && !IsUsable(file, options))
            {
                if (File.Exists(file))
                    warning = $"{file} could not be used for {options.Name} today, so there is a new certificate. Your friends need a copy of it.";
                SignOwn(options.Name!, file);
            }
            using var read = X509Certificate2.CreateFromPemFile(file);
            if (isOwn) WritePublicPart(read, PublicFile(options.Folder));
            X509Certificate2Collection chain = [];
            chain.ImportFromPemFile(file);
            // Windows cannot use a key that was loaded directly from a PEM file, so it is converted.
            var usable = X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), null);
            return new() { ServerCertificate = usable, ServerCertificateChain = chain };
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            throw new ServerStartException($"The server's certificate {file} cannot be used: {e.Message}");
        }
    }

    /// <summary>Whether games accept the certificate. Older programs limited its time, by a clock that may have been wrong.</summary>
    static bool IsUsable(string file, ServerOptions options)
    {
        if (!File.Exists(file)) return false;
        try
        {
            using var certificate = X509Certificate2.CreateFromPemFile(file);
            var now = options.Time.GetLocalNow().DateTime;
            return certificate.MatchesHostname(options.Name!) && certificate.NotBefore <= now && now <= certificate.NotAfter;
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Writes the file for friends, unless it is there already. It may have been moved to them instead of copied.</summary>
    static void WritePublicPart(X509Certificate2 certificate, string file)
    {
        var text = certificate.ExportCertificatePem() + "\n";
        if (!File.Exists(file) || File.ReadAllText(file) != text) File.WriteAllText(file, text);
    }

    static void SignOwn(string name, string file)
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
        // It is valid at any time, so a wrong clock does no harm, neither here nor on the machine of a friend.
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);

        // Friends would have to trust another certificate if the disk were full or the power failed meanwhile, and left half a file.
        var unfinished = file + ".new";
        File.Delete(unfinished);
        FileStreamOptions onlyOwner = new() { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) onlyOwner.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (FileStream stream = new(unfinished, onlyOwner))
        {
            stream.Write(Encoding.ASCII.GetBytes($"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n"));
            stream.Flush(flushToDisk: true);
        }
        File.Move(unfinished, file, overwrite: true);
    }
}
