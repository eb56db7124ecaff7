using Harborside.Game.Analytics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>Follows links such as "harborside:gift?code=hello". Each code brings its reward once, however often it is opened.</summary>
public sealed class DeepLinkingManager(StorageDictionary storage, Core.Game game) : IGameFeature<DeepLinkingManager>
{
    private const string RedeemedCodesKey = "RedeemedCodes";

    private readonly Application _application = Application.Current;
    private readonly HashSet<string> _redeemed = storage.GetHashSet<string>(RedeemedCodesKey);

    public static string StorageKey => "DeepLinkingManager";

    public static DeepLinkingManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        _application.LinkOpened += Open;
        if (_application.TakeLaunchLink() is { } link)
            Open(link);
    }

    public void Release() => _application.LinkOpened -= Open;

    public StorageDictionary Serialize()
    {
        storage.Set(RedeemedCodesKey, _redeemed);
        return storage;
    }

    private void Open(string link)
    {
        if (!ParsingUtility.ParseUrlParameters(link).TryGetValue("code", out var code))
            Warn("did not contain the expected key");
        else if (_redeemed.Contains(code))
            Warn("code was already redeemed");
        else if (game.Properties.Get<DeepLinkProperties>().Rewards.First(reward => reward.Identifier == code) is { } found)
            Give(code, found.Reward);
        else
            Log.Warning("[DeepLinkingManager] The code could not be recognized");

        static void Warn(string what) => Log.Warning($"[DeepLinkingManager] Deep link {what}");
    }

    private void Give(string code, Reward reward)
    {
        _redeemed.Add(code);
        game.Get<UncollectedRewards>().Give(new Reward(reward), CurrenciesEarnedReason.DeepLink, BuildingObtainSource.DeepLink);
        AnalyticsEvents.LogEvent("deep_link_reward_claimed", ("deep_link_identifier", code));
    }
}
