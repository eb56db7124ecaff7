using System.Collections;
using System.Net.Http.Headers;

namespace Harborside.Engine;

/// <summary>
/// An HTTP request. Routines can wait for it. Its result is set between frames, never during the call of <see cref="Send"/>. Failed
/// requests don't throw; <see cref="Result"/> tells what happened. Disposing a request aborts it.
/// </summary>
public sealed class WebRequest : IWait, IDisposable
{
    private const string TimeoutError = "Request timeout";

    private readonly HttpRequestMessage _message;
    private WebTransfer? _transfer;
    private WebResponse _response = WebResponse.None;
    private Task<WebResponse>? _responding;

    private WebRequest(HttpMethod method, string address, HttpContent? body = null)
    {
        Uri.TryCreate(address, UriKind.Absolute, out var uri);
        _message = new HttpRequestMessage(method, uri) { Content = body };
    }

    /// <summary>The time limit of the request; null for none.</summary>
    public TimeSpan? Timeout { get; set; }

    /// <summary>Whether the time limit begins again whenever a part of the response arrives.</summary>
    public bool TimeoutRestartsWithProgress { get; set; }

    public int MaxResponseBytes { get; set; } = 64 * 1024 * 1024;

    public WebResult Result => _response.Result;

    public bool IsDone => Result != WebResult.InProgress;

    /// <summary>What went wrong, in English; null after a success.</summary>
    public string? Error => _response.Error;

    public bool HasTimedOut => Error == TimeoutError;

    /// <summary>The HTTP status; 0 if no response arrived.</summary>
    public int ResponseCode => _response.Code;

    public byte[] Bytes => _response.Body;

    public string Text => new StreamReader(new MemoryStream(Bytes)).ReadToEnd();

    /// <summary>The fraction of the response that has arrived, from 0 to 1.</summary>
    public float Progress => _transfer?.Progress ?? 0;

    bool IWait.KeepWaiting => !IsDone;

    public static WebRequest Get(string address) => new(HttpMethod.Get, address);

    public static WebRequest Head(string address) => new(HttpMethod.Head, address);

    /// <summary>Posts the fields as a form, in their order.</summary>
    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>> form) =>
        new(HttpMethod.Post, address, new FormUrlEncodedContent(form));

    public static WebRequest Post(string address, byte[] body, string contentType) =>
        new(HttpMethod.Post, address, new ByteArrayContent(body) { Headers = { ContentType = new MediaTypeHeaderValue(contentType) } });

    public void SetHeader(string name, string value)
    {
        _message.Headers.Remove(name);
        _message.Headers.TryAddWithoutValidation(name, value);
    }

    /// <summary>A header of the response, or null.</summary>
    public string? GetHeader(string name) => _response.Headers.GetValueOrDefault(name);

    public WebRequest Send()
    {
        if (_transfer != null)
            throw new InvalidOperationException($"[WebRequest] {_message.RequestUri} was sent already");
        var application = Application.Current;
        var transfer = _transfer = new WebTransfer(_message, MaxResponseBytes);
        _responding = Task.Run(async () =>
        {
            var response = await transfer.RunAsync();
            application.Post(() => Finish(response));
            return response;
        });
        application.AddPendingTask(_responding);
        if (Timeout is { } limit)
            application.StartRoutine(EndInTime(application.Clock, transfer, limit));
        return this;
    }

    /// <summary>
    /// Blocks the thread until the response has arrived or the time is over. Only meant for the end of the program, when no frames follow.
    /// </summary>
    public void WaitForResponse(TimeSpan limit)
    {
        if (Application.Current.Clock.Wait(_responding!, limit))
            Finish(_responding!.Result);
        else
            Abort();
    }

    /// <summary>Stops the request if it hasn't finished.</summary>
    public void Abort() => Abort("Request aborted");

    public void Dispose() => Abort();

    private IEnumerator EndInTime(Clock clock, WebTransfer transfer, TimeSpan limit)
    {
        // Not the time of the frame, which may have begun long before the request.
        var (end, progress) = (clock.Running + limit, 0f);
        while (!IsDone)
        {
            if (TimeoutRestartsWithProgress && transfer.Progress > progress)
                (end, progress) = (clock.Running + limit, transfer.Progress);
            if (clock.Running >= end)
                Abort(TimeoutError);
            yield return null;
        }
    }

    private void Abort(string error)
    {
        _transfer?.Stop();
        Finish(new WebResponse(WebResult.ConnectionError, _transfer?.ResponseCode ?? 0, error));
    }

    private void Finish(WebResponse response)
    {
        if (!IsDone)
            _response = response;
    }
}
