using System.Globalization;
using SkiaSharp;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Look;

const string Usage = "./look NAME... [--size 1920x1080] [--language German]: draws these situations, or all";

var names = new List<string>();
var (width, height, language) = (1280, 720, "en");
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--size" && ++i < args.Length && args[i].Split('x') is [var w, var h]) (width, height) = (int.Parse(w), int.Parse(h));
    else if (args[i] == "--language" && ++i < args.Length && CodeOf(args[i]) is { } code) language = code;
    else if (args[i].StartsWith('-')) return Fail(Usage);
    else names.Add(args[i]);

if (names.Count == 0)
{
    Console.WriteLine($"{Usage}:\n  {string.Join("\n  ", Situations.All.Keys)}");
    return 0;
}

Log.Written += (level, text) => Console.Error.WriteLine($"{level}: {text}");
using var screen = new Offscreen(width, height);
foreach (var name in names.SelectMany(Matching).Distinct())
{
    using var host = Situations.Enter(name, width, height, language);
    using var picture = screen.Picture();
    var path = Path.Combine("out", name + (height == 720 ? "" : $"-{width}x{height}") + (language == "en" ? "" : $"-{language}") + ".png");
    Directory.CreateDirectory("out");
    using var file = File.Create(path);
    picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    Console.WriteLine(path);
}
return 0;

// The situation of that name, or all that have the word in theirs.
IEnumerable<string> Matching(string word)
{
    if (Situations.All.ContainsKey(word)) return [word];
    var found = Situations.All.Keys.Where(name => word == "all" || name.Contains(word, StringComparison.OrdinalIgnoreCase)).ToList();
    if (found.Count == 0) Fail($"There is no situation '{word}'.");
    return found;
}

// "German" and "de" are the same.
static string? CodeOf(string language) => CultureInfo.GetCultures(CultureTypes.NeutralCultures | CultureTypes.SpecificCultures)
    .FirstOrDefault(culture => new[] { culture.Name, culture.EnglishName }.Contains(language, StringComparer.OrdinalIgnoreCase))?.Name;

int Fail(string message)
{
    Console.Error.WriteLine(message);
    return Environment.ExitCode = 2;
}
