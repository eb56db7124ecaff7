using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The icon of a type of quest.</summary>
/// <param name="ChildSprite">A smaller picture at its corner; null for none.</param>
public sealed record QuestIconSettings(Sprite MainSprite, Sprite? ChildSprite);

public sealed class QuestIconView : Component
{
    private readonly Image _mainImage, _childImage;

    public QuestIconView(float size)
    {
        (_mainImage, _childImage) = (Build.Icon("", size), Build.Icon("", size / 2));
        _mainImage.With(_childImage, 0.86f, 0.84f).Object.Add(this);
    }

    public void Initialize(QuestType questType)
    {
        var settings = QuestIconAssetCollection.GetAsset(questType);
        (_mainImage.Sprite, _childImage.Sprite) = (settings.MainSprite, settings.ChildSprite);
        _childImage.Object.IsActive = settings.ChildSprite != null;
    }
}

/// <summary>The icon of a quest that flies from one view to another.</summary>
public sealed class FlyingQuestObject : Component
{
    private readonly QuestIconView _questIconView = new(size: 84);

    public FlyingQuestObject() => _questIconView.Object.Add(this);

    /// <inheritdoc cref="FlyingObject.PlayAnimation"/>
    public void Initialize(QuestType questType, Vector3 startPosition, Transform target, Action<FlyingQuestObject>? onComplete)
    {
        _questIconView.Initialize(questType);
        new FlyingObject(Object, seconds: 0.6f).PlayAnimation(startPosition, target, () => onComplete?.Invoke(this));
    }
}
