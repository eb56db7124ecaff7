using System.Runtime.InteropServices;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>Describes the machine on which the game runs. Unknown numbers are -1.</summary>
public sealed record DeviceInfo(
    string DeviceModel, string GraphicsDeviceName, string ProcessorType, int SystemMemorySize, int ScreenWidth, int ScreenHeight) : IStorable
{
    private const int Desktop = 3;

    public DeviceInfo(StorageDictionary storage)
        : this(
            storage.Get("DeviceModel", ""), storage.Get("GraphicsDeviceName", ""), storage.Get("ProcessorType", ""),
            storage.Get("SystemMemorySize", -1), storage.Get("ScreenWidth", -1), storage.Get("ScreenHeight", -1))
    {
    }

    public static DeviceInfo Current => new(
        RuntimeInformation.OSDescription,
        Application.Current.Window?.GraphicsName ?? "",
        $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores",
        (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
        (int)Application.Current.Screen.Size.X,
        (int)Application.Current.Screen.Size.Y);

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set("DeviceModel", DeviceModel);
        storage.Set("DeviceType", Desktop);
        storage.Set("GraphicsDeviceName", GraphicsDeviceName);
        storage.Set("ProcessorType", ProcessorType);
        storage.Set("SystemMemorySize", SystemMemorySize);
        storage.Set("ScreenWidth", ScreenWidth);
        storage.Set("ScreenHeight", ScreenHeight);
        return storage;
    }
}
