using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Declares the type of a tutorial class. <see cref="TutorialManager"/> finds the classes by reflection.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TutorialAttribute(TutorialType type) : Attribute
{
    public TutorialType Type => type;
}
