using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The look of a row or card in one state of its quest.</summary>
/// <param name="DescriptionTextStyleAlpha">The opacity of the text that says what to do.</param>
public sealed record QuestFrameStyleSettings(SurfaceStyle RowStyle, CardStyle CardStyle, float DescriptionTextStyleAlpha = 1);

public sealed class QuestFrameStyleAssetCollection : AssetCollection<QuestFrameStyleAssetCollection, QuestState, QuestFrameStyleSettings>
{
    private static readonly QuestFrameStyleSettings InProgress = new(Surfaces.Well, CardStyle.Of(Tone.Blue, hasLawn: true));
    private static readonly QuestFrameStyleSettings Achieved = new(Surfaces.Ready, CardStyle.Of(Tone.Green, hasLawn: true));
    private static readonly QuestFrameStyleSettings Completed = InProgress with { DescriptionTextStyleAlpha = 0.6f };

    protected override QuestFrameStyleSettings FindAsset(QuestState state) => state switch
    {
        QuestState.Achieved => Achieved,
        QuestState.Completed => Completed,
        _ => InProgress,
    };
}
