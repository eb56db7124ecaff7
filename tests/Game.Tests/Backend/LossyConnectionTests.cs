using System.Reflection;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Social;

namespace Harborside.Game.Tests.Backend;

/// <summary>The game with a connection that loses requests and responses.</summary>
public sealed class LossyConnectionTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new();

    private static Model Model => MultiDevicePlayers.Model;

    private static CloudStorage CloudStorage => Model.Forever.GameServer.TavrinServer.CloudStorage;

    /// <summary>The redeemed codes of the current save. Each session adds one, so that its progress can be recognised.</summary>
    private static HashSet<string> RedeemedCodes => (HashSet<string>)typeof(DeepLinkingManager)
        .GetField("_redeemed", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Model.Game!.DeepLinkingManager)!;

    public void Dispose() => _players.Dispose();

    /// <summary>Without the account's data, no save is uploaded. Without the code, the player can't invite friends.</summary>
    [Theory]
    [InlineData("users/getCurrentMasterUser")]
    [InlineData("gamefriends/v1/getInviteCode")]
    public void Game_soon_requests_again_what_was_lost_at_the_start(string path)
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        Model.Forever.GameServer.TavrinServer.FriendCode = null;
        proxy.LostPath = path;
        _players.StartOn("desktop", server: proxy.Address);
        var server = Model.Forever.GameServer.TavrinServer;
        _players.PlayUntil(() => server.API.IsAuthenticated && proxy.Lost > 0);
        Assert.False(IsComplete());

        proxy.LostPath = null;
        var start = AntiCheatDateTime.UtcNow;
        Polling.Until(IsComplete, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.5);

            // As if the player opened the popup with the friends.
            Model.Game!.SocialFeaturesManager.FriendsModule.RefreshFriends(forceRefresh: false);
        });
        Assert.InRange(AntiCheatDateTime.UtcNow - start, TimeSpan.Zero, TimeSpan.FromMinutes(2));

        bool IsComplete() => server is { IsAuthenticated: true, FriendCode: not null };
    }

    /// <summary>Until then, nothing is pushed.</summary>
    [Fact]
    public void Game_soon_requests_the_cloud_save_again_if_it_was_lost_at_the_start()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        proxy.LostPath = "cloudsaving/v2/getCloudSave";
        _players.StartOn("desktop", server: proxy.Address);
        _players.PlayUntil(() => proxy.Lost > 0);
        proxy.LostPath = null;

        var start = AntiCheatDateTime.UtcNow;
        Polling.Until(() => CloudStorage.Step > CloudSaveStep.Reading, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.5);
        });
        Assert.InRange(AntiCheatDateTime.UtcNow - start, TimeSpan.Zero, TimeSpan.FromMinutes(2));
    }

    [Fact]
    public void Player_is_not_asked_about_a_save_whose_response_was_lost()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        _players.PlayUntil(() => !CloudStorage.IsPushing);
        proxy.LostPath = "cloudsaving/v2/updateCloudSave";
        Play("lost");
        proxy.LostPath = null;
        Play("later");
        _players.PlayUntil(() => CloudStorage is { IsPushing: false, IsTownOfAccount: true });
        Assert.Equal(["later", "lost"], RedeemedCodes.Order());

        void Play(string code)
        {
            _players.SimulateInput();
            RedeemedCodes.Add(code);
            Model.StorageController.Save();
            _players.PlayUntil(() => !CloudStorage.IsPushing);
        }
    }
}
