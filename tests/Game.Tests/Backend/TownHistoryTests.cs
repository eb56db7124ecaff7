using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with several computers, servers or versions of the game: no question is asked while one save contains the other.</summary>
public sealed class TownHistoryTests : TownTests
{
    /// <summary>Older versions list no sessions. They only tell which cloud save they continue.</summary>
    [Fact]
    public void Town_can_be_played_in_turn_with_an_older_version_on_another_computer()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(1234);
        for (var day = 1; day < 5; day++)
        {
            for (var save = 0; save < 3; save++)
                PlayOldVersion($"old-{day}-{save}", cash: 10_000 * day);
            _players.StartOn("desktop");
            Settle();
            Assert.Equal((10_000 * day, false), (Cash, IsAsked));

            // On some days, the player only looks at the town here.
            if (day % 2 == 0)
                Build(5);
        }
    }

    /// <summary>The last save before quitting was uploaded, but older versions didn't write that into the file.</summary>
    [Fact]
    public void Town_that_was_played_offline_with_an_older_version_causes_no_question_after_the_update()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        SaveLikeOldVersion("last-online", seen: "earlier");
        Build(1234);
        _players.StartOn("desktop", server: UnreachableServer);
        SaveLikeOldVersion("offline", seen: "earlier");
        var cash = Build(50);
        _players.StartOn("desktop");
        Settle();
        Assert.Equal((cash, false), (Cash, IsAsked));
    }

    /// <summary>Older versions left the town open after signing out, so others could play on in it.</summary>
    [Theory]
    [InlineData("sent", false)]
    [InlineData("played since", true)]
    public void Player_who_had_signed_out_of_an_older_version_is_asked_only_if_the_town_was_played_since(string state, bool isAsked)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        SaveLikeOldVersion("sent", seen: "earlier");
        Build(1234);
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(false);
        SaveLikeOldVersion(state, seen: "sent");
        Model.StorageController.Save();
        _players.StartOn("desktop");
        _players.SignIn("Wilma");
        Settle();
        Assert.Equal(isAsked, IsAsked);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(400)]
    public void Player_chooses_only_once_after_playing_on_two_computers_offline(int sessions)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var history = TownHistory.Read(Model.StorageController.CloudStorageRoot);
        for (var session = 0; session < sessions; session++)
            history = history.Continue(TownHistory.CreateSession());
        history.Write(Model.StorageController.CloudStorageRoot);
        Build(1234);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        Settle();
        _players.StartOn("desktop", server: UnreachableServer);
        Build(5000);
        var cash = Cash;
        _players.StartOn("laptop");
        Build(70_000);
        _players.StartOn("desktop");
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        foreach (var computer in (string[])["laptop", "desktop", "laptop"])
        {
            _players.StartOn(computer);
            Settle();
            Assert.Equal((cash, false), (Cash, IsAsked));
        }
    }

    [Fact]
    public void Archived_town_is_continued_on_another_computer()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(1234);
        var old = Cash;
        var isArchived = false;
        Server.CloudStorage.Archive.AddLocal(() => isArchived = true, () => Assert.Fail("The archive can't be reached"));
        _players.PlayUntil(() => isArchived);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        Settle();
        Build(70_000);
        _players.StartOn("desktop");
        Settle();
        SaveChoice.AskAboutArchive(_players.Find<GameSceneCloudSaveResolver>().Stage, ReadArchive().Single());
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && Cash == old);
        Settle();
        _players.StartOn("laptop");
        Settle();
        Assert.Equal((old, false), (Cash, IsAsked));
        Assert.Contains(old + 70_000, ReadArchive().Select(GetCash));
    }

    [Fact]
    public void Town_that_is_played_with_two_servers_causes_no_questions()
    {
        using var home = new TestServer();
        _players.StartOn("laptop");
        _players.SignUp("Wilma");
        Build(1234);
        for (var day = 0; day < 4; day++)
        {
            var cash = Cash;
            _players.StartOn("laptop", server: day % 2 == 0 ? home.Host.Address : null);
            if (day == 0)
                _players.SignUp("Wilma");
            Settle();
            Assert.Equal((cash, false), (Cash, IsAsked));
            Build(1);
        }
    }

    // From now on, the game writes saves like a version that wrote no list of sessions.
    private static void SaveLikeOldVersion(string state, string seen) => Model.StorageController.SerializeEvent += () =>
    {
        var town = Model.StorageController.CloudStorageRoot;
        town.Remove("Sessions");
        town.Set("SaveStateGuid", state);
        town.Set("SeenStateGuid", seen);
        town.Set("PushedStateGuid", "sent");
    };

    // Saves the newest cloud save with other cash, in the way of a version that wrote no list of sessions.
    private void PlayOldVersion(string state, long cash)
    {
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        TavrinCloudSaveData? save = null;
        var saves = Server.API.CloudSavingAPI;
        saves.GetCloudStorage("old laptop", "", "", takesOver: true, awaitsNews: false, response => save = response.CloudSaveData, Fail);
        _players.PlayUntil(() => save != null);
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(save!.GamePayloadBase64), out var town));
        town.GetStorageDict("GameRoot").GetStorageDict("Balance").GetStorageDict("Balance").Set("Cash", cash);
        town.Set("SaveStateGuid", state);
        town.Set("SeenStateGuid", save.SaveStateGuid);
        var isPushed = false;
        saves.PushCloudStorage(() => TavrinCloudGameState.Pack(town), save.SaveStateGuid, "old laptop", hasNews: false, _ => isPushed = true, Fail);
        _players.PlayUntil(() => isPushed);

        static void Fail(TavrinErrorResponse error) => Assert.Fail(error.ErrorMessage);
    }
}
