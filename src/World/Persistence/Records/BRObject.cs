using System.Text;

namespace Verdanova.World;

/// <summary>A small record that has a file of its own.</summary>
public abstract class BRObject
{
    public string name = "";
    public string id = Guid.NewGuid().ToString();
    public BRDateTime lastSaved = BRDateTime.MinValue;

    public void Save(string filename, string? encryptionKey = null)
    {
        lastSaved = BRDateTime.UtcNow;
        var json = Records.Write<object>(this, indented: true); // with the fields of the class that it really is
        Archiver.SyncSaveFile(SafePath.In(Archiver.ArchivePath(), filename), Encoding.UTF8.GetString(json), encryptionKey);
    }
}
