using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>
/// Runs the routines of services that know nothing of the game, such as the backend client. It keeps the first of two equal
/// delayed calls, and a wait that is over already costs no frame.
/// </summary>
public sealed class ServiceRoutineRunner(string name) : RoutineRunner(name)
{
    private static readonly TimeSpan PostTimeout = TimeSpan.FromSeconds(60);

    /// <summary>Posts a form; the callback gets the answer, or false and what went wrong.</summary>
    public void Post(string url, IEnumerable<KeyValuePair<string, string>> form, Action<bool, string> callback)
    {
        var request = WebRequest.Post(url, form);
        request.Timeout = PostTimeout;
        SendWebRequest(request, answer =>
        {
            var text = answer.Text;
            if (answer.Result is WebResult.Success)
            {
                callback(true, text);
                return;
            }
            var message = text == "" ? $"{answer.Error}" : $"{answer.Error}: {text}";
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
