using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// Finds the texts for the player in the game's compiled code. These are the strings that look like a text and are returned, or
/// passed to a lookup, to a method that looks up texts, or to the constructor of a record or tuple, such as a row of a table.
/// </summary>
static partial class TextsInCode
{
    const BindingFlags DeclaredMembers =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    // Types whose texts are shown untranslated, or not at all.
    static readonly string[] untranslated =
    [
        nameof(RKConstants), nameof(Localization), nameof(KoreanParticles), nameof(CloudFolder), nameof(Scores),
        nameof(CheckoutPage), nameof(Pictures), nameof(People), nameof(PlanetShaders), nameof(Utility_ScreenshotRenderer),
        nameof(PropertyEditorViewController), nameof(DemoButtonClick),
    ];

    // Strings that only look like texts: names of texts and pictures, placeholders, and texts that are English in every language.
    static readonly string[] notTexts =
    [
        "Arial.ttf", "ATGC", "Brightwell", "Chinese", "Community page", "Cutegirl", "Dwarf", "Encyclopedia page",
        "February 9, 2019", "Fictional", "Flood", "Game page", "INCREASE PRESSURE", "Placeholder", "Publisher page", "Random",
        "Sea Level", "Signal tower unlocked", "Snow", "Stored Water", "Trappist", "Wiki page",
    ];

    // Methods that show the texts passed to them, or add them to a list that is shown.
    static readonly (Type, string)[] methodsThatShowTexts = [(typeof(UIKit), nameof(UIKit.AddText)),
        (typeof(QVBackgroundEffects), nameof(QVBackgroundEffects.addEntryWithEffectsIsExclusive))];

    static readonly Dictionary<int, OpCode> opCodes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => (int)(ushort)code.Value);

    /// <summary>Returns all texts, each with the method that contains it.</summary>
    public static IEnumerable<(string Place, string Text)> FindAll()
    {
        var methods = GetMethods().ToDictionary(method => method, method => ReadStrings(method).ToList());
        return methods.Where(method => !untranslated.Contains(method.Key.DeclaringType!.Name))
            .SelectMany(method => method.Value.Where(use => IsForPlayer(method.Key, use.Taker))
                .Select(use => ($"{method.Key.DeclaringType}.{method.Key.Name}", use.Text)))
            .Where(use => TextRegex().IsMatch(use.Text) && !notTexts.Contains(use.Text)
            && !LanguageSelectionTable.languages.Any(language => language.OwnName == use.Text));

        bool IsForPlayer(MethodBase method, MethodBase? consumer) =>
            consumer == null ? (method as MethodInfo)?.ReturnType == typeof(string)
                : consumer.DeclaringType!.Name.StartsWith("ValueTuple")
                    || consumer.DeclaringType.GetMethod("PrintMembers", DeclaredMembers) != null
                    || consumer.DeclaringType.IsAssignableTo(typeof(StatsPage)) || LooksUp(consumer, 3);

        // Returns whether a method looks up texts itself, or calls one that does.
        bool LooksUp(MethodBase consumer, int depth) =>
            consumer.DeclaringType == typeof(QVLocalization)
            || methodsThatShowTexts.Contains((consumer.DeclaringType!, consumer.Name))
            || depth > 0 && methods.GetValueOrDefault(FindBody(consumer), [])
                .Exists(use => use.Taker is { } next && LooksUp(next, depth - 1));
    }

    /// <summary>Returns all tables that the game reads, each with a function that reads it as the game does.</summary>
    public static IEnumerable<(string File, Func<IEnumerable> Read)> FindTables() =>
        from use in GetMethods().SelectMany(ReadStrings)
        where (use.Taker?.DeclaringType == typeof(Table) || use.Taker?.DeclaringType == typeof(EmbeddedText))
        && use.Text.EndsWith(".txt")
        select (use.Text, new Func<IEnumerable>(() =>
            (IEnumerable)use.Taker.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [use.Text], null)!));

    static IEnumerable<MethodBase> GetMethods() =>
        from project in new[] { typeof(QVGame).Assembly, typeof(AppDelegate).Assembly }
        from type in project.GetTypes()
        from method in type.GetMembers(DeclaredMembers).OfType<MethodBase>()
        select method;

    /// <summary>Returns the method with the actual code, which the compiler moves to a generated type for iterators.</summary>
    static MethodBase FindBody(MethodBase method) =>
        method.GetCustomAttribute<IteratorStateMachineAttribute>()?.StateMachineType.GetMethod("MoveNext", DeclaredMembers)
        ?? method;

    /// <summary>
    /// Returns each string in a method with the next called method that takes strings. That is null after the last such call,
    /// because the string can only be returned then.
    /// </summary>
    static IEnumerable<(string Text, MethodBase? Taker)> ReadStrings(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code) yield break;

        var typeArguments = method.DeclaringType!.GetGenericArguments();
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        List<string> texts = [];
        for (var i = 0; i < code.Length;)
        {
            var instruction = opCodes[code[i] == 0xFE ? 0xFE00 | code[i + 1] : code[i]];
            i += instruction.Size;
            if (instruction.OperandType == OperandType.InlineString)
                texts.Add(method.Module.ResolveString(BitConverter.ToInt32(code, i)));
            if (instruction.OperandType == OperandType.InlineMethod
                && method.Module.ResolveMethod(BitConverter.ToInt32(code, i), typeArguments, arguments) is { } called
                && called.GetParameters().Any(parameter => parameter.ParameterType == typeof(string)))
            {
                // A call without strings of its own also counts, because texts from elsewhere may be passed to it.
                foreach (var text in texts.DefaultIfEmpty(""))
                    yield return (text, called);
                texts.Clear();
            }
            i += instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
        foreach (var text in texts)
            yield return (text, null);
    }

    [GeneratedRegex(@"^(?=[^_]*$)(?=.*\p{L})(\P{L}*\p{Lu}\P{Lu}*$|\P{Ll}*$|\(.*\)$|.*\s)", RegexOptions.Singleline)]
    private static partial Regex TextRegex();
}
