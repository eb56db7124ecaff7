using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Core;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.Device;

public sealed class UserTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Identity_of_a_player_is_saved_and_loaded()
    {
        var user = new User(new StorageDictionary(), new SecretStore());
        Assert.Equal((-1, ""), (user.UserId, user.UserKey));
        Assert.True(user.IsFirstAppOpen);
        user.SetHaldenServerIds(7, "abc");
        _time.Pass(100);

        var reloaded = new User(user.Serialize(), new SecretStore());
        Assert.Equal((7, "abc"), (reloaded.UserId, reloaded.UserKey));
        Assert.Equal((user.InstallId, user.FirstAppOpenDate), (reloaded.InstallId, reloaded.FirstAppOpenDate));
        Assert.False(reloaded.IsFirstAppOpen);
        Assert.True(reloaded.TrackingPlaytimeFromFirstOpen);
    }

    /// <summary>The game tries older saves, too, and the oldest is from the time before the player had a code.</summary>
    [Fact]
    public void Support_code_is_known_if_no_save_can_be_loaded_or_only_one_without_it()
    {
        new Harborside.Game.Device.Device(new StorageDictionary()).User.FriendCode = "HENHOUSE";
        var older = new Harborside.Game.Device.Device(new StorageDictionary());
        Assert.Equal(("HENHOUSE", "HENHOUSE"), (User.GetSupportCode(null), User.GetSupportCode(older.User)));
    }

    [Fact]
    public void Device_id_differs_for_a_copy_of_the_game_on_another_computer_or_in_another_folder()
    {
        var device = new Harborside.Game.Device.Device(new StorageDictionary());
        var copy = new Harborside.Game.Device.Device(device.Serialize());
        string[] ids = [device.Id, copy.GetId("another computer", Application.Current.DataFolder), copy.GetId(Machine.Id, "another folder")];
        Assert.Equal((device.Id, 3), (copy.Id, ids.Distinct().Count()));
    }

    [Fact]
    public void Each_period_of_low_memory_is_counted_once()
    {
        var device = new Harborside.Game.Device.Device(new StorageDictionary());
        foreach (var isShort in (bool[])[true, true, false, true])
            device.CheckMemory(isShort);
        Assert.Equal(2, new Harborside.Game.Device.Device(device.Serialize()).NumberOfLowMemoryWarnings);
    }

    [Fact]
    public void Login_that_cannot_be_read_is_never_overwritten()
    {
        new SecretStore().Set(("Player", "Wilma"));
        var file = Directory.GetFiles(Application.Current.DataFolder, "secrets", SearchOption.AllDirectories).Single();
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<FileLockedException>(() => new SecretStore());
        Assert.Equal("Wilma", new SecretStore().Get("Player"));

        var damaged = File.ReadAllBytes(file)[..^1];
        File.WriteAllBytes(file, damaged);
        new SecretStore().Set(("Player", "Theo"));
        Assert.Equal("Theo", new SecretStore().Get("Player"));
        Assert.Equal(damaged, File.ReadAllBytes(Path.Combine(Path.GetDirectoryName(file)!, "damaged1_secrets")));
    }

    [Fact]
    public void Time_away_does_not_count_as_time_played()
    {
        var user = new User(new StorageDictionary(), new SecretStore());
        _time.Pass(60);
        user.ApplicationPaused(true);
        _time.Minimise(TimeSpan.FromHours(2));
        user.ApplicationPaused(false);
        _time.Pass(30);

        // The computer has just started, and corrects its clock while the player is in another window.
        (_time.Device.Uptime, _time.Device.UtcNow) = (TimeSpan.FromMinutes(1), _time.Device.UtcNow.AddHours(-1));
        _time.Application.SetFocus(false);
        _time.Application.SetFocus(true);
        Assert.Equal(90, new User(user.Serialize(), new SecretStore()).GetTotalSecondsPlayed(), tolerance: 1);
        Assert.False(user.IsFirstAppOpen);
    }

    [Fact]
    public void Device_information_is_reported_only_if_it_has_changed()
    {
        using var events = new AnalyticsCapture();
        var storage = new StorageDictionary();
        Start();
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        LichenAnalytics.SetConsent(isAllowed: true);
        events.Take();
        Start();
        Assert.Equal(["uuid", "device_info"], events.Take().Select(entry => entry.Split(' ')[0]));
        Start();
        Assert.Empty(events.Take());
        Application.Current.Screen.Set(new Vector2(800, 600));
        Start();
        Assert.EndsWith("resolution=800x600", Assert.Single(events.Take()), StringComparison.Ordinal);

        void Start() => storage = new Harborside.Game.Device.Device(storage).Serialize();
    }
}
