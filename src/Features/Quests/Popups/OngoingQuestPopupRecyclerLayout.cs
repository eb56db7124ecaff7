using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

public sealed record QuestItemElement(IQuest Quest) : IRecyclerElement
{
    public Vector2 Size => new(1020, QuestItemView.Height);
}

/// <summary>A scrollable list of quests. Only the visible ones have views.</summary>
public sealed class OngoingQuestPopupRecyclerLayout : RecyclerScrollRect<QuestItemView, QuestItemElement>
{
    public static OngoingQuestPopupRecyclerLayout Create(Game game) => Build.Scrolled(new OngoingQuestPopupRecyclerLayout
    {
        Template = new(() => new QuestItemView(game)),
        Layout = new RecyclerLayout { Columns = 1, Spacing = new Vector2(Build.Near), ForceExpand = true },
    });

    protected override void InitializeElementView(QuestItemView view, QuestItemElement element) => view.Initialize(element.Quest);

    protected override void DeinitializeElementView(QuestItemView view) => view.Deinitialize();
}
