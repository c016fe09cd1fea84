namespace Verdanova.World;

/// <summary>
/// A record is a class whose public fields are saved, in the order in which they are declared; properties and other fields are
/// not. One that keeps something in another form implements these hooks.
/// </summary>
public interface IRecordHooks
{
    /// <summary>Before its fields are written.</summary>
    void OnBeforeSerialize() { }

    /// <summary>When all its fields have been read.</summary>
    void OnAfterDeserialize() { }
}
