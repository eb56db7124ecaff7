using Harborside.Packer;

// The build of the game calls these:
// packer ASSETS FILE.pack       packs all pictures of the assets folder into the file that the game reads
// packer PICTURE FILE.ico       converts a picture into the icon of the program (.ico or .icns)
switch (args)
{
    case [var assets, var file] when file.EndsWith(".pack"):
        Packing.Save(assets, file);
        return 0;
    case [var picture, var file]:
        ProgramIcon.Save(picture, file);
        return 0;
    default:
        Console.Error.WriteLine("Use: packer ASSETS FILE.pack | packer PICTURE FILE.ico");
        return 1;
}
