using System.Collections;

namespace Verdanova.World;

public static partial class Extensions_List
{
    /// <summary>Adds the elements that the list doesn't contain yet. Each of them is added only once.</summary>
    public static void addObjectsIfAbsent<T>(this List<T> list, IEnumerable<T> others)
    {
        foreach (var element in others)
            list.AddIfAbsent(element);
    }

    public static List<T> arrayByAddingObjectsFromArray<T>(this IEnumerable<T> list, IEnumerable<T> others) =>
        [.. list, .. others];

    /// <summary>Removes the last element. Does nothing if the list is empty.</summary>
    public static void removeLast<T>(this List<T> list)
    {
        if (list.Count > 0)
            list.RemoveAt(list.Count - 1);
    }

    /// <summary>For each element of <paramref name="removal"/>, removes the first equal element from the list.</summary>
    public static void RemoveMultiple<T>(this List<T> list, IEnumerable<T> removal)
    {
        foreach (var element in removal)
            list.Remove(element);
    }

    /// <summary>Removes an element in the next frame, so that code that is looping over the list now can finish.</summary>
    public static void RemoveWithDelay<T>(this List<T> list, T entryToRemove)
    {
        if (list.Contains(entryToRemove))
            GlobalCoroutines.Start(Remove());

        IEnumerator Remove()
        {
            yield return null;
            list.Remove(entryToRemove);
        }
    }

    /// <summary>Removes repeated texts. The first of each remains, and the order stays the same.</summary>
    public static void RemoveDuplicateStrings(this List<string> list)
    {
        var seen = new HashSet<string>();
        list.RemoveAll(text => !seen.Add(text));
    }

    public static bool ContainsAll<T>(this IEnumerable<T> list, IEnumerable<T> searchTerms) => searchTerms.All(list.Contains);

    public static int CountOfObjects(this IEnumerable<string> list, string text) => list.Count(element => element == text);

    public static int CountOfObjectsIncluding(this IEnumerable<string> list, string text) =>
        list.Count(element => element.Contains(text));

    public static TKey RandomKey<TKey, TValue>(this Dictionary<TKey, TValue> dictionary) where TKey : notnull =>
        dictionary.Keys.ElementAt(SeededRandom.Shared.Integer(0, dictionary.Count));
}
