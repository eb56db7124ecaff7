namespace Harborside.Engine;

/// <summary>Sends one request and reads the response, on a worker thread.</summary>
internal sealed class WebTransfer(HttpRequestMessage message, int maxBytes)
{
    private const int BufferSize = 16 * 1024;

    private static readonly HttpClient Client = new(
        new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), Proxy = new SystemProxy() })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly CancellationTokenSource _stop = new();

    public int ResponseCode { get; private set; }

    public float Progress { get; private set; }

    public void Stop() => _stop.Cancel();

    public async Task<WebResponse> RunAsync()
    {
        try
        {
            using (message)
            {
                using var response = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, _stop.Token);
                ResponseCode = (int)response.StatusCode;
                var body = await ReadBodyAsync(response.Content);
                var result = ResponseCode < 400
                    ? new WebResponse(WebResult.Success, ResponseCode)
                    : new WebResponse(WebResult.ProtocolError, ResponseCode, $"HTTP/{response.Version} {ResponseCode} {response.ReasonPhrase}");
                return result with { Body = body, Headers = ReadHeaders(response) };
            }
        }
        catch (InvalidDataException exception)
        {
            return new WebResponse(WebResult.DataProcessingError, ResponseCode, exception.Message);
        }
        catch (Exception exception)
        {
            return new WebResponse(WebResult.ConnectionError, ResponseCode, Describe(exception));
        }
    }

    // Other code compares these texts, to distinguish a bad connection from other errors.
    private string Describe(Exception exception) => exception switch
    {
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => "Cannot resolve destination host",
        HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } => "Cannot connect to destination host",
        HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => "Unable to complete SSL connection",
        HttpRequestException or IOException => ResponseCode == 0 ? "Received no data in response" : "Failed to receive data",
        _ => exception.Message,
    };

    private async Task<byte[]> ReadBodyAsync(HttpContent content)
    {
        var length = content.Headers.ContentLength;
        var body = new MemoryStream();
        var buffer = new byte[BufferSize];
        await using var stream = await content.ReadAsStreamAsync(_stop.Token);
        while (await stream.ReadAsync(buffer, _stop.Token) is var count and > 0)
        {
            body.Write(buffer, 0, count);
            if (body.Length > maxBytes)
                throw new InvalidDataException($"The answer is larger than {maxBytes} bytes");
            // If the length isn't known, the progress approaches 1 without reaching it.
            Progress = (float)body.Length / (length ?? body.Length + BufferSize);
        }
        Progress = 1;
        return body.ToArray();
    }

    private static Dictionary<string, string> ReadHeaders(HttpResponseMessage response) =>
        response.Headers.NonValidated.Concat(response.Content.Headers.NonValidated)
            .ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);
}
