using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A tab with a few cards, made anew whenever something changes.</summary>
public abstract class SocialPopupListView : SocialPopupContentView
{
    /// <summary>Where the cards go.</summary>
    public required SceneObject List { get; init; }

    public override bool NeedsSignIn => false;

    public override void Refresh()
    {
        List.DestroyChildren();
        foreach (var card in CreateCards())
            card.Object.SetParent(List);
    }

    protected abstract IEnumerable<Component> CreateCards();

    /// <summary>Lets the cards scroll.</summary>
    protected static T Create<T>(Func<SceneObject, T> create)
        where T : SocialPopupListView
    {
        var list = Build.Grid(5, Build.Near);
        return Build.Column(0, Build.Scrolled(list).Grow()).Grow().Object.Add(create(list.Object));
    }
}
