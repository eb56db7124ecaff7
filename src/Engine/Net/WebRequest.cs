using System.Collections;
using System.Net.Http.Headers;

namespace Harborside.Engine;

/// <summary>
/// One HTTP request. A routine may wait for it: the answer arrives between two frames, never inside the call that sends it.
/// Nothing throws, <see cref="Result"/> tells how it went. Disposing a request stops it.
/// </summary>
public sealed class WebRequest : IWait, IDisposable
{
    private const string TimeoutError = "Request timeout";

    private readonly HttpRequestMessage _message;
    private WebTransfer? _transfer;
    private WebAnswer _answer = WebAnswer.None;
    private Task<WebAnswer>? _answering;

    private WebRequest(HttpMethod method, string address, HttpContent? body = null)
    {
        Uri.TryCreate(address, UriKind.Absolute, out var uri);
        _message = new HttpRequestMessage(method, uri) { Content = body };
    }

    /// <summary>How long the request may take; for ever when there is none.</summary>
    public TimeSpan? Timeout { get; set; }

    /// <summary>Counts the time-out anew whenever a piece of the answer arrives.</summary>
    public bool TimeoutRestartsWithProgress { get; set; }

    public int MaxAnswerBytes { get; set; } = 64 * 1024 * 1024;

    public WebResult Result => _answer.Result;

    public bool IsDone => Result != WebResult.InProgress;

    /// <summary>What went wrong, in English; null after a success.</summary>
    public string? Error => _answer.Error;

    public bool HasTimedOut => Error == TimeoutError;

    /// <summary>The HTTP status; 0 when no answer came.</summary>
    public int ResponseCode => _answer.Code;

    public byte[] Bytes => _answer.Body;

    public string Text => new StreamReader(new MemoryStream(Bytes)).ReadToEnd();

    /// <summary>How much of the answer has arrived, from 0 to 1.</summary>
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

    /// <summary>A header of the answer, or null.</summary>
    public string? GetHeader(string name) => _answer.Headers.GetValueOrDefault(name);

    public WebRequest Send()
    {
        if (_transfer != null)
            throw new InvalidOperationException($"[WebRequest] {_message.RequestUri} was sent already");
        var application = Application.Current;
        var transfer = _transfer = new WebTransfer(_message, MaxAnswerBytes);
        _answering = Task.Run(async () =>
        {
            var answer = await transfer.RunAsync();
            application.Post(() => Finish(answer));
            return answer;
        });
        application.Await(_answering);
        if (Timeout is { } longest)
            application.StartRoutine(EndInTime(application.Clock, transfer, longest));
        return this;
    }

    /// <summary>Stops everything until the answer is there or the time is over: only for those who have no frames left.</summary>
    public void WaitForAnswer(TimeSpan longest)
    {
        if (Application.Current.Clock.Wait(_answering!, longest))
            Finish(_answering!.Result);
        else
            Abort();
    }

    /// <summary>Gives up a request that is under way.</summary>
    public void Abort() => Abort("Request aborted");

    public void Dispose() => Abort();

    private IEnumerator EndInTime(Clock clock, WebTransfer transfer, TimeSpan longest)
    {
        // Not the time of the frame, which may have begun long before the request.
        var (end, progress) = (clock.Running + longest, 0f);
        while (!IsDone)
        {
            if (TimeoutRestartsWithProgress && transfer.Progress > progress)
                (end, progress) = (clock.Running + longest, transfer.Progress);
            if (clock.Running >= end)
                Abort(TimeoutError);
            yield return null;
        }
    }

    private void Abort(string error)
    {
        _transfer?.Stop();
        Finish(new WebAnswer(WebResult.ConnectionError, _transfer?.ResponseCode ?? 0, error));
    }

    private void Finish(WebAnswer answer)
    {
        if (!IsDone)
            _answer = answer;
    }
}
