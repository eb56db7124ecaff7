using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A tab with a few cards, made anew whenever something changes.</summary>
public abstract class SocialPopupListView : SocialPopupContentView
{
    private readonly Cells _list = Build.Grid(5, Build.Near);

    /// <param name="foot">Stands below the cards.</param>
    protected SocialPopupListView(GameStage stage, Component? foot = null)
        : base(stage) =>
        Build.Column(0, Build.Scrolled(_list).Grow(), foot).Grow().Object.Add(this);

    /// <summary>Where the cards are.</summary>
    public SceneObject List => _list.Object;

    public override bool NeedsSignIn => false;

    public override void Refresh()
    {
        List.DestroyChildren();
        foreach (var card in CreateCards())
            card.Object.SetParent(List);
    }

    protected abstract IEnumerable<Component> CreateCards();
}
