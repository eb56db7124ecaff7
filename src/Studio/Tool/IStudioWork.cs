namespace Harborside.Studio;

/// <summary>An asset that the studio generates: a picture, a sound effect or a music track. It becomes one file in <c>assets</c>.</summary>
public interface IStudioWork
{
    /// <summary>Unique among all assets. It is the file name, and the game loads the asset by it.</summary>
    string Name { get; }

    Category Category { get; }

    /// <summary>File extension: ".webp" or ".ogg".</summary>
    string FileType { get; }

    /// <summary>
    /// A <see cref="Studio.Fingerprint"/> of the finished mesh, drawing or score. It changes exactly when the file would change.
    /// </summary>
    string Fingerprint();

    /// <summary>Writes the file and returns its metadata. Called on any thread, in parallel with other assets.</summary>
    AssetMetadata Make(string file);
}
