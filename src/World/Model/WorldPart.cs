using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Verdanova.World;

/// <summary>
/// The base class of everything that belongs to a world, such as cities, species, and missions. Subclasses use
/// <see cref="World"/> instead of <see cref="QVGame.Current"/>, so that they also work in a world that isn't in play. A saved
/// class that contains parts has to be a part, too.
/// </summary>
public abstract class WorldPart
{
    /// <summary>The results of <see cref="FindPartFields"/>, which takes longer than everything else.</summary>
    static readonly ConcurrentDictionary<Type, FieldInfo[]> partFields = new();

    QVGame? owner;

    /// <param name="owner">The world that the part belongs to, or null for the world in play.</param>
    protected WorldPart(QVGame? owner = null) => this.owner = owner;

    /// <summary>Creates a part that belongs to the same world as another one.</summary>
    protected WorldPart(WorldPart neighbor) => owner = neighbor.owner;

    /// <summary>
    /// The world that the part belongs to. This is the world with which the part was loaded or, for new parts, the world in play.
    /// </summary>
    internal QVGame World => owner ?? QVGame.Current;

    /// <summary>Makes everything that has been loaded with a world belong to it.</summary>
    internal static void AssignTo(QVGame world)
    {
        foreach (var part in FindPartsOf(world))
            part.owner = world;
    }

    /// <summary>
    /// Returns everything that is saved with a world or a part of it. New classes don't have to be added anywhere, because this
    /// method finds the parts by the types of the fields.
    /// </summary>
    internal static IEnumerable<WorldPart> FindPartsOf(object record)
    {
        foreach (var field in partFields.GetOrAdd(record.GetType(), FindPartFields))
        {
            var value = field.GetValue(record);
            var parts = value is WorldPart singlePart ? [singlePart] : value as IEnumerable<WorldPart> ?? [];
            foreach (var part in parts)
            {
                yield return part;
                foreach (var innerPart in FindPartsOf(part))
                    yield return innerPart;
            }
        }
    }

    /// <summary>
    /// Replaces all parts of a copied world, or of a copied part, with copies that belong to the copied world. Like
    /// <see cref="FindPartsOf"/>, this method finds new classes by itself.
    /// </summary>
    internal static void CopyPartsOf(object copiedRecord, QVGame copiedWorld)
    {
        foreach (var field in partFields.GetOrAdd(copiedRecord.GetType(), FindPartFields))
        {
            object? copy = field.GetValue(copiedRecord) switch
            {
                WorldPart part => part.CopyFor(copiedWorld),
                IList parts => CopyAll(parts, copiedWorld),
                _ => null,
            };
            field.SetValue(copiedRecord, copy);
        }
    }

    static IList CopyAll(IList parts, QVGame copiedWorld)
    {
        var copies = (IList)Activator.CreateInstance(parts.GetType())!;
        foreach (WorldPart part in parts)
            copies.Add(part.CopyFor(copiedWorld));
        return copies;
    }

    WorldPart CopyFor(QVGame copiedWorld)
    {
        var copy = (WorldPart)MemberwiseClone();
        copy.owner = copiedWorld;
        CopyPartsOf(copy, copiedWorld);
        copy.OnCopied();
        return copy;
    }

    /// <summary>
    /// Prepares this part for a forecast after it has been copied. Subclasses also copy what a step changes but isn't a part,
    /// such as countdowns.
    /// </summary>
    protected virtual void OnCopied() { }

    /// <summary>Returns the saved fields that contain a part or a list of parts.</summary>
    internal static FieldInfo[] FindPartFields(Type record)
    {
        return Array.FindAll(record.GetFields(BindingFlags.Instance | BindingFlags.Public), static field =>
            Contains<WorldPart>(field) || Contains<IEnumerable<WorldPart>>(field));

        static bool Contains<T>(FieldInfo field) => field.FieldType.IsAssignableTo(typeof(T));
    }
}
