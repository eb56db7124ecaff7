using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class CraneManagerTests : IDisposable
{
    private readonly TestEconomy _economy = new();
    private readonly Timing _timing = new(new StorageDictionary());
    private readonly CraneManager _cranes;

    public CraneManagerTests() => _cranes = _economy.CreateCranes(new StorageDictionary(), _timing);

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Construction_occupies_cranes_until_it_ends()
    {
        _cranes.AddCranes(2);
        _cranes.StartTracking("tower", _timing.GameTime + 100, 1, isUsingTemporaryCrane: false);
        Assert.Equal((1, 1), (_cranes.OccupiedCraneCount, _cranes.AvailableCraneCount));
        var available = new List<Currency>();
        _cranes.CheckCraneAvailable(available.Add, null, requiredCranes: 1);
        Assert.Equal([Currency.Invalid], available);

        _cranes.StartTracking("tower", _timing.GameTime + 50, 2, isUsingTemporaryCrane: false);
        Assert.StartsWith("The building 'tower' is already being tracked!", Assert.Single(_economy.Log.Take()));
        Assert.Equal(0, _cranes.AvailableCraneCount);
        _economy.Time.Pass(50);
        Assert.Equal(2, _cranes.AvailableCraneCount);
    }

    [Fact]
    public void Player_is_asked_to_hire_a_crane_if_none_is_free()
    {
        var events = new List<string>();
        _cranes.CraneHireCanceledEvent += () => events.Add("cancelled");
        _cranes.CheckCraneAvailable(hire => events.Add($"{hire}"), () => events.Add("no"), requiredCranes: 1);
        _economy.Popups.ClosePopup(Assert.IsType<CraneHireBuyPopupRequest>(_economy.Popups.TopPopupRequest));
        _cranes.CheckCraneAvailable(hire => events.Add($"{hire}"), () => events.Add("no"), requiredCranes: 1);
        Assert.IsType<CraneHireBuyPopupRequest>(_economy.Popups.TopPopupRequest).Accept(Currency.GoldCurrency(5));
        _economy.Popups.CloseAllPopups();
        Assert.Equal(["no", "cancelled", "Gold:5"], events);
        _cranes.StartTracking("hired", _timing.GameTime + 100, 1, isUsingTemporaryCrane: true);
        Assert.Equal(-1, _cranes.AvailableCraneCount);
    }

    [Fact]
    public void Temporary_cranes_expire_even_while_the_game_is_closed()
    {
        var changes = new List<(int, string)>();
        _cranes.TempCraneCountChangedEvent += (delta, currency) => changes.Add((delta, currency));
        _cranes.AddTemporaryCranes(2, CurrencyType.Crane12h);
        _cranes.AddTemporaryCranes(1, CurrencyType.Crane72h);
        _cranes.StartTracking("tower", _timing.GameTime + 1e6, 3, isUsingTemporaryCrane: true);
        Assert.False(_cranes.HasTemporaryCraneAvailable);
        _cranes.FinishTracking("tower");
        _economy.Time.Pass(TimeSpan.FromHours(12));
        Assert.Equal([(2, "Crane12h"), (1, "Crane72h"), (-1, "Crane"), (-1, "Crane")], changes);

        var (save, clock) = (_cranes.Serialize(), _timing.Serialize());
        _economy.Time.Restart(later: TimeSpan.FromHours(60));
        var cranes = _economy.CreateCranes(save, new Timing(clock));
        Assert.Equal(1, cranes.TemporaryCranesCount);
        _economy.Time.Frames(2);
        Assert.Equal(0, cranes.TotalCraneCount);
    }

    [Fact]
    public void Unused_temporary_cranes_cause_notifications()
    {
        Assert.Empty(_cranes.GetNotifications());
        _cranes.AddTemporaryCranes(1, CurrencyType.Crane12h);
        _cranes.AddTemporaryCranes(1, CurrencyType.Crane24h);
        Assert.Equal([11.5 * 3600, 1800], _cranes.GetNotifications().Select(notification => (double)notification.Seconds));
        _cranes.StartTracking("tower", _timing.GameTime + 100, 2, isUsingTemporaryCrane: true);
        Assert.Empty(_cranes.GetNotifications());
    }
}
