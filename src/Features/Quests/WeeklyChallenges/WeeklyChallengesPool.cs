using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Chooses the next challenge: first those that haven't been used yet, then any that isn't active.</summary>
public sealed class WeeklyChallengesPool : IStorable
{
    private const string NewChallengesKey = "NewChallenges";
    private const string ActiveChallengeIdentifiersKey = "ActiveChallengeIdentifiers";
    private const int MaxAttempts = 10;

    private readonly StorageDictionary _storage;
    private readonly QuestFactory _questFactory;
    private readonly WeeklyChallengesEventProperties _properties;
    private readonly LiveOpsEvent _liveOpsEvent;
    private readonly List<string> _validIdentifiers;
    private readonly List<string> _newIdentifiers;

    // Contains a challenge twice if there are too few for all slots.
    private readonly List<string> _activeIdentifiers;

    public WeeklyChallengesPool(
        StorageDictionary storage, QuestFactory questFactory, WeeklyChallengesEventProperties properties, LiveOpsEvent liveOpsEvent)
    {
        _storage = storage;
        _questFactory = questFactory;
        _properties = properties;
        _liveOpsEvent = liveOpsEvent;
        _validIdentifiers = [.. properties.ChallengeProperties.Select(challenge => challenge.Identifier)];
        _activeIdentifiers = storage.GetList<string>(ActiveChallengeIdentifiersKey);
        _newIdentifiers = storage.Contains(NewChallengesKey) ? storage.GetList<string>(NewChallengesKey) : [.. _validIdentifiers];
        _activeIdentifiers.RemoveAll(identifier => !_validIdentifiers.Contains(identifier));
        _newIdentifiers.RemoveAll(identifier => !_validIdentifiers.Contains(identifier));

        // The game data may contain challenges that are newer than the save.
        _newIdentifiers.AddRange(_validIdentifiers.Except(_newIdentifiers).Except(_activeIdentifiers).ToList());
    }

    public double LongestCooldownHours => _properties.CooldownDurationsHours.Max();

    /// <summary>Chooses the next challenge. Returns null if there is none that the player can do.</summary>
    public WeeklyChallenge? PopChallenge()
    {
        var used = _validIdentifiers.Except(_newIdentifiers).Except(_activeIdentifiers).ToList();
        for (var attempt = 0; attempt < MaxAttempts && _validIdentifiers.Count > 0; attempt++)
        {
            var identifier = Take(_newIdentifiers) ?? Take(used) ?? _validIdentifiers.PickRandom()!;
            if (CreateChallenge(new StorageDictionary(), identifier) is not { } challenge)
                continue;
            _activeIdentifiers.Add(identifier);
            return challenge;
        }
        return null;
    }

    /// <summary>Marks a challenge as no longer active.</summary>
    public void PushChallenge(string identifier) => _activeIdentifiers.Remove(identifier);

    public WeeklyChallenge? CreateChallenge(StorageDictionary storage, string identifier) =>
        _properties.ChallengeProperties.First(challenge => challenge.Identifier == identifier) is { } properties
            ? _questFactory.CreateWeeklyChallenge(storage, properties, _liveOpsEvent)
            : null;

    /// <summary>Gets the number of hours for which a slot stays empty if its challenge is discarded now.</summary>
    public double GetCooldownHours() =>
        _properties.CooldownDurationsHours.GetElementClamped(_properties.CooldownDurationsHours.Count - _activeIdentifiers.Count);

    public StorageDictionary Serialize()
    {
        _storage.Set(NewChallengesKey, _newIdentifiers);
        _storage.Set(ActiveChallengeIdentifiersKey, _activeIdentifiers);
        return _storage;
    }

    private static string? Take(List<string> identifiers)
    {
        var identifier = identifiers.PickRandom();
        if (identifier != null)
            identifiers.Remove(identifier);
        return identifier;
    }
}
