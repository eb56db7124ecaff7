namespace Harborside.Game.Buildings;

public interface IFriendBuildingProperties : IBuildingProperties
{
    /// <summary>Friend points that the owner receives for each visit.</summary>
    IReadOnlyList<int> OwnerRewardPerLevel { get; }

    /// <summary>How long a visitor has to wait before the next visit, in seconds.</summary>
    IReadOnlyList<long> InteractionCooldownPerLevel { get; }

    IReadOnlyList<int> VisitorRewardPerLevel { get; }
}
