using Verdanova.Bench;
using Verdanova.Game;

var world = new QVSavedGame { game = LateWorld.Make(), savedDate = DateTime.UtcNow };
var written = Records.Write(world);
Measure.Time($"a late world as JSON ({written.Length / 1024:N0} KB)", () => Records.Write(world));
Measure.Time("a late world from JSON", () => Records.Read<QVSavedGame>(written));
