using System.Net;
using System.Net.Http.Headers;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>Limits of the server. The requests come through a reverse proxy that passes on the addresses of its callers.</summary>
public sealed class ServerLimitTests : IDisposable
{
    private readonly TestServer _server = new(options: new ServerOptions());
    private readonly ProxiedClients _clients;

    public ServerLimitTests() => _clients = new ProxiedClients(_server);

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    /// <summary>One internet connection has all IPv6 addresses with the same first half.</summary>
    [Theory]
    [InlineData("10.0.0.1", "10.0.0.1", "10.0.0.2")]
    [InlineData("2001:db8:1:1::1", "2001:db8:1:1::2", "2001:db8:1:2::1")]
    public async Task After_thirty_wrong_passwords_only_other_addresses_can_sign_in(string address, string same, string other)
    {
        await _clients.SignUpAsync("Wilma", "93.184.7.1");
        for (var guess = 0; guess < 30; guess++)
            Assert.Equal((HttpStatusCode)418, await SignInAsync($"guess{guess}", address));
        Assert.Equal(HttpStatusCode.TooManyRequests, await SignInAsync("oatmeal", same));
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", address));
        Assert.Equal(HttpStatusCode.OK, await SignInAsync("oatmeal", other));

        Task<HttpStatusCode> SignInAsync(string password, string from) =>
            _clients.SendAsync("api/harborside/auth/authenticateUsernamePassword", $"username=Wilma&password={password}", from);
    }

    [Theory]
    [InlineData("events", "application/octet-stream", "\n~ cut")]
    [InlineData("v2/playstore/error.php", "multipart/form-data; boundary=x", "--x\r\nContent-Disposition: form-data; name=\"log\"\r\n\r\ncut")]
    [InlineData("promotion/", "application/x-www-form-urlencoded", "command=report&data={\"ads\":[null]}")]
    [InlineData("promotion/", "application/x-www-form-urlencoded", "command=report&data={\"ads\":[{\"id\":null}]}")]
    [InlineData("promotion/", "application/x-www-form-urlencoded", "command=report&data=null,")]
    [InlineData("consent/", "application/x-www-form-urlencoded", "data={\"InstallId\":null,\"ConsentGiven\":true,\"TimeAnswered\":1}")]
    public async Task Malformed_requests_are_refused(string path, string type, string body)
    {
        var content = new StringContent(body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
        Assert.Equal(HttpStatusCode.BadRequest, await _clients.SendAsync(path, content, "10.0.0.1"));
    }

    [Fact]
    public async Task Analytics_event_with_the_value_NaN_is_accepted()
    {
        var nothing = new Dictionary<string, object>();
        var figure = new TXAnalyticsEvent("odd", 1, new Dictionary<string, object> { ["value"] = double.NaN }, nothing, nothing, nothing, nothing);
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("events", new ByteArrayContent(TXAnalyticsContainer.Write("", [figure])), "10.0.0.1"));
    }

    [Fact]
    public async Task Batch_with_too_many_analytics_events_is_refused()
    {
        var nothing = new Dictionary<string, object>();
        var batch = TXAnalyticsContainer.Write(
            "", Enumerable.Repeat(new TXAnalyticsEvent("odd", 1, nothing, nothing, nothing, nothing, nothing), TXAnalyticsContainer.MaxEvents + 1));
        Assert.Equal(HttpStatusCode.BadRequest, await _clients.SendAsync("events", new ByteArrayContent(batch), "10.0.0.1"));
    }

    [Fact]
    public async Task Expired_rows_are_deleted_when_a_player_signs_in()
    {
        await _clients.SignUpAsync("Wilma", "10.0.0.1");
        var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        _server.Database.Write("INSERT INTO gifts SELECT value, '', '', '', 0, $1 + value, 0 FROM json_each('[-60, 60]')", now);
        await _clients.SignInAsync("Wilma", "10.0.0.1");
        Assert.Equal(["60"], _server.Database.Read("SELECT id FROM gifts", row => row.GetString(0)));
    }
}
