using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>One point of a score.</summary>
public abstract class BaseScoreViewItem : Component
{
    /// <param name="scored">Whether the player has this point.</param>
    /// <param name="incrementalProgress">How much of the point the player has, from 0 to 1.</param>
    public abstract void SetState(bool scored, float incrementalProgress);
}

/// <summary>A score as a row of items. Points are filled from the start of the row, and the last one may be filled in part.</summary>
public abstract class BaseScoreView<T> : Component
    where T : BaseScoreViewItem, new()
{
    private readonly List<T> _items = [];

    protected BaseScoreView() => Build.Row(0).Object.Add(this);

    protected IReadOnlyList<T> Items => _items;

    /// <param name="count">The highest possible score.</param>
    public void Initialize(int count)
    {
        for (var index = 0; index < count; index++)
        {
            var item = new T();
            item.Object.SetParent(Object);
            _items.Add(item);
        }
        UpdateScore();
    }

    /// <summary>Removes all items, so that the view can be initialized again.</summary>
    public void Deinitialize()
    {
        StopListening();
        Object.DestroyChildren();
        _items.Clear();
    }

    protected abstract float GetCurrentScore();

    protected void UpdateScore()
    {
        var score = GetCurrentScore();
        foreach (var (index, item) in _items.Index())
            item.SetState(scored: score >= index + 1, Math.Clamp(score - index, 0, 1));
    }
}
