using Harborside.Game.Buildings;

namespace Harborside.Game.Tests.Foundation;

public sealed class ValueTests
{
    [Fact]
    public void Each_update_of_a_tracked_property_raises_an_event_with_the_old_and_the_new_value()
    {
        var changes = new List<(int Old, int New)>();
        var property = new TrackedProperty<int>(3);
        property.ValueChangedEvent += (old, value) => changes.Add((old, value));
        property.UpdateValue(5);
        property.UpdateValue(5);
        Assert.Equal([(3, 5), (5, 5)], changes);
    }

    [Theory]
    [InlineData(BuildingType.AllDecorations, BuildingType.RareDecoration, true)]
    [InlineData(BuildingType.AllDecorations, BuildingType.Landmark, false)]
    [InlineData(BuildingType.Decoration, BuildingType.AllDecorations, false)]
    [InlineData(BuildingType.Decoration, BuildingType.None, false)]
    [InlineData(BuildingType.None, BuildingType.None, true)]
    public void Contains_requires_all_flags_and_only_None_contains_None(BuildingType container, BuildingType value, bool expected) =>
        Assert.Equal(expected, container.Contains(value));

    [Fact]
    public void Base_values_of_an_enum_end_at_the_first_unnamed_flag() =>
        Assert.Equal([1, 2, 4, 8, 16, 32, 64], EnumExtensions.GetAllBaseValues<BuildingType>().Select(type => (int)type));
}
