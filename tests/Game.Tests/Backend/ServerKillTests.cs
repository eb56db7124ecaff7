using System.Diagnostics;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// Kills the server during uploads and closes connections early. Every save that it has confirmed must be there afterwards.
/// </summary>
public sealed class ServerKillTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly Random _random = new(7);
    private readonly string _save = TavrinStringCompression.Pack(new string('h', 300_000) + new Random(1).Next());
    private readonly int _port = TestServer.FindPort();
    private readonly HttpClient _client;
    private Process _server;

    public ServerKillTests()
    {
        _client = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{_port}/api/harborside/") };
        _client.DefaultRequestHeaders.Add("AuthAPIKey", "");
        _server = Start();
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
        _client.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public Task Confirmed_saves_survive_five_kills_of_the_server() => KillAsync(5);

    [Fact(Explicit = true)]
    public Task Confirmed_saves_survive_fifty_kills_of_the_server() => KillAsync(50);

    private static FormUrlEncodedContent Form(params (string Key, string Value)[] fields) =>
        new(fields.Select(field => KeyValuePair.Create(field.Key, field.Value)));

    private async Task KillAsync(int times)
    {
        var login = new[] { ("username", "Wilma"), ("password", "oatmeal") };
        (await _client.PostAsync("users/createUserUsernamePassword", Form(login))).EnsureSuccessStatusCode();
        var session = await (await _client.PostAsync("auth/authenticateUsernamePassword", Form(login))).Content.ReadFromJsonAsync<UserAuthenticateResponse>();
        _client.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", session!.SessionToken);

        using (var first = await PushAsync(1, seen: 0))
            first.EnsureSuccessStatusCode();
        var confirmed = 1;
        for (var kill = 0; kill < times; kill++)
        {
            var killing = Task.Delay(_random.Next(120)).ContinueWith(_ => _server.Kill());
            try
            {
                while (true)
                {
                    using var response = await PushAsync(confirmed + 1, seen: confirmed);
                    response.EnsureSuccessStatusCode();
                    confirmed++;
                    CutPush(confirmed + 1, seen: confirmed);
                }
            }
            catch (Exception exception) when (exception is HttpRequestException or IOException or SocketException)
            {
            }
            await killing;
            _server.Dispose();
            _server = Start();

            // An upload without a response may have been stored, too; a confirmed one must have been.
            var save = await (await _client.PostAsync("cloudsaving/v2/getCloudSave", Form())).Content.ReadFromJsonAsync<TavrinGetCloudStorageResponse>();
            Assert.InRange(save!.CloudSaveData!.PlayerLevel, confirmed, confirmed + 1);
            Assert.Equal(_save, save.CloudSaveData.GamePayloadBase64);
            confirmed = save.CloudSaveData.PlayerLevel;
        }
    }

    private Process Start()
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Harborside.Server.exe" : "Harborside.Server");
        var process = Process.Start(new ProcessStartInfo(program, ["--address", $"127.0.0.1:{_port}", "--data", _folder.FullName])
        {
            RedirectStandardOutput = true,
        })!;
        process.StandardOutput.ReadLine();
        return process;
    }

    private FormUrlEncodedContent CreatePush(int number, int seen) => Form(
        ("saveGameBlob", _save), ("gameVersion", "1.1.1"), ("pushedMillis", "1"), ("saveStateGuid", $"{number}"), ("saveGuid", "save"),
        ("deviceId", "desktop"), ("playerLevel", $"{number}"), ("lastSeenSaveStateGuid", $"{seen}"));

    private Task<HttpResponseMessage> PushAsync(int number, int seen) =>
        _client.PostAsync("cloudsaving/v2/updateCloudSave", CreatePush(number, seen));

    // Sends only the first part of an upload, over a connection of its own.
    private void CutPush(int number, int seen)
    {
        var body = CreatePush(number, seen).ReadAsByteArrayAsync().Result;
        using var line = new TcpClient("127.0.0.1", _port);
        line.GetStream().Write(Encoding.ASCII.GetBytes(
            "POST /api/harborside/cloudsaving/v2/updateCloudSave HTTP/1.1\r\nHost: localhost\r\n"
            + $"Authorization: {_client.DefaultRequestHeaders.Authorization}\r\n"
            + $"Content-Type: application/x-www-form-urlencoded\r\nContent-Length: {body.Length}\r\n\r\n"));
        line.GetStream().Write(body.AsSpan(0, _random.Next(body.Length)));
    }
}
