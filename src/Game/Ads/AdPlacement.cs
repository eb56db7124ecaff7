using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>What a place for films is given: its node of the save, its rules, and those whom it works with.</summary>
public sealed record AdPlacement(
    StorageDictionary Storage, VideoAdsProperties Properties, AdProviderPool Pool, RoutineRunner RoutineRunner, GameStats GameStats);
