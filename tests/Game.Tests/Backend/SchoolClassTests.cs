using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Thirty games that reach the server directly from one address, as those of a school class do.</summary>
public sealed class SchoolClassTests : IDisposable
{
    private const int Pupils = 30;

    // What a game was measured to send at the same time until its player has signed up.
    private const int ConcurrentRequests = 5;

    // On a busy machine, checking all passwords takes longer than players would wait.
    private readonly TestServer _server = new(options: new() { TransferTimeout = TimeSpan.FromMinutes(5) });

    public void Dispose() => _server.Dispose();

    [Fact]
    public async Task Thirty_players_behind_one_address_register_sign_in_and_play_at_the_same_time()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has only one loopback address");
        var clients = Enumerable.Range(0, Pupils).Select(_ => CreateClient()).ToList();
        await Task.WhenAll(clients.Select(PlayAsync));
        clients.ForEach(client => client.Dispose());
    }

    private static async Task PlayAsync(HttpClient client, int pupil)
    {
        var login = new FormUrlEncodedContent([new("username", $"Pupil {pupil}"), new("password", "oatmeal")]);
        await PostAsync("users/createUserUsernamePassword", login);
        using var signedIn = await PostAsync("auth/authenticateUsernamePassword", login);
        var session = (await signedIn.Content.ReadFromJsonAsync<UserAuthenticateResponse>())!.SessionToken;
        client.DefaultRequestHeaders.Add("Authorization", $"Bearer {session}");
        await Task.WhenAll(Enumerable.Range(0, ConcurrentRequests).Select(_ => PostAsync("cloudsaving/v2/getCloudSave", new FormUrlEncodedContent([]))));

        async Task<HttpResponseMessage> PostAsync(string path, HttpContent content)
        {
            var response = await client.PostAsync(path, content, TestContext.Current.CancellationToken);
            return response.EnsureSuccessStatusCode();
        }
    }

    private HttpClient CreateClient()
    {
        var client = new HttpClient(new SocketsHttpHandler { ConnectCallback = ConnectAsync }) { BaseAddress = new Uri($"{_server.Address}/api/harborside/") };
        client.DefaultRequestHeaders.Add("AuthAPIKey", "");
        return client;

        // The server doesn't limit 127.0.0.1.
        static async ValueTask<Stream> ConnectAsync(SocketsHttpConnectionContext context, CancellationToken end)
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            socket.Bind(new IPEndPoint(new IPAddress([127, 0, 0, 2]), 0));
            await socket.ConnectAsync(context.DnsEndPoint, end);
            return new NetworkStream(socket, ownsSocket: true);
        }
    }
}
