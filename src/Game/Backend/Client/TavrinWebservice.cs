using System.Collections;
using System.Text;
using System.Text.Json;
using Harborside.Protocol;
using WebUtility = System.Net.WebUtility;

namespace Harborside.Game.Backend;

/// <summary>
/// Turns a call of the backend into one post and its answer into a record or an error: exactly one of the two handlers is called, never
/// before the call has returned. Long texts are packed and read on other cores.
/// </summary>
public sealed class TavrinWebservice(TavrinCredentialManager credentials, RoutineRunner routineRunner)
{
    private const string NoContent = "(left out)";

    // Their answers hold what a player signs in with, and errors end up in logs.
    private static readonly string[] SecretEndPoints = ["auth/", "users/linkAccount"];

    /// <summary>The server doesn't know the player's session any more.</summary>
    public event Action? SessionLostEvent;

    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Calls as the player who is signed in. An answer that finds another one is an error: it is none of his business.</summary>
    /// <param name="getForm">Called on another core.</param>
    public void MakeAuthenticatedAPICall<T>(
        string endPoint, Func<StringDictionaryBuilder> getForm, Action<T>? onSuccess, Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse
    {
        var player = PlayerId;
        Start<T>(endPoint, GetPlayerHeader(), getForm, response => Answer(onSuccess, response), error => Answer(onError, error));

        void Answer<TAnswer>(Action<TAnswer>? handler, TAnswer answer)
        {
            // A session that has ended by itself is renewed, and meanwhile nobody is signed in.
            if (PlayerId is null || PlayerId == player)
                handler?.Invoke(answer);
            else
                onError?.Invoke(new TavrinErrorResponse(TavrinAPIResponseCode.InvalidCredential, $"Another player than who asked {endPoint} is signed in"));
        }
    }

    /// <inheritdoc cref="MakeAuthenticatedAPICall{T}(string, Func{StringDictionaryBuilder}, Action{T}, Action{TavrinErrorResponse})"/>
    public void MakeAuthenticatedAPICall<T>(string endPoint, Action<T>? onSuccess, Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse =>
        MakeAuthenticatedAPICall(endPoint, () => new StringDictionaryBuilder(), onSuccess, onError);

    /// <summary>Calls as the game, for those who aren't signed in yet.</summary>
    public void MakeUnauthenticatedAPICall<T>(
        string endPoint, StringDictionaryBuilder form, Action<T>? onSuccess, Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse =>
        Start(endPoint, ("AuthAPIKey", TavrinProjectProperties.Current.GameApiKey), () => form, onSuccess, onError);

    /// <summary>Waits for the answer here and now, for those who have no frames left. Gives what went wrong.</summary>
    public TavrinErrorResponse? PostAndWait(string endPoint, StringDictionaryBuilder form, TimeSpan longest)
    {
        if (CheckAddress() is { } refusal)
            return refusal;
        using var request = CreateRequest(endPoint, GetPlayerHeader(), Encode(form));
        request.Send().WaitForResponse(longest);
        return Read<TavrinBaseAPIResponse>(endPoint, request).Error;
    }

    private string? PlayerId => credentials.CurrentAuthenticationData?.MasterAccountId;

    // Towns are long, and what .NET has for forms would keep several times their memory for the next one.
    private static byte[] Encode(StringDictionaryBuilder form)
    {
        var body = new MemoryStream();
        foreach (var (key, value) in form.Fields)
        {
            body.Write(Encoding.ASCII.GetBytes($"{(body.Length == 0 ? "" : "&")}{key}="));
            var text = Encoding.UTF8.GetBytes(value);
            body.Write(WebUtility.UrlEncodeToBytes(text, 0, text.Length));
        }
        return body.ToArray();
    }

    // Who listens on the way would have the player's login and his town.
    private static TavrinErrorResponse? CheckAddress() =>
        Uri.TryCreate(ServerAddresses.Current.Backend, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.IsLoopback)
            ? null
            : new TavrinErrorResponse(TavrinAPIResponseCode.Unknown, "No Internet Connection: accounts need a server with an https address");

    private (string Name, string Value) GetPlayerHeader() => ("Authorization", $"Bearer {credentials.AuthenticationToken?.Token}");

    private void Start<T>(
        string endPoint, (string Name, string Value) header, Func<StringDictionaryBuilder> getForm, Action<T>? onSuccess,
        Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse =>
        routineRunner.BeginRoutine(Post(endPoint, header, getForm, onSuccess, onError));

    private IEnumerator Post<T>(
        string endPoint, (string Name, string Value) header, Func<StringDictionaryBuilder> getForm, Action<T>? onSuccess,
        Action<TavrinErrorResponse>? onError)
        where T : TavrinBaseAPIResponse
    {
        if (CheckAddress() is { } refusal)
        {
            yield return null;
            onError?.Invoke(refusal);
            yield break;
        }
        var encoding = Task.Run(() => Encode(getForm()));
        yield return new WaitForAsyncTask(encoding);
        if (encoding.Exception is { InnerException: var fault })
        {
            onError?.Invoke(new TavrinErrorResponse(TavrinAPIResponseCode.Unknown, $"The request to {endPoint} couldn't be written: {fault}"));
            yield break;
        }
        using var request = CreateRequest(endPoint, header, encoding.Result);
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
        if (error!.ErrorCode is TavrinAPIResponseCode.Unauthorized && header == GetPlayerHeader())
            SessionLostEvent?.Invoke();
        onError?.Invoke(error);
    }

    private WebRequest CreateRequest(string endPoint, (string Name, string Value) header, byte[] form)
    {
        var request = WebRequest.Post(
            $"{ServerAddresses.Current.Backend}/api/{TavrinProjectProperties.Current.GameCode}/{endPoint}", form, "application/x-www-form-urlencoded");
        request.Timeout = Timeout;
        request.SetHeader(header.Name, header.Value);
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
                _ when request.Result is not WebResult.ProtocolError =>
                    (null, new(TavrinAPIResponseCode.Unknown, $"RC-{code}: An unexpected error occurred:\n{request.Error}\n{request.Text}")),
                _ when request.Bytes.Length == 0 => (null, new(TavrinAPIResponseCode.Unknown, $"RC-{code}: The server returned an empty result.")),
                _ => (null, new(
                    TavrinAPIResponseCode.Unknown, $"RC-{code}: An unexpected response occured:\nResponse Code {code}\n{request.Text}")),
            };
        }
        catch (JsonException exception)
        {
            return (null, Describe(endPoint, request, exception));
        }
    }

    private static T Decode<T>(WebRequest request) =>
        JsonSerializer.Deserialize<T>(request.Bytes) ?? throw new JsonException("The reply is empty");

    private static TavrinErrorResponse Describe(string endPoint, WebRequest request, Exception exception)
    {
        var content = SecretEndPoints.Any(endPoint.StartsWith) ? NoContent : request.Text;
        return new(
            TavrinAPIResponseCode.Unknown,
            $"RC-{request.ResponseCode}: Exception in Tavrin API response:\n{exception}\nServer Response:\n{content}");
    }
}
