using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <param name="BuildingPackType">The building pack that is delivered sooner.</param>
[BalancePropertyClass("buildingPack", IsBaseKey = true)]
public sealed record BuildingPackSaleEventProperties([property: BalanceProperty("buildingPackType")] BuildingPackType BuildingPackType);

public sealed class BuildingPackSaleEventAssets(EventAssetReader reader)
{
    public Sprite HUDButton { get; } = reader.Image("HUDButton");

    public Sprite SaleBanner { get; } = reader.Image("SaleBanner");

    /// <summary>Picture for the shop, in place of that of the building pack.</summary>
    public Sprite? OptionalShopItem { get; } = reader.OptionalImage("OptionalShopItem");

    /// <summary>Picture for the shop tab with the building packs.</summary>
    public Sprite? OptionalShopTab { get; } = reader.OptionalImage("OptionalShopTab");
}

/// <summary>A sale in which a building pack is delivered sooner than usual. Sales of several packs may overlap.</summary>
public sealed class BuildingPackSaleLiveOpsEvent : ContentLiveOpsEvent<BuildingPackSaleEventProperties, BuildingPackSaleEventAssets>, IServerEvent
{
    public BuildingPackSaleLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    private BuildingPackSaleLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, EventContent content)
        : base(settings, dependencies, content)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.BuildingPackSale;

    public static string ServerName => "BuildingPackSaleEvent";

    public override bool CanRunMultipleInstances => true;

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        EventContent.Read(json) is { } content ? new BuildingPackSaleLiveOpsEvent(settings, dependencies, content) : null;

    protected override BuildingPackSaleEventProperties ParseProperties(IPropertyDictionaryRoot root) =>
        new(root.GetPropertyDictionary("buildingPack").GetProperty<BuildingPackType>("buildingPackType"));

    protected override BuildingPackSaleEventAssets ReadAssets(EventAssetReader reader) => new(reader);

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback)
        {
            OpenDestination = game => game.BuildingPackManager.TryShowSaleBuildingPacksPopup(),
        };
}
