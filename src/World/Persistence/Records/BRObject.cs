using System.Text;

namespace Verdanova.World;

/// <summary>The base class of small records that are saved in their own files.</summary>
public abstract class BRObject
{
    public string name = "";
    public string id = Guid.NewGuid().ToString();
    public BRDateTime lastSaved = BRDateTime.MinValue;

    public void Save(string filename, string? encryptionKey = null)
    {
        lastSaved = BRDateTime.UtcNow;
        var path = SafePath.Combine(Archiver.ArchivePath(), filename);
        var json = Records.Write<object>(this, indented: true); // includes the fields of the derived class
        Archiver.SyncSaveFile(path, Encoding.UTF8.GetString(json), encryptionKey);
    }
}
