using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Progress that rises and falls with a tracked value. Changes since the quest was saved count, too.</summary>
public abstract class TrackedPropertyProgressor<T> : QuestProgressor
{
    private readonly TrackedPropertyReadOnly<T> _property;
    private long _lastStateValue;

    /// <param name="currentStateValue">The tracked value as a number.</param>
    protected TrackedPropertyProgressor(
        StorageDictionary storage, TrackedPropertyReadOnly<T> property, long startProgress, long currentStateValue)
        : base(storage, startProgress)
    {
        _property = property;
        _lastStateValue = storage.Get("LastStateValue", currentStateValue);
        property.ValueChangedEvent += OnValueChanged;
        UpdateProgress(_lastStateValue, currentStateValue);
    }

    public override void Release() => _property.ValueChangedEvent -= OnValueChanged;

    public override StorageDictionary Serialize()
    {
        var node = base.Serialize();
        node.Set("LastStateValue", _lastStateValue);
        return node;
    }

    protected abstract long ParseValue(T value);

    private void OnValueChanged(T old, T value) => UpdateProgress(ParseValue(old), ParseValue(value));

    private void UpdateProgress(long old, long value)
    {
        Progress += value - old;
        _lastStateValue = value;
    }
}
