using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class LeaderboardTests
{
    [Theory]
    [InlineData(LeaderboardType.Top, 30, "ann 5, me 6, bob 7, cy 8")] // The same score as Bob.
    [InlineData(LeaderboardType.Top, 60, "me 5, ann 6, bob 7, cy 8")]
    [InlineData(LeaderboardType.Top, 10, "ann 5, bob 6, cy 7")]
    [InlineData(LeaderboardType.Around, 10, "ann 5, bob 6, cy 7, me 8")]
    public void Player_is_ranked_by_their_current_score(LeaderboardType type, int score, string expected)
    {
        var leaderboard = new Leaderboard(type, [Entry("cy", 7, 20), Entry("bob", 6, 30), Entry("ann", 5, 50)]);
        Assert.Equal(expected, Describe(leaderboard.WithLocalEntry(Entry("me", -1, score))));
    }

    [Fact]
    public void Outdated_entry_of_the_player_is_replaced_and_a_full_list_drops_another_one()
    {
        var old = new Leaderboard(LeaderboardType.Top, [Entry("ann", 0, 50), Entry("me", 1, 40), Entry("bob", 2, 30)]);
        Assert.Equal("ann 0, bob 1, me 2", Describe(old.WithLocalEntry(Entry("me", 1, 5))));

        var full = new Leaderboard(LeaderboardType.Around, Enumerable.Range(0, 100).Select(rank => Entry($"{rank}", rank, 1000 - rank)));
        var entries = full.WithLocalEntry(Entry("me", -1, 0)).Entries;
        Assert.Equal((100, "1", "me", 100), (entries.Count, entries[0].UserId, entries[^1].UserId, entries[^1].Rank));
    }

    [Fact]
    public void Leaderboard_is_loaded_once_in_a_session_and_the_saved_one_is_shown_if_the_server_fails()
    {
        using var time = new TestTime();
        var storage = new StorageDictionary();
        var requests = 0;
        var events = new List<string>();
        var isServerUp = false;
        CachedLeaderboard Start()
        {
            var leaderboard = new CachedLeaderboard(LeaderboardType.Top, storage, (onSuccess, onError) =>
            {
                requests++;
                if (isServerUp)
                    onSuccess(new GetLeaderboardEntriesResponse { Entries = [new SimpleLeaderboardsEntry { UserId = "ann" }] });
                else
                    onError(new TavrinErrorResponse(TavrinAPIResponseCode.LeaderboardsError, "Asleep"));
            });
            leaderboard.ChangedEvent += changed => events.Add(Describe(changed));
            leaderboard.ErrorEvent += type => events.Add($"no {type}");
            return leaderboard;
        }

        var first = Start();
        first.GetLeaderboard();
        first.GetLeaderboard();
        Assert.Equal((1, "no Top, no Top"), (requests, string.Join(", ", events)));

        time.Pass(TimeSpan.FromMinutes(1));
        isServerUp = true;
        first.GetLeaderboard();
        time.Pass(TimeSpan.FromHours(1));
        first.GetLeaderboard();
        Assert.Equal((2, "ann 0"), (requests, events[^1]));

        first.Serialize();
        isServerUp = false;
        events.Clear();
        Start().GetLeaderboard();
        Assert.Equal((3, "ann 0"), (requests, Assert.Single(events)));
    }

    [Fact]
    public void Profiles_that_cannot_be_loaded_are_requested_once()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var social = stage.Game.SocialFeaturesManager;
        stage.Await(() => stage.Game.LeaderboardScoreSyncer.LastSyncedEntry != null && !social.IsSyncing);
        var storage = new StorageDictionary();
        storage.GetStorageDict("GlobalTopCache").Set("Leaderboard", new Leaderboard(LeaderboardType.Top, [Entry("ann", 1, 50)]));
        var rankings = LeaderboardsManager.Create(storage, stage.Game);
        var requests = 0;
        social.SyncingChangedEvent += () => requests += social.IsSyncing ? 1 : 0;
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        for (var second = 0; second < 3; second++)
        {
            rankings.GetLeaderboard(LeaderboardType.Top);
            stage.Window.Frames(2, seconds: 0.5);
        }
        Assert.Equal(1, requests);
    }

    [Fact]
    public void Only_the_players_seen_last_are_saved()
    {
        var storage = new StorageDictionary();
        var module = new LeaderboardModule(storage, leaderboards: null!);
        foreach (var first in (int[])[0, 100, 200, 300, 0])
            module.OnLeaderboardShown(new Leaderboard(LeaderboardType.Top, Enumerable.Range(first, 100).Select(rank => Entry($"{rank}", rank, 0))));
        module.Serialize();
        Assert.Equal(
            Enumerable.Range(300, 100).Concat(Enumerable.Range(0, 100)).Select(rank => $"{rank}"),
            storage.GetModels("cachedLeaderboardEntries", node => new LeaderboardEntry(node)).Select(entry => entry.UserId));
    }

    [Fact]
    public void Signed_in_player_is_on_the_leaderboard()
    {
        using var stage = new PopupStage(1024, 768, hasServer: true);
        stage.SignIn();
        var syncer = stage.Game.LeaderboardScoreSyncer;
        stage.Await(() => syncer.LastSyncedEntry != null);

        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rankings));
        var popup = Assert.IsType<SocialPopup>(stage.View.TopPopup);
        var view = popup.Contents.OfType<SocialPopupLeaderboardsContentView>().Single();
        stage.Await(() => view.Entries.Elements?.Count > 0);
        Assert.Equal((1 + Neighbour.All.Count, 0), (view.Entries.Elements!.Count, view.Entries.Elements[0].Entry.Rank));
        stage.Window.Show("rankings-top");

        view.LeaderboardTabController.SelectTab(LeaderboardType.Around);
        stage.Await(() => view.Entries.Elements?.Count > 0);
        stage.Window.Show("rankings-around");
        var mine = Assert.Single(view.Entries.Object.GetInChildren<LeaderboardItemView>(), row => row.IsLive && row.DisplayName.Text == "You");
        Assert.False(mine.VisitButton.IsLive);
        foreach (var culture in Localization.AvailableCultures)
        {
            Localization.CurrentCulture = culture;
            stage.Window.Show($"rankings-{culture.Identifier}");
            stage.Window.AssertTextsFit();
        }
    }

    /// <summary>The server doesn't know the player's level before the game has sent it, and some neighbours level up with the player.</summary>
    [Fact]
    public void Neighbour_has_the_same_level_and_rank_in_all_places()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(stage.Game.XPLevel.GetXpRequiredForLevel(30)), CurrenciesEarnedReason.UnitTest);
        stage.SignIn();
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rankings));
        var view = stage.View.Object.GetInChildren<SocialPopupLeaderboardsContentView>().Single();
        stage.Await(() => view.Entries.Elements?.Count > 0);
        var listed = view.Entries.Elements!.Select(element => element.Entry).Single(entry => entry.UserId == Neighbour.Wilma.Id);

        var social = stage.Game.SocialFeaturesManager;
        stage.Await(() => social.FriendsModule.GetFriend(listed.UserId)?.XPLevel == 30 && social.GetProfileData(listed.UserId).PlayerLevel == 30);
        long? rank = null;
        social.LeaderboardModule.GetLeaderboardEntry(listed.UserId, entry => rank = entry!.Rank);
        stage.Await(() => rank != null);
        Assert.Equal((30, listed.Rank), (listed.XPLevel, rank));
    }

    [Fact]
    public void Players_on_the_leaderboard_can_be_visited()
    {
        using var driver = new GameDriver(hasServer: true);
        driver.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(true);
        driver.Game.PopupManager.RequestInActiveSequence(new SocialPopupRequest(SocialPopupTab.Rankings));
        PlayUntil(() => driver.FindAll<LeaderboardItemView>().Any());
        driver.Frames(60);
        var best = driver.Find<LeaderboardItemView>();
        var name = best.DisplayName.Text;

        driver.Click(best.VisitButton);
        PlayUntil(() => driver.Game.IslandsManager.IsVisiting && driver.FindAll<QVBText>().Any(text => text.Text == "#1"));
        driver.Frames(200);
        driver.Picture("ranked-town");
        Assert.Equal(name, driver.Game.IslandsManager.IslandsVisitingData!.Profile.DisplayName);

        void PlayUntil(Func<bool> condition) => Polling.Until(condition, () => driver.Frames());
    }

    private static LeaderboardEntry Entry(string name, long rank, int score) => new(name, name, rank, 1, 0, 0, score);

    private static string Describe(Leaderboard leaderboard) =>
        string.Join(", ", leaderboard.Entries.Select(entry => $"{entry.UserId} {entry.Rank}"));
}
