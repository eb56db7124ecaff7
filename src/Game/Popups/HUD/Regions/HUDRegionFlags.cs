using static Harborside.Game.Popups.HUDRegionType;

namespace Harborside.Game.Popups;

public readonly record struct HUDRegionFlags(ulong Flags)
{
    public static readonly HUDRegionFlags All = new(ulong.MaxValue);

    public static readonly HUDRegionFlags None = default;

    public static readonly HUDRegionFlags TopLeftEventButtons = new(
        IslandSaleEventButton, WeeklyChallengesEventButton, BuildingPackSaleEventButton, PresentsEventButton, DoubleXpEventButton,
        CurrencyExchangeEventButton, BuildingSaleEventButton, ExpansionSaleEventButton, AdventCalendarEventButton, HUDEventIslandButton,
        UpgradeSaleEventButton);

    public static readonly HUDRegionFlags TopLeftButtons = TopLeftEventButtons
        | new HUDRegionFlags(
            HUDRegionType.Quests, HUDVideoButton, StarterPackButton, HUDFriendEmergencyButton, CraneOfferHUDButton, HUDFriendRewardButton);

    public static readonly HUDRegionFlags TopRightToggles = new(MagnifyingGlassButton, UpgradesButton, PhotoModeToggle);

    public static readonly HUDRegionFlags TopRightButtons = TopRightToggles | new HUDRegionFlags(SettingsButton, SettingsButtonFoldout);

    public static readonly HUDRegionFlags BottomLeft = new(ShopButton, RoadsButton, MapButton, KeyDealsButton, SocialButton);

    public static readonly HUDRegionFlags BottomRight = new(LeaderboardsButton, WheelOfFortuneButton, WarehouseButton);

    public static readonly HUDRegionFlags TopLeft = TopLeftButtons | new HUDRegionFlags(Level, CurrencyBars, PresentsBar, HUDIAPButtons);

    public static readonly HUDRegionFlags TopRight = TopRightButtons | PopulationBars;

    public static readonly HUDRegionFlags Bottom = BottomLeft | BottomRight;

    public static readonly HUDRegionFlags Top = TopLeft | TopRight | EventIslandHUDEventBanner;

    public HUDRegionFlags(params ReadOnlySpan<HUDRegionType> types)
        : this(ToFlags(types))
    {
    }

    public static HUDRegionFlags LiveOpsEventButtons => TopLeftEventButtons;

    public bool IsEmpty => Flags == 0;

    public static implicit operator HUDRegionFlags(HUDRegionType type) => new([type]);

    public static HUDRegionFlags operator |(HUDRegionFlags left, HUDRegionFlags right) => new(left.Flags | right.Flags);

    public static HUDRegionFlags operator -(HUDRegionFlags left, HUDRegionFlags right) => left & ~right;

    public static HUDRegionFlags operator &(HUDRegionFlags left, HUDRegionFlags right) => new(left.Flags & right.Flags);

    public static HUDRegionFlags operator ~(HUDRegionFlags flags) => new(~flags.Flags);

    public static ulong ToFlag(HUDRegionType type) => 1UL << (int)type;

    public static ulong ToFlags(ReadOnlySpan<HUDRegionType> types)
    {
        var flags = 0UL;
        foreach (var type in types)
            flags |= ToFlag(type);
        return flags;
    }

    /// <summary>Whether the set contains all these regions. Only the empty set contains the empty set.</summary>
    public bool Contains(HUDRegionFlags flags) => flags.IsEmpty ? IsEmpty : (Flags & flags.Flags) == flags.Flags;
}
