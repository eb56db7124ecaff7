using System.Collections;

namespace Routines;

/// <summary>Web requests and delays for routines.</summary>
public static class Utilities
{
    private static readonly TimeSpan PostTimeout = TimeSpan.FromSeconds(60);

    /// <summary>Posts a form. The callback receives true and the response, or false and an error message.</summary>
    public static IEnumerator PostRoutine(string url, IEnumerable<KeyValuePair<string, string>> form, Action<bool, string>? callback)
    {
        var request = WebRequest.Post(url, form);
        request.Timeout = PostTimeout;
        return SendWebRequestRoutine(request, response =>
        {
            var text = response.Text;
            if (response.Result is WebResult.Success)
            {
                callback?.Invoke(true, text);
                return;
            }
            var message = text == "" ? $"{response.Error}" : $"{response.Error}: {text}";
            Log.Warning(message);
            callback?.Invoke(false, message);
        });
    }

    /// <summary>
    /// Sends the request and passes it to the callback when it has succeeded or failed. The request is disposed right after the callback.
    /// </summary>
    public static IEnumerator SendWebRequestRoutine(WebRequest request, Action<WebRequest>? callback)
    {
        using (request)
        {
            yield return request.Send();
            callback?.Invoke(request);
        }
    }

    /// <param name="realTime">Whether pauses of the game count.</param>
    public static IWait YieldSeconds(double seconds, bool realTime) => realTime ? new WaitRealSeconds(seconds) : new WaitSeconds(seconds);
}
