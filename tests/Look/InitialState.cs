using System.Reflection;
using System.Runtime.CompilerServices;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>
/// Restores the initial state of the game, which is kept in static fields, so that no test or situation affects the next one.
/// </summary>
public static class InitialState
{
    static readonly List<(object? Owner, FieldInfo Field, object? Value)> initialValues = [];
    static readonly List<Action> clearActions = [];

    static InitialState()
    {
        Type[] all = [.. typeof(QVGame).Assembly.GetTypes(), .. typeof(AppDelegate).Assembly.GetTypes()];
        var types = Array.FindAll(all,
            static type => !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)));
        foreach (var type in types)
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var type in types)
            RecordFields(type, null);
    }

    /// <summary>
    /// Starts a newly installed game without opening a screen. Random numbers are the same every time. No game may be running.
    /// </summary>
    public static void StartNewInstallation()
    {
        Restore();
        GameScenes.AddAll();
        SeededRandom.Shared.Seed(1);
        VNRemoteResources.Instance.DefineResources();
        PluginZephra.Plugin = new();
    }

    /// <summary>Resets all fields to their initial values. No game may be running.</summary>
    public static void Restore()
    {
        foreach (var (owner, field, value) in initialValues)
            field.SetValue(owner, value);
        foreach (var clear in clearActions)
            clear();
    }

    /// <param name="owner">
    /// The object whose fields to record, or null for the static fields of the type. If one of these contains the only instance
    /// of the type, the fields of that instance are recorded, too.
    /// </param>
    static void RecordFields(Type type, object? owner)
    {
        var flags = owner == null ? BindingFlags.Static : BindingFlags.Instance;
        foreach (var field in type.GetFields(flags | BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic))
        {
            var value = field.GetValue(owner);
            if (CreateClearAction(value) is { } clear)
                clearActions.Add(clear);
            if (owner == null && value?.GetType() == type && type.IsClass)
                RecordFields(type, value);
            if (field.IsInitOnly || field.IsLiteral || field.FieldType == typeof(Texture)) continue; // textures can be reused
            initialValues.Add((owner, field, value));
        }
    }

    /// <summary>Returns an action that clears a collection, or null if the value isn't an empty collection.</summary>
    static Action? CreateClearAction(object? value) =>
        value?.GetType() is { IsClass: true } type && type.GetProperty("Count")?.GetValue(value) is 0
        ? type.GetMethod("Clear", [])?.CreateDelegate<Action>(value) : null;
}
