using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>
/// Runs the routines of services that don't depend on the game, such as the backend client. Unlike the base class, it ignores a delayed
/// call that is already pending, and a wait that is already over doesn't take a frame.
/// </summary>
public sealed class ServiceRoutineRunner(string name) : RoutineRunner(name)
{
    private static readonly TimeSpan PostTimeout = TimeSpan.FromSeconds(60);

    /// <summary>Posts a form. The callback receives true and the response, or false and an error message.</summary>
    public void Post(string url, IEnumerable<KeyValuePair<string, string>> form, Action<bool, string> callback)
    {
        var request = WebRequest.Post(url, form);
        request.Timeout = PostTimeout;
        SendWebRequest(request, response =>
        {
            var text = response.Text;
            if (response.Result is WebResult.Success)
            {
                callback(true, text);
                return;
            }
            var message = text == "" ? $"{response.Error}" : $"{response.Error}: {text}";
            Log.Warning(message);
            callback(false, message);
        });
    }

    protected override void Schedule(Component host, Action action, float time, bool realTime)
    {
        if (host.IsInvoking(action))
            Log.Warning($"Invoke '{action.Method.Name}' cannot be started, as it is already running.");
        else
            base.Schedule(host, action, time, realTime);
    }

    protected override IEnumerator Advance(IEnumerator routine)
    {
        using (routine as IDisposable)
        {
            while (routine.MoveNext())
            {
                if (routine.Current is not IWait { KeepWaiting: false })
                    yield return routine.Current;
            }
        }
    }
}
