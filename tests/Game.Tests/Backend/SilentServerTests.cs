using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.Backend;

/// <summary>A server that accepts connections and never responds, as when a connection has died.</summary>
public sealed class SilentServerTests : IDisposable
{
    private readonly TestTime _time = new() { WaitsForServers = false };
    private readonly LoopbackServer _silent = new((_, _) => Task.Delay(Timeout.Infinite));

    private static Game Game => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    public void Dispose()
    {
        _time.Dispose();
        _silent.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ordering_the_newsletter_blocks_the_game_for_seconds_only(bool hasNewSession)
    {
        Enter();
        Game.PopupManager.CloseAllPopups(instant: true);
        Game.PopupManager.RequestSinglePopup(new NewsletterPopupRequest());
        _time.Frames(60);
        var popup = _time.Application.Scenes.FindAll<NewsletterPopup>().Single();
        popup.EmailField.Text = "amelie@example.org";
        popup.SendButton.Click();
        _time.Frames(10);
        Assert.True(SpinnerManager.IsShowing);
        if (hasNewSession)
        {
            // The game starts anew after such a long time.
            _time.Minimise(TimeSpan.FromHours(2));
            _time.AwaitScene("Game");
        }
        else
        {
            _time.Pass(10);
        }
        _time.Frames(10);
        Assert.False(SpinnerManager.IsShowing);
    }

    [Fact]
    public void Deletion_of_an_account_stops_waiting_after_a_while_and_can_be_finished_later()
    {
        Enter();
        Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(false);
        bool? isDeleted = null;
        Game.GameServer.AccountsDeleter.RequestFinishedEvent += hasWorked => isDeleted = hasWorked;
        Game.GameServer.AccountsDeleter.DeleteAccounts(Game.GameRoutineRunner);
        for (var second = 0; second < 20; second++)
            _time.Pass(1);
        Assert.Equal((false, true), (isDeleted, Game.GameServer.AccountsDeleter.IsUnfinished));
    }

    [Fact]
    public void Sending_analytics_events_stops_waiting_after_a_minute_to_try_again()
    {
        using var log = new LogCapture();
        ServerAddresses.Current.UseOnly(_silent.Address.TrimEnd('/'));
        LichenAnalytics.SetConsent(isAllowed: true);
        for (var second = 0; second < 90; second++)
            _time.Pass(1);
        Assert.Contains(log.Entries, entry => entry.Text.StartsWith("[LichenAnalytics] POST request failed", StringComparison.Ordinal));
        LichenAnalytics.Release();
    }

    private void Enter()
    {
        _time.EnterTown();
        _time.Frames(300);
        ServerAddresses.Current.UseOnly(_silent.Address.TrimEnd('/'));

        // Otherwise, a new session would ask for it.
        LichenAnalytics.SetConsent(isAllowed: false);
    }
}
