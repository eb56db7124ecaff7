using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A tab with a few rows or cards, made anew whenever something changes.</summary>
public abstract class SocialPopupListView : SocialPopupContentView
{
    /// <summary>Where the rows or cards go.</summary>
    public required SceneObject List { get; init; }

    /// <summary>Takes the place of the list while there is nothing in it.</summary>
    public required Component Notice { get; init; }

    /// <summary>Whether only a signed-in player finds something here.</summary>
    protected virtual bool NeedsSignIn => true;

    public override void Refresh()
    {
        while (List.Children.Count > 0)
            List.Children[^1].Destroy();
        foreach (var row in NeedsSignIn && !Login.IsLoggedIn ? [] : CreateRows())
            row.Object.SetParent(List);
        Notice.Object.IsActive = List.Children.Count == 0;
    }

    protected abstract IEnumerable<Component> CreateRows();

    /// <summary>Lets the list scroll.</summary>
    protected static T Create<T>(Component list, string icon, string notice, Func<SceneObject, Component, T> create)
        where T : SocialPopupListView
    {
        var empty = Build.Empty(icon, notice, $"{notice}_text");
        var column = Build.Column(0, Build.Scrolled(list).Grow(), empty);
        return column.Grow().Object.Add(create(list.Object, empty));
    }
}
