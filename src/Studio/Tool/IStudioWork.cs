namespace Harborside.Studio;

/// <summary>One thing the studio makes: a picture, an effect, a track. It becomes one file in assets.</summary>
public interface IStudioWork
{
    /// <summary>Unique among all assets; the game asks for it by this name, and its file is called so.</summary>
    string Name { get; }

    Category Category { get; }

    /// <summary>Ending of the file: ".webp" or ".ogg".</summary>
    string FileType { get; }

    /// <summary>A digest of the finished mesh, drawing or score: it changes exactly when the file would.</summary>
    string Fingerprint();

    /// <summary>Writes the file and tells what the game must know about it. Runs on any thread, beside other works.</summary>
    AssetFacts Make(string file);
}
