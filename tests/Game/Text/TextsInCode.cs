using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// The texts for the player that stand in the game's code. Of all that is in quotation marks it is what is handed to a lookup,
/// to a method that looks texts up, to a record or a tuple (the tables in the code) or back to the caller, and that reads like a text.
/// </summary>
static partial class TextsInCode
{
    const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    // Their words are shown as they are, or not at all.
    static readonly string[] untranslated =
    [
        nameof(RKConstants), nameof(Localization), nameof(CloudFolder), nameof(Scores), nameof(CheckoutPage), nameof(Pictures), nameof(People),
        nameof(PlanetShaders), nameof(Utility_ScreenshotRenderer), nameof(PropertyEditorViewController), nameof(DemoButtonClick),
    ];

    // These only name a text or a picture, keep its place until it comes, or are English for everybody.
    static readonly string[] names =
    [
        "Arial.ttf", "ATGC", "Brightwell", "Chinese", "Community page", "Cutegirl", "Dwarf", "Encyclopedia page", "February 9, 2019", "Fictional", "Flood", "Game page", "INCREASE PRESSURE", "Placeholder", "Publisher page",
        "Random", "Sea Level", "Signal tower unlocked", "Snow", "Stored Water",
        "Trappist", "Wiki page",
    ];

    // What they are given stands on the screen, or in a list that does.
    static readonly (Type, string)[] showing = [(typeof(UIKit), nameof(UIKit.AddText)), (typeof(QVBackgroundEffects), nameof(QVBackgroundEffects.addEntryWithEffectsIsExclusive))];

    static readonly Dictionary<int, OpCode> codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => (int)(ushort)code.Value);

    /// <summary>Each with the method that it stands in.</summary>
    public static IEnumerable<(string Place, string Text)> All()
    {
        var methods = Methods().ToDictionary(method => method, method => Read(method).ToList());
        return methods.Where(method => !untranslated.Contains(method.Key.DeclaringType!.Name))
            .SelectMany(method => method.Value.Where(use => IsForPlayer(method.Key, use.Taker))
                .Select(use => ($"{method.Key.DeclaringType}.{method.Key.Name}", use.Text)))
            .Where(use => Text().IsMatch(use.Text) && !names.Contains(use.Text) && !LanguageSelectionTable.languages.Any(language => language.OwnName == use.Text));

        bool IsForPlayer(MethodBase method, MethodBase? taker) =>
            taker == null ? (method as MethodInfo)?.ReturnType == typeof(string)
            : taker.DeclaringType!.Name.StartsWith("ValueTuple") || taker.DeclaringType.GetMethod("PrintMembers", Own) != null
                || taker.DeclaringType.IsAssignableTo(typeof(StatsPage)) || LooksUp(taker, 3);

        // Itself, or what it calls.
        bool LooksUp(MethodBase taker, int depth) => taker.DeclaringType == typeof(QVLocalization) || showing.Contains((taker.DeclaringType!, taker.Name))
            || depth > 0 && methods.GetValueOrDefault(Body(taker), []).Exists(use => use.Taker is { } next && LooksUp(next, depth - 1));
    }

    /// <summary>Each table that the game reads, read as it does that.</summary>
    public static IEnumerable<(string File, Func<IEnumerable> Read)> Tables() =>
        from use in Methods().SelectMany(Read)
        where (use.Taker?.DeclaringType == typeof(Table) || use.Taker?.DeclaringType == typeof(EmbeddedText)) && use.Text.EndsWith(".txt")
        select (use.Text, new Func<IEnumerable>(() =>
            (IEnumerable)use.Taker.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [use.Text], null)!));

    static IEnumerable<MethodBase> Methods() =>
        from project in new[] { typeof(QVGame).Assembly, typeof(AppDelegate).Assembly }
        from type in project.GetTypes()
        from method in type.GetMembers(Own).OfType<MethodBase>()
        select method;

    /// <summary>What a routine does stands in a type of its own.</summary>
    static MethodBase Body(MethodBase method) =>
        method.GetCustomAttribute<IteratorStateMachineAttribute>()?.StateMachineType.GetMethod("MoveNext", Own) ?? method;

    /// <summary>What stands in a method, and the next method that takes texts: none if that is its caller.</summary>
    static IEnumerable<(string Text, MethodBase? Taker)> Read(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code) yield break;
        var typeArguments = method.DeclaringType!.GetGenericArguments();
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        List<string> texts = [];
        for (var i = 0; i < code.Length;)
        {
            var instruction = codes[code[i] == 0xFE ? 0xFE00 | code[i + 1] : code[i]];
            i += instruction.Size;
            if (instruction.OperandType == OperandType.InlineString)
                texts.Add(method.Module.ResolveString(BitConverter.ToInt32(code, i)));
            if (instruction.OperandType == OperandType.InlineMethod
                && method.Module.ResolveMethod(BitConverter.ToInt32(code, i), typeArguments, arguments) is { } called
                && called.GetParameters().Any(parameter => parameter.ParameterType == typeof(string)))
            {
                // A lookup counts even where all its texts come from elsewhere.
                foreach (var text in texts.DefaultIfEmpty("")) yield return (text, called);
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
        foreach (var text in texts) yield return (text, null);
    }

    [GeneratedRegex(@"^(?=[^_]*$)(?=.*\p{L})(\P{L}*\p{Lu}\P{Lu}*$|\P{Ll}*$|\(.*\)$|.*\s)", RegexOptions.Singleline)]
    private static partial Regex Text();
}
