using Verdanova.Compare;
using Verdanova.Engine;

// Describes how generated worlds develop, and what the screen shows in each situation. Each description is a text file.
// scripts/compare runs this program for two versions of the game, and compares the files.
// Several processes can share the work. For example, each of eight processes writes every eighth file.
const int worldCount = 300;

if (args is not [var folder, var processNumberText, var processCountText])
{
    Console.Error.WriteLine("Usage: Verdanova.Compare FOLDER PROCESS_NUMBER PROCESS_COUNT");
    return 2;
}
var processNumber = int.Parse(processNumberText);
var processCount = int.Parse(processCountText);

Culture.UseInvariant();
Directory.CreateDirectory(folder);
for (var seed = processNumber; seed < worldCount; seed += processCount)
{
    Write($"world-{seed:D3}", WorldRecorder.Record(seed));
}
for (var i = processNumber; i < ScreenRecorder.Situations.Count; i += processCount)
{
    var situation = ScreenRecorder.Situations[i];
    Write($"screen-{situation}", ScreenRecorder.Record(situation));
}
return 0;

void Write(string name, IEnumerable<string> lines) =>
    File.WriteAllLines(Path.Combine(folder, name + ".txt"), lines.Select(Anonymizer.RemoveRandomParts));
