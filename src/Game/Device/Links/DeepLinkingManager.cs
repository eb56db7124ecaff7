using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>
/// Gives the rewards of gift codes, which the player types or opens as a link such as "harborside:gift?code=hello". Each code works only
/// once.
/// </summary>
public sealed class DeepLinkingManager(StorageDictionary storage, Game game) : IGameFeature<DeepLinkingManager>
{
    /// <summary>The parameter of links that show a place in the game instead of giving a reward.</summary>
    internal const string PlaceKey = "place";

    private const string RedeemedCodesKey = "RedeemedCodes";

    private static readonly DebugUtility Debug = new(nameof(DeepLinkingManager));

    private readonly Application _application = Application.Current;
    private readonly HashSet<string> _redeemed = storage.GetHashSet<string>(RedeemedCodesKey);

    public static string StorageKey => "DeepLinkingManager";

    public static DeepLinkingManager Create(StorageDictionary node, Game game) => new(node, game);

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

    public bool IsRedeemed(string code) => _redeemed.Contains(code);

    /// <param name="isExpected"><inheritdoc cref="UncollectedRewards.Give" path="/param[@name='isExpected']"/></param>
    /// <returns>Whether the code has given a reward.</returns>
    public bool TryRedeem(string code, bool isExpected)
    {
        if (game.Properties.AllDeepLinkingRewardProperties.First(reward => reward.Identifier == code) is not { } found
            || !_redeemed.Add(code))
            return false;
        game.Get<UncollectedRewards>().Give(
            new Reward(found.Reward), CurrenciesEarnedReason.DeepLink, BuildingObtainSource.DeepLink, isExpected: isExpected);
        Analytics.DeepLinkRewardClaimed(code);
        return true;
    }

    private void Open(string link)
    {
        var parameters = ParsingUtility.ParseUrlParameters(link);
        if (parameters.TryGetValue(PlaceKey, out var place))
            LocalNotificationManager.ShowPlace(place);
        else if (!parameters.TryGetValue("code", out var code))
            Warn("did not contain the expected key");
        else if (IsRedeemed(code))
            Warn("code was already redeemed");
        else if (!TryRedeem(code, isExpected: false))
            Debug.LogWarning("The code could not be recognized");

        static void Warn(string what) => Debug.LogWarning($"Deep link {what}");
    }
}
