namespace Verdanova.World;

/// <summary>
/// Lets a record convert values that are saved in a different form. A record is a class whose public fields are saved, in the
/// order in which they are declared. Properties and all other fields are not saved.
/// </summary>
public interface IRecordHooks
{
    /// <summary>Called before the fields are saved.</summary>
    void OnBeforeSerialize() { }

    /// <summary>Called when all fields have been loaded.</summary>
    void OnAfterDeserialize() { }
}
