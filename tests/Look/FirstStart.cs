using System.Reflection;
using System.Runtime.CompilerServices;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>
/// The game has one state for the whole program. This one remembers how that was in the beginning, so that nothing of one test or
/// situation is left for the next.
/// </summary>
public static class FirstStart
{
    static readonly List<(object? Owner, FieldInfo Field, object? Value)> values = [];
    static readonly List<Action> clearings = [];

    static FirstStart()
    {
        Type[] all = [.. typeof(QVGame).Assembly.GetTypes(), .. typeof(AppDelegate).Assembly.GetTypes()];
        var types = Array.FindAll(all, static type => !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)));
        foreach (var type in types) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var type in types) Remember(type, null);
    }

    /// <summary>To be called when no game runs.</summary>
    public static void Restore()
    {
        foreach (var (owner, field, value) in values) field.SetValue(owner, value);
        foreach (var clear in clearings) clear();
    }

    /// <param name="owner">None: what all of the type have in common. That may be the only one of its kind.</param>
    static void Remember(Type type, object? owner)
    {
        var kind = owner == null ? BindingFlags.Static : BindingFlags.Instance;
        foreach (var field in type.GetFields(kind | BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic))
        {
            var value = field.GetValue(owner);
            if (Clearing(value) is { } clear) clearings.Add(clear);
            if (owner == null && value?.GetType() == type && type.IsClass) Remember(type, value);
            if (field.IsInitOnly || field.IsLiteral || field.FieldType == typeof(Texture)) continue; // what has been painted is as good as new
            values.Add((owner, field, value));
        }
    }

    /// <summary>Of a collection that begins empty.</summary>
    static Action? Clearing(object? value) => value?.GetType() is { IsClass: true } type && type.GetProperty("Count")?.GetValue(value) is 0
        ? type.GetMethod("Clear", [])?.CreateDelegate<Action>(value) : null;
}
