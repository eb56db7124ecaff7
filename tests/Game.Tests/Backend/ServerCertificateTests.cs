using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

public sealed class ServerCertificateTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");

    public void Dispose() => _folder.Delete(recursive: true);

    [Theory]
    [InlineData("server.pem")]
    [InlineData("server.pfx")]
    public async Task Server_sends_its_intermediate_certificate_so_that_clients_only_need_to_trust_the_root(string name)
    {
        using var root = Issue("Root", issuer: null);
        using var intermediate = Issue("Middle", root);
        using var own = Issue("localhost", intermediate);
        var file = Path.Combine(_folder.FullName, name);
        if (name.EndsWith(".pem", StringComparison.Ordinal))
            File.WriteAllText(
                file, $"{own.ExportCertificatePem()}\n{intermediate.ExportCertificatePem()}\n{own.GetRSAPrivateKey()!.ExportPkcs8PrivateKeyPem()}");
        else
            File.WriteAllBytes(
                file, new X509Certificate2Collection { own, X509CertificateLoader.LoadCertificate(intermediate.RawData) }.Export(X509ContentType.Pkcs12)!);

        await using var host = new GameHost(
            ServerOptions.Parse(["--address", "127.0.0.1:0", "--data", Path.Combine(_folder.FullName, "data"), "--certificate", file])!);
        await host.StartAsync();
        var trust = new X509ChainPolicy
        {
            TrustMode = X509ChainTrustMode.CustomRootTrust,
            CustomTrustStore = { root },
            RevocationMode = X509RevocationMode.NoCheck,
            DisableCertificateDownloads = true,
        };
        using var client = new HttpClient(new SocketsHttpHandler { SslOptions = { CertificateChainPolicy = trust } });
        var address = host.Address.Replace("127.0.0.1", "localhost", StringComparison.Ordinal);
        using var response = await client.GetAsync($"{address}/time.html", TestContext.Current.CancellationToken);
        Assert.Equal(HttpStatusCode.OK, response.StatusCode);
    }

    /// <summary>TLS 1.3 has no limit on key updates, which cost the server much more than the client.</summary>
    [Fact]
    public async Task Server_with_a_certificate_uses_TLS_1_2_even_if_the_client_offers_TLS_1_3()
    {
        using var certificate = Issue("localhost", issuer: null);
        var options = ServerOptions.Parse(["--address", "127.0.0.1:0", "--data", _folder.FullName])! with { Certificates = [certificate] };
        await using var host = new GameHost(options);
        await host.StartAsync();
        using var connection = new TcpClient("127.0.0.1", new Uri(host.Address).Port);
        await using var stream = new SslStream(connection.GetStream(), leaveInnerStreamOpen: false, (_, _, _, _) => true);
        await stream.AuthenticateAsClientAsync("localhost", null, SslProtocols.Tls12 | SslProtocols.Tls13, checkCertificateRevocation: false);
        Assert.Equal(SslProtocols.Tls12, stream.SslProtocol);
    }

    /// <summary>A server with its own certificate needs no proxy, so it has to accept both itself.</summary>
    [Fact]
    public async Task Server_accepts_connections_with_IPv4_and_IPv6()
    {
        Assert.SkipUnless(Socket.OSSupportsIPv6, "This computer has no IPv6");
        await using var host = new GameHost(ServerOptions.Parse(["--address", "[::]:0", "--data", _folder.FullName])!);
        await host.StartAsync();
        using var client = new HttpClient();
        foreach (var address in (string[])["127.0.0.1", "[::1]"])
        {
            using var response = await client.GetAsync(
                $"{host.Address.Replace("[::]", address, StringComparison.Ordinal)}/time.html", TestContext.Current.CancellationToken);
            Assert.Equal(HttpStatusCode.OK, response.StatusCode);
        }
    }

    private static X509Certificate2 Issue(string name, X509Certificate2? issuer)
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(name != "localhost", false, 0, true));
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(name);
        request.CertificateExtensions.Add(names.Build());
        if (issuer == null)
            return request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        using var issued = request.Create(issuer, issuer.NotBefore, issuer.NotAfter, Guid.NewGuid().ToByteArray());
        return issued.CopyWithPrivateKey(key);
    }
}
