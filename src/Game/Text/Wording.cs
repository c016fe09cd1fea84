namespace Verdanova.Game;

/// <summary>A text of a table that is known by something shorter.</summary>
sealed record Wording(string Id, string Text);
