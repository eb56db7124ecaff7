using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>An event in which the player gets more experience.</summary>
public sealed class ExtraXPEvent : LiveOpsEvent, IServerEvent
{
    private const decimal MinimumMultiplier = 1.1m;
    private const string MultiplierKey = "Multiplier";

    public ExtraXPEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies) =>
        Multiplier = storage.Get(MultiplierKey, MinimumMultiplier);

    private ExtraXPEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, decimal multiplier)
        : base(settings, dependencies) =>
        Multiplier = Math.Max(MinimumMultiplier, multiplier);

    public static LiveOpsEventType Type => LiveOpsEventType.ExtraXP;

    public static string ServerName => "MultipliedXPEvent";

    public decimal Multiplier { get; }

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetValue("multiplier", out decimal multiplier) ? new ExtraXPEvent(settings, dependencies, multiplier) : null;

    /// <summary>Whether a building gives experience: a new one when it is opened, an existing one with its profit.</summary>
    /// <param name="building">Null if the player doesn't have the building yet.</param>
    public static bool IsRelevantForBuilding(IBuilding? building, IBuildingProperties properties, BuildingObtainSource obtainSource) => building == null
        ? properties.AwardsConstructionXp(obtainSource)
        : properties is ICommercialBuildingProperties { ProfitPerLevel: [var profit, ..] } && profit.ContainsPositive(CurrencyType.XP);

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other) && other is ExtraXPEvent extra && extra.Multiplier == Multiplier;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(MultiplierKey, Multiplier);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback)
        {
            EndTime = EndDateTime,
            AnalyticsScreenName = "extra_xp_event_announcement",
        };
}
