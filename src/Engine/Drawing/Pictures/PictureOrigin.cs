namespace Harborside.Engine;

/// <summary>The file that a picture is cut from, and the part of it that is the picture.</summary>
internal sealed record PictureOrigin(string File, PixelArea Area);
