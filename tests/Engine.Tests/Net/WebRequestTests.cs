using System.Collections;
using System.Net;
using System.Text;

namespace Harborside.Engine.Tests;

public sealed class WebRequestTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Form_fields_keep_their_order_and_the_response_arrives_between_two_frames()
    {
        var received = "";
        using var server = new LoopbackServer((text, stream) =>
        {
            received = text;
            return stream.WriteAsync("HTTP/1.1 200 OK\r\nDate: Mon, 05 Jan 2026 08:00:00 GMT\r\nContent-Length: 6\r\n\r\nJa €"u8.ToArray()).AsTask();
        });
        var save = new string('+', 200_000);
        using var request = WebRequest.Post(server.Address, [new("z", "a b&ü"), new("a", ""), new("save", save)]);
        request.SetHeader("Authorization", "Bearer 1");
        var result = WebResult.InProgress;

        IEnumerator Await()
        {
            yield return request.Send();
            result = request.Result;
        }

        _game.Application.StartRoutine(Await());
        Assert.True(SpinWait.SpinUntil(() => request.Progress == 1, TimeSpan.FromSeconds(20)));
        Assert.False(request.IsDone);
        WaitFor(request);
        Assert.Equal(WebResult.Success, result);
        Assert.Equal("Ja €", request.Text);
        Assert.Equal("Mon, 05 Jan 2026 08:00:00 GMT", request.GetHeader("date"));
        Assert.Null(request.GetHeader("missing"));
        Assert.Null(request.Error);
        Assert.Contains("Authorization: Bearer 1\r\n", received);
        Assert.EndsWith($"\r\n\r\nz=a+b%26%C3%BC&a=&save={save.Replace("+", "%2B")}", received);
    }

    [Theory]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", WebResult.ProtocolError, 404, "HTTP/1.1 404 Not Found", "gone")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", WebResult.ConnectionError, 200, "Failed to receive data", "")]
    [InlineData("HTTP/1.1 200 OK\r\n\r\n12345678901", WebResult.DataProcessingError, 200, "The answer is larger than 10 bytes", "")]
    [InlineData("", WebResult.ConnectionError, 0, "Received no data in response", "")]
    public void Error_responses_and_broken_connections_are_distinguished(
        string response, WebResult result, int code, string error, string text)
    {
        using var server = new LoopbackServer(response);
        using var request = WebRequest.Get(server.Address);
        request.MaxResponseBytes = 10;
        WaitFor(request.Send());
        Assert.Equal((result, code, error, text), (request.Result, request.ResponseCode, request.Error, request.Text));
    }

    [Fact]
    public void Unreachable_and_invalid_addresses_are_connection_errors()
    {
        string closed;
        using (var server = new LoopbackServer(""))
            closed = server.Address;
        foreach (var (address, error) in new[] { (closed, "Cannot connect to destination host"), ("", null), ("file:///etc/passwd", null) })
        {
            using var request = WebRequest.Head(address);
            WaitFor(request.Send());
            Assert.Equal((WebResult.ConnectionError, 0), (request.Result, request.ResponseCode));
            Assert.Equal(error ?? request.Error, request.Error);
            Assert.NotNull(request.Error);
        }
    }

    [Fact]
    public void Only_requests_to_other_networks_go_through_the_proxy_of_the_system()
    {
        using var server = new LoopbackServer("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
        var proxy = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new WebProxy(server.Address);
        try
        {
            foreach (var (address, isProxied) in new[]
                { ("http://harbor.example", true), ("http://127.0.0.1:9", false), ("http://192.168.178.20:9", false), ("http://[fe80::1]:9", false) })
            {
                using var request = WebRequest.Get(address);
                // Nobody answers at the other addresses, and not every network says so.
                request.Timeout = isProxied ? null : TimeSpan.FromSeconds(1);
                WaitFor(request.Send());
                Assert.Equal((address, isProxied), (address, request.Result is WebResult.Success));
            }
        }
        finally
        {
            HttpClient.DefaultProxy = proxy;
        }
    }

    [Theory]
    [InlineData(true, WebResult.Success)]
    [InlineData(false, WebResult.ConnectionError)]
    public void Time_limit_can_begin_again_whenever_data_arrives(bool restarts, WebResult result)
    {
        const int pieces = 12;
        using var next = new SemaphoreSlim(0);
        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {pieces}\r\n\r\n"));
            for (var piece = 0; piece < pieces; piece++)
            {
                await next.WaitAsync();
                await stream.WriteAsync("."u8.ToArray());
            }
        });
        using var request = WebRequest.Post(server.Address, [1, 2], "application/octet-stream");
        request.Timeout = TimeSpan.FromSeconds(2.5);
        request.TimeoutRestartsWithProgress = restarts;
        request.Send();
        for (var piece = 1; piece <= pieces && !request.IsDone; piece++)
        {
            next.Release();
            Assert.True(SpinWait.SpinUntil(() => request.Progress >= (float)piece / pieces, TimeSpan.FromSeconds(20)));
            _game.Frames(1, seconds: 0.25);
        }
        WaitFor(request);
        Assert.Equal(result, request.Result);
        Assert.Equal(!restarts, request.HasTimedOut);
        Assert.Equal(restarts ? null : "Request timeout", request.Error);
    }

    [Fact]
    public async Task Disposing_a_request_closes_its_connection()
    {
        var hasClosed = new TaskCompletionSource<bool>();
        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\n1"u8.ToArray());
            hasClosed.SetResult(await stream.ReadAsync(new byte[1]) == 0);
        });
        var request = WebRequest.Get(server.Address).Send();
        Assert.True(SpinWait.SpinUntil(() => request.Progress > 0, TimeSpan.FromSeconds(20)));
        request.Dispose();
        Assert.Equal((WebResult.ConnectionError, 200), (request.Result, request.ResponseCode));
        Assert.True(await hasClosed.Task.WaitAsync(TimeSpan.FromSeconds(20), TestContext.Current.CancellationToken));
    }

    private void WaitFor(WebRequest request) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            _game.Frames(1);
            return request.IsDone;
        },
        TimeSpan.FromSeconds(20)));
}
