namespace Verdanova.Tests;

/// <summary>The base class for tests of the save folder.</summary>
public abstract class SaveTest : GameTest
{
    protected const string Key = "Verdanova keeps its worlds here.";

    protected static string Folder => QVArchiver.ArchivePath();

    protected static QVGame CreateStartedWorld()
    {
        var world = World();
        world.hasStarted = true;
        world.money = 0;
        return world;
    }

    protected static void MoveSaveFolderAway() => Directory.Move(Folder, QVArchiver.RootPath() + "/away");

    /// <summary>Moves the files back into the save folder, except those that exist there by now.</summary>
    protected static void MoveFilesBack()
    {
        foreach (var file in Directory.GetFiles(QVArchiver.RootPath() + "/away"))
        {
            if (!File.Exists(Folder + Path.GetFileName(file)))
                File.Move(file, Folder + Path.GetFileName(file));
        }
    }

    protected static void AgeBackups()
    {
        QVArchiver.FinishWriting();
        foreach (var backup in Directory.GetFiles(Folder, "*_backup.dat"))
            File.SetLastWriteTimeUtc(backup, DateTime.UtcNow.AddMinutes(-1));
    }
}
