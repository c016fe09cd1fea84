namespace Verdanova.World;

/// <summary>The content of a file in the save folder, exactly as it is on the disk.</summary>
/// <param name="Prefix">The ID of a world, the name of a text file, or <see cref="QVArchiver.RecordPrefix"/>.</param>
public readonly record struct SaveFile(string Prefix, byte[] Content);
