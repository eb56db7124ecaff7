using System.Collections;
using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>The newest save was damaged, and an older one took its place.</summary>
/// <param name="TownFrom">When the town that is played now was saved; null when none was left.</param>
public sealed record DamageNotice(DateTime? TownFrom);

/// <summary>
/// Owns the game's save: the roots below which everything keeps its state, and each save in three beats. First the owners write their
/// state into the tree, then the file is written, then everybody hears that the save is over.
/// </summary>
public sealed class StorageController
{
    public const string GameRootKey = "GameRoot";

    private const string CloudStorageRootKey = "CloudStorageRoot";
    private const string DamageNoticeKey = "DamageNotice";

    private readonly Storage _storage;
    private readonly TreeSnapshot _snapshot = new();

    /// <summary>Loads the newest save that makes sense.</summary>
    /// <param name="skipped">How many better saves were tried before, and no game could be made from them.</param>
    /// <exception cref="FileLockedException">The newest save can't be opened.</exception>
    /// <exception cref="NoSaveLeftException">All saves were skipped.</exception>
    public StorageController(int skipped = 0)
    {
        _storage = new Storage(Lifecycles.GetPath(StorageLifecycle.Forever), skipped: skipped);
        ForeverRoot = GetRoot("ForeverRoot");
        if (_storage.IsFallback)
            ForeverRoot.SetDateTime(DamageNoticeKey, _storage.UpdateTimestamp ?? DateTime.MinValue);
        DeviceRoot = GetRoot("DeviceRoot");
        PurchaseRoot = GetRoot("PurchaseRoot");
        // The town is in it: a value of another type isn't just replaced.
        CloudStorageRoot = new StorageDictionary(_storage.Root).GetStorageDict(CloudStorageRootKey);
        GameRoot = CloudStorageRoot.GetStorageDict(GameRootKey);
    }

    /// <summary>The owners of all state write it into the roots.</summary>
    public event Action? SerializeEvent;

    /// <summary>A save is over, whether it worked or not.</summary>
    public event Action? SerializedEvent;

    public event Action? SaveFailedEvent;

    /// <summary>Why the last failed save failed. Later saves that succeed don't reset it.</summary>
    public StorageWarning StorageWarning => _storage.StorageWarning;

    /// <summary>Whether the last save worked.</summary>
    public bool IsSaved { get; private set; }

    /// <summary>What the player has to hear about damaged saves. It stays, in the save too, until he has heard it.</summary>
    public DamageNotice? DamageNotice => ForeverRoot.Contains(DamageNoticeKey)
        ? new DamageNotice(ForeverRoot.GetDateTime(DamageNoticeKey, default) is var time && time > DateTime.MinValue ? time : null)
        : null;

    /// <summary>Whether somebody can't wait for the next save at its usual time.</summary>
    public bool IsSaveWanted { get; private set; }

    /// <summary>What outlives single games.</summary>
    public StorageDictionary ForeverRoot { get; }

    /// <summary>What belongs to this device, such as the settings.</summary>
    public StorageDictionary DeviceRoot { get; }

    public StorageDictionary PurchaseRoot { get; }

    /// <summary>All that travels to and from the cloud save.</summary>
    public StorageDictionary CloudStorageRoot { get; private set; }

    /// <summary>The game itself, below the cloud root.</summary>
    public StorageDictionary GameRoot { get; private set; }

    public static string StorageToString(StorageDictionary node) => Storage.DictToString(node.InternalDictionary);

    /// <summary>Reads a save string. One that makes no sense gives false and an empty node.</summary>
    public static bool StringToStorage(string text, out StorageDictionary node)
    {
        try
        {
            var map = Storage.StringToDict(text);
            node = new StorageDictionary(map ?? []);
            return map != null;
        }
        catch (FormatException)
        {
            node = new StorageDictionary();
            return false;
        }
    }

    /// <summary>Brings old saves up to date. Called once, before anybody reads a root.</summary>
    /// <exception cref="NewerVersionException">A newer version has written the save. An older one must not take its place.</exception>
    public void Migrate()
    {
        try
        {
            Migrator.CreateForeverMigrator(ForeverRoot.InternalDictionary).Migrate();
            Migrator.CreateDeviceMigrator(DeviceRoot.InternalDictionary).Migrate();
            Migrator.CreateGameMigrator(GameRoot.InternalDictionary).Migrate();
        }
        catch (NewerVersionException exception) when (!_storage.IsSound)
        {
            // It may be a wrong bit as well.
            throw new InvalidDataException("The save is damaged", exception);
        }
    }

    public void OnDamageNoticeRead() => ForeverRoot.Remove(DamageNoticeKey);

    /// <summary>The player must find what has just happened also after a crash: the next frame saves it.</summary>
    public void SaveSoon() => IsSaveWanted = true;

    /// <summary>Saves now: when this returns, the file is on the disk or <see cref="SaveFailedEvent"/> was raised.</summary>
    public void Save() => Finish(TrySerialize() && _storage.Save());

    /// <summary>Saves like <see cref="Save"/>, but the game plays on while the disk works. To be run as a routine.</summary>
    public IEnumerator SaveInBackground()
    {
        var saving = TrySerialize() ? _storage.SaveInBackground() : Task.FromResult(false);
        yield return new WaitForAsyncTask(saving);
        Finish(saving.Result);
    }

    /// <summary>
    /// A way to what the last save holds for the cloud. Going it takes its time and may happen on any thread, while the game plays on.
    /// </summary>
    public Func<StorageDictionary> GetSavedCloudStorage()
    {
        var save = _storage.LastSave;
        return () => new StorageDictionary(TaggedReader.ReadMap(save.Span)).GetStorageDict(CloudStorageRootKey);
    }

    /// <summary>Reads a save string from the cloud, and brings it up to date.</summary>
    /// <exception cref="FormatException">The text is no save string.</exception>
    /// <exception cref="NewerVersionException">A newer version has written it.</exception>
    public static StorageDictionary ReadCloudStorage(string? text)
    {
        var cloudRoot = new StorageDictionary((string.IsNullOrEmpty(text) ? null : Storage.StringToDict(text)) ?? []);
        Migrator.CreateGameMigrator(cloudRoot.GetStorageDict(GameRootKey).InternalDictionary).Migrate();
        return cloudRoot;
    }

    /// <summary>Puts a save string from the cloud in the place of the cloud root. Whoever holds old nodes must be built anew.</summary>
    /// <inheritdoc cref="ReadCloudStorage"/>
    /// <remarks>When it fails, nothing was changed.</remarks>
    public void LoadCloudStorage(string? text)
    {
        CloudStorageRoot = ReadCloudStorage(text);
        GameRoot = CloudStorageRoot.GetStorageDict(GameRootKey);
        _storage.Root[CloudStorageRootKey] = CloudStorageRoot.InternalDictionary;
    }

    private StorageDictionary GetRoot(string key) => new(_storage.GetDictionary(key));

    // A model that fails leaves the tree half new and half old: that must reach neither the disk nor the next game.
    private bool TrySerialize()
    {
        IsSaveWanted = false;
        _snapshot.Take(_storage.Root);
        var isComplete = TryRaise(SerializeEvent);
        if (!isComplete)
        {
            _snapshot.Restore();
            _storage.Report(StorageWarning.Unknown);
        }
        _snapshot.Clear();
        return isComplete;
    }

    private void Finish(bool isSaved)
    {
        IsSaved = isSaved;
        if (!isSaved)
            TryRaise(SaveFailedEvent);
        TryRaise(SerializedEvent);
    }

    private static bool TryRaise(Action? handlers)
    {
        try
        {
            handlers?.Invoke();
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return false;
        }
    }
}
