using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>What all tutorials show themselves with, in front of everything else.</summary>
public sealed record TutorialViewDependencies(
    GameStage Stage, TutorialMask TutorialMask, TutorialPointer TutorialPointer, TutorialSwipingPointer TutorialSwipingPointer,
    TutorialCaption TutorialCaption, TutorialDialog TutorialDialog, TutorialQuitButton TutorialQuitButton)
{
    public static TutorialViewDependencies Create(GameStage stage)
    {
        var screen = new SceneObject("Tutorial", new UIRect(), stage.Screen);
        screen.Rect.Fill();
        var camera = stage.Screen.Get<Canvas>()!.Camera!;
        var dependencies = new TutorialViewDependencies(
            stage, TutorialMask.Create(camera), TutorialPointer.Create(camera), TutorialSwipingPointer.Create(camera),
            TutorialCaption.Create(camera), TutorialDialog.Create(), TutorialQuitButton.Create(stage));
        foreach (var view in (ReadOnlySpan<Component>)
        [
            dependencies.TutorialMask, dependencies.TutorialCaption, dependencies.TutorialDialog, dependencies.TutorialPointer,
            dependencies.TutorialSwipingPointer,
        ])
        {
            view.Object.IsActive = false;
            view.Object.SetParent(screen);
        }
        var buttons = new SceneObject("Buttons", new UIRect(), screen).Add(new SafeAreaRect { WidestAspect = SafeAreaRect.WidestHUD });
        buttons.Over(dependencies.TutorialQuitButton, 1, 0, -130, 124);
        return dependencies;
    }
}
