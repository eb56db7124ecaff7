using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>Describes the machine on which the game runs. Unknown numbers are -1.</summary>
public sealed record DeviceInfo(
    string DeviceModel, DeviceType DeviceType, int GraphicsDeviceID, string GraphicsDeviceName, int GraphicsMemorySize, string ProcessorType,
    int SystemMemorySize, int ScreenHeight, int ScreenWidth) : IStorable
{
    // OpenGL tells neither the ID of the GPU nor the size of its memory.
    private const int Unknown = -1;

    public DeviceInfo(StorageDictionary storage)
        : this(
            storage.Get("DeviceModel", ""), storage.GetEnum("DeviceType", DeviceType.Unknown), storage.Get("GraphicsDeviceID", Unknown),
            storage.Get("GraphicsDeviceName", ""), storage.Get("GraphicsMemorySize", Unknown), storage.Get("ProcessorType", ""),
            storage.Get("SystemMemorySize", Unknown), storage.Get("ScreenHeight", Unknown), storage.Get("ScreenWidth", Unknown))
    {
    }

    public static DeviceInfo Current => new(
        Machine.Model, Machine.Type, Unknown, Application.Current.Window?.GraphicsName ?? "", Unknown, Machine.Processor, Machine.Memory,
        (int)Application.Current.Screen.Size.Y, (int)Application.Current.Screen.Size.X);

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set("DeviceModel", DeviceModel);
        storage.SetEnum("DeviceType", DeviceType);
        storage.Set("GraphicsDeviceID", GraphicsDeviceID);
        storage.Set("GraphicsDeviceName", GraphicsDeviceName);
        storage.Set("GraphicsMemorySize", GraphicsMemorySize);
        storage.Set("ProcessorType", ProcessorType);
        storage.Set("SystemMemorySize", SystemMemorySize);
        storage.Set("ScreenWidth", ScreenWidth);
        storage.Set("ScreenHeight", ScreenHeight);
        return storage;
    }
}
