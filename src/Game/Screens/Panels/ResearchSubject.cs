namespace Verdanova.Game;

/// <summary>Something that can be researched on the current world.</summary>
public abstract record ResearchSubject
{
    public abstract string Name { get; }
    public abstract string Icon { get; }

    /// <summary>The effects, in one line.</summary>
    public abstract string Benefits { get; }
    public abstract string Description { get; }

    /// <summary>A text that tells the player how to use the subject once it is known.</summary>
    public abstract string UsageHint { get; }
    public abstract double Price { get; }

    /// <summary>The duration of the research. Empty for subjects that are known as soon as they have been paid for.</summary>
    public virtual string Duration => "";
    public abstract bool IsKnown { get; }
    public virtual bool IsUnderWay => false;

    /// <summary>The subject that must be known before this one can be researched, or null.</summary>
    public abstract ResearchSubject? Prerequisite { get; }

    /// <summary>Whether the player can research the subject as soon as they have the money and a free lab.</summary>
    public bool IsAvailable => !IsKnown && Prerequisite is not { IsKnown: false };

    /// <summary>The event to track when the research begins.</summary>
    public abstract TrackedAction TrackedAction { get; }

    protected static QVGame World => AppDelegate.currentGame;

    /// <summary>Starts the research. The price must have been paid, and a lab must be free.</summary>
    public abstract void Begin();
}
