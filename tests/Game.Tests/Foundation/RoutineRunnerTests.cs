using System.Collections;

namespace Harborside.Game.Tests.Foundation;

public sealed class RoutineRunnerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();
    private readonly List<string> _calls = [];
    private readonly RoutineRunner _runner = new("TestRunner");

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Routine_cannot_be_started_twice_and_can_be_stopped()
    {
        var routine = Count("a");
        _runner.BeginRoutine(routine);
        _runner.BeginRoutine(routine);
        _time.Frames(2);
        _runner.HaltRoutine(routine);
        _time.Frames();
        _runner.HaltRoutine(routine);
        Assert.Equal(["a", "a", "a", "a ended"], _calls);
        var name = routine.GetType().Name;
        Assert.Equal(
            [$"Routine '{name}' already started. Cannot start again.", $"Routine '{name}' didn't start. Cannot stop it."], _log.Take());
    }

    [Fact]
    public void A_routine_may_halt_itself_in_its_first_step()
    {
        IEnumerator? routine = null;

        IEnumerator HaltMyself()
        {
            _runner.HaltRoutine(routine!);
            yield return null;
            _calls.Add("never");
        }

        _runner.BeginRoutine(routine = HaltMyself());
        _time.Frames(2);
        Assert.Empty(_calls);
        Assert.Empty(_log.Take());
    }

    [Fact]
    public void A_routine_should_not_halt_itself_in_its_last_step()
    {
        IEnumerator? routine = null;

        IEnumerator HaltMyself()
        {
            yield return null;
            _runner.HaltRoutine(routine!);
        }

        _runner.BeginRoutine(routine = HaltMyself());
        _time.Frames();
        Assert.Equal([$"Routine '{routine.GetType().Name}' finished but was not/no longer scheduled."], _log.Take());
    }

    [Fact]
    public void An_action_is_repeated_until_it_is_cancelled()
    {
        RunOnOtherThread(() => _runner.InvokeRepeating(Called, 1, repeatRate: 2));
        _time.Frames();
        foreach (var calls in new[] { 1, 1, 2, 2, 3 })
        {
            _time.Pass(seconds: 1);
            Assert.Equal(calls, _calls.Count);
        }
        RunOnOtherThread(() => _runner.CancelInvoke(Called));
        _time.Pass(seconds: 5);
        Assert.Equal(3, _calls.Count);
    }

    [Fact]
    public void Calls_from_other_threads_arrive_in_the_next_frame()
    {
        var thread = 0;
        RunOnOtherThread(() =>
        {
            var stopped = Count("stopped");
            _runner.BeginRoutine(Count("a"));
            _runner.BeginRoutine(stopped);
            _runner.HaltRoutine(stopped);
            _runner.Invoke(() => thread = Environment.CurrentManagedThreadId);
        });
        Assert.Empty(_calls);
        _time.Frames(2);
        Assert.Equal(["a", "stopped", "stopped ended", "a"], _calls);
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void Release_ends_all_routines_and_prevents_new_ones()
    {
        _runner.BeginRoutine(Count("a"));
        _runner.Invoke(Called, 1);
        RunOnOtherThread(() => _runner.Invoke(Called));
        _runner.Release();
        _calls.Clear();
        _time.Pass(seconds: 5);
        Assert.Empty(_calls);

        _runner.BeginRoutine(Count("b"));
        _runner.Invoke(Called);
        _runner.InvokeRepeating(Called, 1, 1);
        _runner.HaltRoutine(Count("b"));
        _runner.Release();
        Assert.Equal(
            [
                "RoutineRunner is already destroyed. Cannot start new coroutine.",
                "RoutineRunner is already destroyed. Cannot invoke.",
                "RoutineRunner is already destroyed. Cannot invoke-repeating.",
                "This `RoutineRunnerComponent` has already been destroyed!",
            ],
            _log.Take());
    }

    [Fact]
    public void Delays_pause_while_the_game_is_minimised_unless_they_use_real_time()
    {
        _runner.Invoke(() => _calls.Add("play"), time: 60);
        _runner.Invoke(() => _calls.Add("real"), time: 60, realTime: true);
        _time.Minimise(TimeSpan.FromMinutes(10));
        Assert.Equal(["real"], _calls);
        _time.Pass(seconds: 60);
        Assert.Equal(["real", "play"], _calls);
    }

    [Fact]
    public void Second_delayed_call_of_an_action_replaces_the_first()
    {
        var owner = _time.Root.Add(new Owner());
        owner.Invoke(Called, 2);
        owner.Invoke(Called, 1);
        Assert.Equal(["[ActionInvoker] Overriding enumerator for action 'Called'."], _log.Take());
        _time.Pass(seconds: 1);
        Assert.Equal(["called"], _calls);
        Assert.False(owner.IsInvoking(Called));
        _time.Pass(seconds: 5);
        Assert.Equal(["called"], _calls);
    }

    [Fact]
    public void Delayed_call_ends_if_it_is_cancelled_or_its_owner_is_destroyed()
    {
        var owner = new SceneObject("Owner", _time.Root).Add(new Owner());
        owner.Invoke(Called, 1);
        owner.CancelInvoke(Called);
        _time.Pass(seconds: 2);
        owner.Invoke(Called, 1);
        owner.Object.Destroy();
        Assert.False(owner.IsInvoking(Called));
        _time.Pass(seconds: 2);
        Assert.Empty(_calls);
    }

    [Fact]
    public void Service_runner_ignores_a_second_call_of_an_action_and_does_not_pause_for_a_finished_wait()
    {
        IEnumerator Wait()
        {
            yield return new WaitUntil(() => true);
            _calls.Add("at once");
        }

        var runner = Routines.ServiceRoutineRunner.CreateRuntime("TestService");
        runner.BeginRoutine(Wait());
        Assert.Equal(["at once"], _calls);
        runner.Invoke(Called, 2);
        runner.Invoke(Called, 1);
        _time.Pass(seconds: 1);
        Assert.Equal(["at once"], _calls);
        _time.Pass(seconds: 1);
        Assert.Equal(["at once", "called"], _calls);
        Assert.Equal(["Invoke 'Called' cannot be started, as it is already running."], _log.Take());
    }

    [Fact]
    public void Service_runner_logs_each_invalid_call()
    {
        var runner = Routines.ServiceRoutineRunner.CreateRuntime(new SceneObject("Service", _time.Root));
        var routine = Count("a");
        runner.BeginRoutine(routine);
        runner.BeginRoutine(routine);
        runner.HaltRoutine(routine);
        runner.HaltRoutine(routine);
        runner.CancelInvoke(Called);
        runner.Release();
        runner.BeginRoutine(routine);
        runner.Invoke(Called);
        var name = routine.GetType().Name;
        Assert.Equal(
            [
                $"Routine '{name}' cannot be started, as it is already running.",
                $"Routine '{name}' cannot be stopped, as it is not running.",
                "Invoke 'Called' cannot be cancelled, as it is not running.",
                "IRoutineRunner is already destroyed when trying to BeginRoutine",
                "IRoutineRunner is already destroyed when trying to InvokeInternal",
            ],
            _log.Take());

        Routines.ServiceRoutineRunner.CreateStub().BeginRoutine(Count("never"));
        Assert.Equal(["a", "a ended"], _calls);
        Assert.Empty(_log.Take());
    }

    [Theory]
    [InlineData("200 OK", true, "four")]
    [InlineData("500 Broken", false, "HTTP/1.1 500 Broken: four")]
    public void Posting_a_form_gives_the_response_or_an_error_message(string status, bool expected, string expectedText)
    {
        using var server = new LoopbackServer($"HTTP/1.1 {status}\r\nContent-Length: 4\r\n\r\nfour");
        (bool, string)? response = null;
        Routines.ServiceRoutineRunner.CreateRuntime("TestService").Post(server.Address, [], (success, text) => response = (success, text));
        _time.Await(() => response != null);
        Assert.Equal((expected, expectedText), response);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Restartable_routine_runs_only_once_at_a_time(bool onRunner)
    {
        var owner = _time.Root.Add(new Owner());
        var routine = onRunner ? new RestartableRoutine(_runner, () => Count("a")) : new RestartableRoutine(owner, () => Count("a"));
        routine.StartRoutine(restartIfPlaying: false);
        routine.StartRoutine(restartIfPlaying: false);
        Assert.Equal(["a"], _calls);
        routine.StartRoutine(restartIfPlaying: true);
        Assert.Equal(["a", "a ended", "a"], _calls);
        Assert.True(routine.IsPlaying);
        routine.StopRoutine();
        Assert.False(routine.IsPlaying);

        routine.StartRoutine(restartIfPlaying: false);
        if (onRunner)
            _runner.Release();
        else
            _time.Root.IsActive = false;
        Assert.False(routine.IsPlaying);
    }

    private static void RunOnOtherThread(Action action)
    {
        var thread = new Thread(() => action());
        thread.Start();
        thread.Join();
    }

    private void Called() => _calls.Add("called");

    private IEnumerator Count(string name)
    {
        try
        {
            for (; ; )
            {
                _calls.Add(name);
                yield return null;
            }
        }
        finally
        {
            _calls.Add($"{name} ended");
        }
    }

    private sealed class Owner : Component;
}
