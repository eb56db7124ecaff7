using System.Collections;

namespace Harborside.Game.Persistence;

/// <summary>Tells the player that the newest save was damaged and an older one was loaded.</summary>
/// <param name="TownFrom">When the loaded town was saved; null if no town could be loaded.</param>
public sealed record DamageNotice(DateTime? TownFrom);

/// <summary>
/// Owns the game's save with the root nodes for all saved state. A save has three steps: <see cref="SerializeEvent"/> lets all objects
/// write their state into the tree, then the file is written, then <see cref="SerializedEvent"/> is raised.
/// </summary>
public sealed class StorageController
{
    public const string GameRootKey = "GameRoot";

    private const string CloudStorageRootKey = "CloudStorageRoot";
    private const string DamageNoticeKey = "DamageNotice";

    private readonly Storage _storage;
    private readonly TreeSnapshot _snapshot = new();

    /// <summary>Loads the newest usable save.</summary>
    /// <param name="skipped">How many better saves to skip, because no game could be created from them.</param>
    /// <exception cref="FileLockedException">The newest save can't be opened.</exception>
    /// <exception cref="NoSaveLeftException">All saves were skipped.</exception>
    public StorageController(int skipped = 0)
    {
        _storage = new Storage(StoragePath, skipped: skipped);
        ForeverRoot = GetRoot("ForeverRoot");
        if (_storage.IsFallback)
            ForeverRoot.SetDateTime(DamageNoticeKey, _storage.UpdateTimestamp ?? DateTime.MinValue);
        DeviceRoot = GetRoot("DeviceRoot");
        PurchaseRoot = GetRoot("PurchaseRoot");
        // Contains the town. So if the value has the wrong type, this throws an exception instead of replacing it.
        CloudStorageRoot = new StorageDictionary(_storage.Root).GetStorageDict(CloudStorageRootKey);
        GameRoot = CloudStorageRoot.GetStorageDict(GameRootKey);
    }

    /// <summary>Raised before a save, to let all objects write their state into the roots.</summary>
    public event Action? SerializeEvent;

    /// <summary>Raised after a save has succeeded or failed.</summary>
    public event Action? SerializedEvent;

    public event Action? SaveFailedEvent;

    /// <summary>The folder of the game's save.</summary>
    public static string StoragePath => Lifecycles.GetPath(StorageLifecycle.Forever)!;

    /// <summary>The reason of the last failure to save. Successful saves don't reset it.</summary>
    public StorageWarning StorageWarning => _storage.StorageWarning;

    /// <summary>Whether the last save worked.</summary>
    public bool IsSaved { get; private set; }

    /// <summary>Whether an older save was loaded because the newest one is damaged.</summary>
    public bool IsFallback => _storage.IsFallback;

    /// <summary>
    /// A message about damaged saves that the player hasn't read yet. It is saved, so that it isn't lost when the game ends before.
    /// </summary>
    public DamageNotice? DamageNotice => ForeverRoot.Contains(DamageNoticeKey)
        ? new DamageNotice(ForeverRoot.GetDateTime(DamageNoticeKey, default) is var time && time > DateTime.MinValue ? time : null)
        : null;

    /// <summary>Whether the game should be saved at once instead of at the next regular time.</summary>
    public bool IsSaveRequested { get; private set; }

    /// <summary>State that is kept when a new game begins.</summary>
    public StorageDictionary ForeverRoot { get; }

    /// <summary>State that belongs to this device, such as the settings.</summary>
    public StorageDictionary DeviceRoot { get; }

    public StorageDictionary PurchaseRoot { get; }

    /// <summary>Everything that is part of the cloud save.</summary>
    public StorageDictionary CloudStorageRoot { get; private set; }

    /// <summary>The state of the game, below <see cref="CloudStorageRoot"/>.</summary>
    public StorageDictionary GameRoot { get; private set; }

    public static string StorageToString(StorageDictionary node) => Storage.DictToString(node.InternalDictionary);

    /// <summary>Reads a save string. If it is invalid, returns false and an empty node.</summary>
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

    /// <summary>Converts saves of older versions. Must be called once, before any of the roots is read.</summary>
    /// <exception cref="NewerVersionException">The save is from a newer version of the game. An older save must not replace it.</exception>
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
            // The checksum doesn't match, so the version number may just be damaged.
            throw new InvalidDataException("The save is damaged", exception);
        }
    }

    public void OnDamageNoticeRead() => ForeverRoot.Remove(DamageNoticeKey);

    /// <summary>Requests a save in the next frame, so that what has just happened isn't lost if the program crashes.</summary>
    public void SaveSoon() => IsSaveRequested = true;

    /// <summary>Saves now. When this returns, either the file has been written or <see cref="SaveFailedEvent"/> has been raised.</summary>
    public void Save() => Finish(TrySerialize() && _storage.Save());

    /// <summary>A routine that saves like <see cref="Save"/>, but writes to disk on a worker thread.</summary>
    public IEnumerator SaveInBackground()
    {
        var saving = TrySerialize() ? _storage.SaveInBackground() : Task.FromResult(false);
        yield return new WaitForAsyncTask(saving);
        Finish(saving.Result);
    }

    /// <summary>Returns a function that reads the cloud root of the last save. That takes a while, and can be done on any thread.</summary>
    public Func<StorageDictionary> GetSavedCloudStorage()
    {
        var save = _storage.LastSave;
        return () => new StorageDictionary(TaggedReader.ReadMap(save.Span)).GetStorageDict(CloudStorageRootKey);
    }

    /// <summary>
    /// Replaces the cloud root with the content of a save string, which is converted if an older version has written it. All objects that hold nodes of the old
    /// root must be created again. If this throws an exception, nothing has changed.
    /// </summary>
    /// <exception cref="FormatException">The text isn't a save string.</exception>
    /// <exception cref="NewerVersionException">A newer version of the game has written it.</exception>
    public void LoadCloudStorage(string? text)
    {
        var cloudRoot = new StorageDictionary((string.IsNullOrEmpty(text) ? null : Storage.StringToDict(text)) ?? []);
        var gameRoot = cloudRoot.GetStorageDict(GameRootKey);
        Migrator.CreateGameMigrator(gameRoot.InternalDictionary).Migrate();
        (CloudStorageRoot, GameRoot) = (cloudRoot, gameRoot);
        _storage.Root[CloudStorageRootKey] = CloudStorageRoot.InternalDictionary;
    }

    private StorageDictionary GetRoot(string key) => new(_storage.GetDictionary(key));

    // If one object fails to write its state, the tree is a mixture of old and new state, which must not be saved or used. So the old state
    // is restored.
    private bool TrySerialize()
    {
        IsSaveRequested = false;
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
