using System.Collections;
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
    static readonly List<(FieldInfo Field, object? Value)> values = [];
    static readonly List<object> empty = [];

    static FirstStart()
    {
        var types = Array.FindAll(typeof(AppDelegate).Assembly.GetTypes(), static type =>
            !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)));
        foreach (var type in types) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var field in types.SelectMany(static type =>
            type.GetFields(BindingFlags.Static | BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic)))
        {
            var value = field.GetValue(null);
            if (value is IList { Count: 0, IsFixedSize: false } or IDictionary { Count: 0 }) empty.Add(value);
            if (field.IsInitOnly || field.IsLiteral || field.FieldType == typeof(Texture)) continue; // what has been painted is as good as new
            values.Add((field, value));
        }
    }

    /// <summary>To be called when no game runs.</summary>
    public static void Restore()
    {
        foreach (var (field, value) in values) field.SetValue(null, value);
        foreach (var collection in empty)
            if (collection is IList list) list.Clear();
            else ((IDictionary)collection).Clear();
    }
}
