using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>What an ad placement needs: its node of the save, its limits and the services that it uses.</summary>
public sealed record AdPlacement(
    StorageDictionary Storage, VideoAdsProperties Properties, AdProviderPool Pool, RoutineRunner RoutineRunner, GameStats GameStats);
