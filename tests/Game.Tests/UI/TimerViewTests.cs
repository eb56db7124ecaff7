using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class TimerViewTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly QVBText _label;

    public TimerViewTests() => _label = new SceneObject("Label", new UIRect(), _time.Root).Add(new QVBText());

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Countdown_shows_the_remaining_time_and_can_start_again()
    {
        var timer = _time.Root.Add(new DateTimeTimerView(_label));
        timer.StartTimer(AntiCheatDateTime.UtcNow.AddHours(25));
        List<string> shown = [_label.Text];
        foreach (var seconds in new[] { 3599, 2, 22 * 3600, 3540, 59, 1, 9 })
        {
            _time.Pass(seconds);
            shown.Add(_label.Text);
        }
        Assert.Equal(["1 d 1 h", "1 d 0 h", "23 h 59 min", "1 h 59 min", "1 h 0 min", "1 h 0 min", "59 min 59 s", "59 min 50 s"], shown);

        _time.Pass(4000);
        Assert.Equal("0 s", _label.Text);
        timer.StartTimer(AntiCheatDateTime.UtcNow.AddSeconds(5));
        _time.Pass(1);
        Assert.Equal("4 s", _label.Text);
        timer.StopTimer();
        _time.Pass(1);
        Assert.Equal("4 s", _label.Text);
    }

    [Fact]
    public void Timer_of_a_paused_process_stands_still()
    {
        var process = new TimingProcess(new Timing(new StorageDictionary()), 3600);
        _time.Root.Add(new TimingTimerView(_label)).StartTimer(process);
        Assert.Equal("1 h", _label.Text);
        _time.Pass(60);
        process.Pause();
        _time.Pass(600);
        Assert.Equal("59 min", _label.Text);
        process.Resume();
        _time.Pass(61);
        Assert.Equal("57 min 59 s", _label.Text);
    }

    [Fact]
    public void Countdown_can_be_part_of_a_sentence()
    {
        _time.Root.Add(new DateTimeFormatTimerView(_label)).StartTimer(AntiCheatDateTime.UtcNow.AddHours(2), Localization.Literal("Ends in {0}!"));
        Assert.Equal("Ends in 2 h!", _label.Text);
        _time.Pass(1);
        Assert.Equal("Ends in 1 h 59 min!", _label.Text);
    }

    [Fact]
    public void Countdown_allocates_nothing_while_its_text_stays_the_same()
    {
        _time.Root.Add(new DateTimeTimerView(_label)).StartTimer(AntiCheatDateTime.UtcNow.AddMinutes(90));
        _time.Frames(90);
        var text = _label.Text;
        Assert.Equal(0, Allocations.Count(() => _time.Frames(600)));
        Assert.Same(text, _label.Text);
    }
}
