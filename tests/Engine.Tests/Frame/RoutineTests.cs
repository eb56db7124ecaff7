using System.Collections;

namespace Harborside.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly Headless _game = new();
    private readonly List<string> _calls = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Routine_starts_at_once_and_continues_in_the_frame_in_which_a_nested_one_ends()
    {
        IEnumerator Inner()
        {
            _calls.Add("inner 1");
            yield return null;
            _calls.Add("inner 2");
        }

        IEnumerator Outer()
        {
            yield return Inner();
            _calls.Add("outer");
            yield return new WaitUntil(() => true);
            _calls.Add("end");
        }

        _game.Application.StartRoutine(Outer());
        Assert.Equal(["inner 1"], _calls);
        _game.Frames(1);
        Assert.Equal(["inner 1", "inner 2", "outer"], _calls);
        _game.Frames(1);
        Assert.Equal("end", _calls[^1]);
    }

    [Fact]
    public void Waits_for_seconds_never_end_early_and_only_those_for_real_seconds_count_a_pause()
    {
        IEnumerator Steps()
        {
            yield return new WaitSeconds(0.5);
            _calls.Add("play");
            yield return new WaitRealSeconds(0.5);
            _calls.Add("real");
        }

        _game.Application.StartRoutine(Steps());
        Pause();
        _game.Frames(4, 0.1);
        Assert.Empty(_calls);
        _game.Frames(2, 0.1);
        Assert.Equal(["play"], _calls);
        _game.Frames(3, 0.1);
        Assert.Equal(["play"], _calls);
        Pause();
        _game.Frames(1, 0.1);
        Assert.Equal(["play", "real"], _calls);

        void Pause()
        {
            _game.Application.SetPaused(true);
            _game.Time.Advance(TimeSpan.FromSeconds(1));
            _game.Application.SetPaused(false);
        }
    }

    [Fact]
    public void Stopping_a_routine_runs_its_finally_blocks_from_the_inside_out()
    {
        Routine? routine = null;

        IEnumerator Inner()
        {
            try
            {
                yield return null;
                routine!.Stop();
                _calls.Add("still in the step");
                yield return null;
                _calls.Add("never");
            }
            finally
            {
                _calls.Add("inner");
            }
        }

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                _calls.Add("outer");
            }
        }

        routine = _game.Application.StartRoutine(Outer());
        _game.Frames(3);
        Assert.Equal(["still in the step", "inner", "outer"], _calls);
    }

    [Fact]
    public void Failure_only_ends_its_own_routine_and_deactivating_an_object_ends_those_it_owns()
    {
        IEnumerator Count(string name, bool fails = false)
        {
            for (; ; _calls.Add(name))
            {
                yield return null;
                if (fails)
                    throw new InvalidOperationException("expected by a test");
            }
        }

        var owner = new SceneObject("owner", _game.Root).Add(new Owner());
        _game.Application.StartRoutine(Count("bad", fails: true));
        var owned = owner.StartRoutine(Count("owned"));
        _game.Application.StartRoutine(Count("free"));
        _game.Frames(1);
        owner.Object.IsActive = false;
        owner.Object.IsActive = true;
        _game.Frames(1);
        Assert.Equal(["owned", "free", "free"], _calls);
        Assert.False(owned.IsRunning);
    }

    [Fact]
    public void Waiting_for_the_end_of_a_frame_ends_after_all_other_routines()
    {
        IEnumerator AtEnd()
        {
            yield return WaitForEndOfFrame.Instance;
            _calls.Add("end");
        }

        IEnumerator Plain()
        {
            yield return null;
            _calls.Add("plain");
        }

        _game.Application.StartRoutine(AtEnd());
        _game.Application.StartRoutine(Plain());
        _game.Frames(1);
        Assert.Equal(["plain", "end"], _calls);
    }

    private sealed class Owner : Component;
}
