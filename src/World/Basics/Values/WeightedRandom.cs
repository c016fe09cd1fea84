namespace Verdanova.World;

/// <summary>Draws one of several options, each as often as its weight says.</summary>
public sealed class WeightedRandom<T>
{
    readonly List<T> keys = [];
    readonly List<float> values = [];
    float total;

    public int optionCount => keys.Count;

    /// <summary>Nothing happens for a weight of 0 or less.</summary>
    public void Add(T key, float weight)
    {
        if (weight <= 0) return;
        keys.Add(key);
        values.Add(weight);
        if (float.IsFinite(weight)) total += weight;
    }

    /// <summary>There must be an option.</summary>
    public T Result()
    {
        var (drawn, sum) = (SeededRandom.Shared.Unit(), 0f);
        for (var i = 0; i < keys.Count; i++)
            if (!float.IsNaN(values[i]) && drawn <= (sum += values[i] / total)) return keys[i];
        Log.Error("WeightedRandom Result Error"); // the last shares may miss 1 by a rounding
        return keys[0];
    }
}
