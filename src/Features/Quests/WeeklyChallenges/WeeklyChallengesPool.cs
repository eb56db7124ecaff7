using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Decides which challenge comes next: first each one once, then any that nobody is working on.</summary>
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

    // The same challenge may be there twice when there are few.
    private readonly List<string> _activeIdentifiers;

    public WeeklyChallengesPool(
        StorageDictionary storage, QuestFactory questFactory, WeeklyChallengesEventProperties properties, LiveOpsEvent liveOpsEvent)
    {
        (_storage, _questFactory, _properties, _liveOpsEvent) = (storage, questFactory, properties, liveOpsEvent);
        _validIdentifiers = [.. properties.ChallengeProperties.Select(challenge => challenge.Identifier)];
        _activeIdentifiers = storage.GetList<string>(ActiveChallengeIdentifiersKey);
        _newIdentifiers = storage.Contains(NewChallengesKey) ? storage.GetList<string>(NewChallengesKey) : [.. _validIdentifiers];
        _activeIdentifiers.RemoveAll(identifier => !_validIdentifiers.Contains(identifier));
        _newIdentifiers.RemoveAll(identifier => !_validIdentifiers.Contains(identifier));

        // The data may have got more of them.
        _newIdentifiers.AddRange(_validIdentifiers.Except(_newIdentifiers).Except(_activeIdentifiers).ToList());
    }

    public double LongestCooldownHours => _properties.CooldownDurationsHours.Max();

    /// <summary>Nothing when none can be asked of the player.</summary>
    public WeeklyChallenge? PopChallenge()
    {
        var used = _validIdentifiers.Except(_newIdentifiers).Except(_activeIdentifiers).ToList();
        for (var attempt = 0; attempt < MaxAttempts && _validIdentifiers.Count > 0; attempt++)
        {
            var identifier = Take(_newIdentifiers) ?? Take(used) ?? _validIdentifiers.PickRandom()!;
            if (CreateChallenge(new StorageDictionary(), identifier) is not { } challenge)
                continue;
            if (challenge.State != QuestState.InProgress)
            {
                challenge.Release();
                continue;
            }
            _activeIdentifiers.Add(identifier);
            return challenge;
        }
        return null;
    }

    /// <summary>Nobody works on it any more.</summary>
    public void PushChallenge(string identifier) => _activeIdentifiers.Remove(identifier);

    public WeeklyChallenge? CreateChallenge(StorageDictionary storage, string identifier) =>
        _properties.ChallengeProperties.First(challenge => challenge.Identifier == identifier) is { } properties
            ? _questFactory.CreateWeeklyChallenge(storage, properties, _liveOpsEvent)
            : null;

    /// <summary>How long a place stays empty whose challenge is being given up now.</summary>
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
