using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

public sealed record QuestItemElement(IQuest Quest) : IRecyclerElement
{
    public Vector2 Size => new(1020, QuestItemView.Height);
}

/// <summary>A list of quests. Only those in sight have views.</summary>
public sealed class OngoingQuestPopupRecyclerLayout : RecyclerScrollRect<QuestItemView, QuestItemElement>
{
    public Core.Game Game { get; set; } = null!;

    public static OngoingQuestPopupRecyclerLayout Create() => Build.Scrolled(new OngoingQuestPopupRecyclerLayout
    {
        Template = QuestItemView.Template,
        Layout = new RecyclerLayout { Columns = 1, Spacing = new Vector2(Build.Near), ForceExpand = true },
    });

    protected override void InitializeElementView(QuestItemView view, QuestItemElement element) => view.Initialize(element.Quest, Game);

    protected override void DeinitializeElementView(QuestItemView view) => view.Deinitialize();
}
