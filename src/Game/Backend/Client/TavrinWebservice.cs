using System.Collections;
using System.Text;
using System.Text.Json;
using Harborside.Protocol;
using WebUtility = System.Net.WebUtility;

namespace Harborside.Game.Backend;

/// <summary>
/// Sends requests to the backend, and converts the responses to records or errors. Calls exactly one of the two callbacks, never before the method
/// has returned. Forms are encoded and responses are parsed on worker threads.
/// </summary>
public sealed class TavrinWebservice(TavrinCredentialManager credentials, RoutineRunner routineRunner)
{
    private const string NoContent = "(left out)";

    // Their successful responses contain session tokens and link codes, which must not be part of errors, because these are logged and sent to the
    // developers.
    private static readonly string[] SecretEndPoints = ["auth/", "users/"];

    private TimeSpan _timeout = TimeSpan.FromSeconds(15);

    /// <summary>Raised when the server no longer accepts the player's session.</summary>
    public event Action? SessionLostEvent;

    /// <summary>Sets the time limit for requests that are sent from now on.</summary>
    public void SetWebRequestTimeoutSeconds(int seconds) => _timeout = TimeSpan.FromSeconds(seconds);

    /// <summary>Sends a request as the signed-in player. If another player has signed in before the response arrives, that is an error.</summary>
    /// <param name="getForm">Creates the fields. Called on a worker thread.</param>
    public void MakeAuthenticatedAPICall<T>(
        string endPoint, Func<StringDictionaryBuilder> getForm, Action<T>? onSuccess, Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse
    {
        var player = PlayerId;
        Start<T>(endPoint, GetPlayerHeaders(), getForm, response => Deliver(onSuccess, response), error => Deliver(onError, error));

        void Deliver<TResult>(Action<TResult>? handler, TResult result)
        {
            // The id is null while an expired session is being renewed.
            if (PlayerId is null || PlayerId == player)
                handler?.Invoke(result);
            else
                onError?.Invoke(new TavrinErrorResponse(TavrinAPIResponseCode.InvalidCredential, $"Another player has signed in since {endPoint}"));
        }
    }

    /// <inheritdoc cref="MakeAuthenticatedAPICall{T}(string, Func{StringDictionaryBuilder}, Action{T}, Action{TavrinErrorResponse})"/>
    public void MakeAuthenticatedAPICall<T>(string endPoint, Action<T>? onSuccess, Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse =>
        MakeAuthenticatedAPICall(endPoint, () => new StringDictionaryBuilder(), onSuccess, onError);

    /// <summary>Sends a request that needs no session, such as signing in.</summary>
    /// <param name="headers">Headers to send, which may contain another API key than that of the game.</param>
    public void MakeUnauthenticatedAPICall<T>(
        string endPoint, StringDictionaryBuilder form, Action<T>? onSuccess, Action<TavrinErrorResponse>? onError, StringDictionaryBuilder? headers = null)
        where T : TavrinBaseAPIResponse
    {
        var all = (headers ?? new StringDictionaryBuilder()).Build().ToDictionary();
        all.TryAdd("AuthAPIKey", TavrinSettingsManager.Current.GameAPIKey);
        Start(endPoint, all, () => form, onSuccess, onError);
    }

    /// <summary>Sends a request and blocks until the response has arrived, for a game that is about to end. Returns the error, if any.</summary>
    public TavrinErrorResponse? PostAndWait(string endPoint, StringDictionaryBuilder form, TimeSpan timeout)
    {
        if (CheckAddress() is { } addressError)
            return addressError;
        using var request = CreateRequest(endPoint, GetPlayerHeaders(), Encode(form));
        request.Send().WaitForResponse(timeout);
        return Read<TavrinBaseAPIResponse>(endPoint, request).Error;
    }

    private string? PlayerId => credentials.CurrentAuthenticationData?.MasterAccountId;

    // Saves are long, and the classes of .NET for forms would keep buffers of several times their size.
    private static byte[] Encode(StringDictionaryBuilder form)
    {
        var body = new MemoryStream();
        foreach (var (key, value) in form.Build())
        {
            body.Write(Encoding.ASCII.GetBytes($"{(body.Length == 0 ? "" : "&")}{key}="));
            var text = Encoding.UTF8.GetBytes(value);
            body.Write(WebUtility.UrlEncodeToBytes(text, 0, text.Length));
        }
        return body.ToArray();
    }

    private static TavrinErrorResponse? CheckAddress() =>
        Uri.TryCreate(TavrinSettingsManager.Current.APIBaseUrl, UriKind.Absolute, out var address) && ServerAddresses.IsSafe(address)
            ? null
            : new TavrinErrorResponse(TavrinAPIResponseCode.Unknown, "No Internet Connection: accounts need a server with an https address");

    private Dictionary<string, string> GetPlayerHeaders() => new() { ["Authorization"] = $"Bearer {credentials.AuthenticationToken?.Token}" };

    private void Start<T>(
        string endPoint, IReadOnlyDictionary<string, string> headers, Func<StringDictionaryBuilder> getForm, Action<T>? onSuccess,
        Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse =>
        routineRunner.BeginRoutine(MakePostWebCall(endPoint, headers, getForm, onSuccess, onError));

    private IEnumerator MakePostWebCall<T>(
        string endPoint, IReadOnlyDictionary<string, string> headers, Func<StringDictionaryBuilder> getForm, Action<T>? onSuccess,
        Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse
    {
        if (CheckAddress() is { } addressError)
        {
            yield return null;
            onError?.Invoke(addressError);
            yield break;
        }
        var encoding = Task.Run(() => Encode(getForm()));
        yield return new WaitForAsyncTask(encoding);
        if (encoding.Exception is { InnerException: var innerException })
        {
            onError?.Invoke(new TavrinErrorResponse(TavrinAPIResponseCode.Unknown, $"The request to {endPoint} couldn't be written: {innerException}"));
            yield break;
        }
        using var request = CreateRequest(endPoint, headers, encoding.Result);
        yield return request.Send();
        var reading = Task.Run(() => Read<T>(endPoint, request));
        yield return new WaitForAsyncTask(reading);
        var (response, error) = reading.Result;
        if (response != null)
        {
            try
            {
                onSuccess?.Invoke(response);
                yield break;
            }
            catch (Exception exception)
            {
                error = Describe(endPoint, request, exception);
            }
        }
        if (error!.ErrorCode is TavrinAPIResponseCode.Unauthorized && headers.SequenceEqual(GetPlayerHeaders()))
            SessionLostEvent?.Invoke();
        onError?.Invoke(error);
    }

    private WebRequest CreateRequest(string endPoint, IReadOnlyDictionary<string, string> headers, byte[] form)
    {
        var request = WebRequest.Post(
            $"{TavrinSettingsManager.Current.APIUrl}/{endPoint}", form, "application/x-www-form-urlencoded");
        request.Timeout = _timeout;
        foreach (var (name, value) in headers)
            request.SetHeader(name, value);
        request.SetHeader("Date", $"{AntiCheatDateTime.UtcNow:r}");
        return request;
    }

    private static (T? Response, TavrinErrorResponse? Error) Read<T>(string endPoint, WebRequest request)
        where T : TavrinBaseAPIResponse
    {
        var code = request.ResponseCode;
        try
        {
            return code switch
            {
                200 when request.Result is WebResult.Success => (Decode<T>(request), null),
                418 => (null, Decode<TavrinErrorResponse>(request)),
                400 => (null, new(TavrinAPIResponseCode.BadRequest, $"RC-{code}: An unexpected error occurred server-side:\n{request.Error}\n{request.Text}")),
                _ when request.HasTimedOut => (null, new(TavrinAPIResponseCode.TimedOut, $"RC-{code}: The request to the backend timed out.")),
                _ when request.Result is not (WebResult.Success or WebResult.ProtocolError) =>
                    (null, new(
                        TavrinAPIResponseCode.Unknown,
                        $"RC-{code}: An unexpected error occurred:\n{request.Error}\n{GetContent(endPoint, request)}")),
                _ when request.Bytes.Length == 0 => (null, new(TavrinAPIResponseCode.Unknown, $"RC-{code}: The server returned an empty result.")),
                _ => (null, new(
                    TavrinAPIResponseCode.Unknown,
                    $"RC-{code}: An unexpected response occured:\nResponse Code {code}\n{GetContent(endPoint, request)}")),
            };
        }
        catch (JsonException exception)
        {
            return (null, Describe(endPoint, request, exception));
        }
    }

    private static T Decode<T>(WebRequest request) =>
        JsonSerializer.Deserialize<T>(request.Bytes) ?? throw new JsonException("The reply is empty");

    private static TavrinErrorResponse Describe(string endPoint, WebRequest request, Exception exception) => new(
        TavrinAPIResponseCode.Unknown,
        $"RC-{request.ResponseCode}: Exception in Tavrin API response:\n{exception}\nServer Response:\n{GetContent(endPoint, request)}");

    private static string GetContent(string endPoint, WebRequest request) =>
        request.Result is not WebResult.ProtocolError && SecretEndPoints.Any(endPoint.StartsWith) ? NoContent : request.Text;
}
