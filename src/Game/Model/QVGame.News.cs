namespace Verdanova.Game;

// What a world tells the player about itself.
public sealed partial class QVGame
{
    static readonly News
        outpostMelted = new("Outpost Melted", MeltedText, "Icon_Outpost"),
        outpostDrowned = new("Outpost Drowned", DrownedText, "Icon_Outpost"),
        mineMelted = new("Mine Melted", MeltedText, "Icon_Outpost"),
        mineDrowned = new("Mine Drowned", DrownedText, "Icon_Outpost"),
        cityMelted = new("City Melted",
            $"{MeltedText} %@ people were killed, and the city has been completely destroyed."),
        cityDrowned = new("City Drowned",
            $"{DrownedText} Evacuations were underway, but %@ people were unable to escape in time, and were killed. "
            + "The city has been completely destroyed."),
        cityEvacuating = new("City Evacuating",
            "Rising sea levels on %@ have come dangerously close to %@. Evacuations have begun, but if the sea level reaches "
            + "the city, it will be destroyed!"),
        cityThreatened = new("City Threatened",
            "Rising sea levels on %@ are approaching %@. If it gets too close we will try to evacuate as many people as "
            + "possible, but when a city is submerged, it is destroyed. Keep an eye on your sea levels!"),
        cityAbandoned = new("City Abandoned",
            "Your settlers have abandoned %@, leaving only eerie streets and empty homes behind. All facilities have "
            + "automatically ceased operations and, for now, the city is a ghost town."),
        plantsArrived = new("LIFE TAKES ROOT",
            "The first plants have begun to take root on the surface of %@!  Continue your terraforming efforts, and before "
            + "long we'll be able to introduce animal life, including humans.  For now, humanity watches breathlessly as green "
            + "begins to spread across a formerly dead world.", "Zone_4", HasFlare: true),
        plantsGone = new("BIOSPHERE COLLAPSE",
            "As the surface conditions of %@ spin out of control, the planet has been rendered unable to support plant life.  "
            + "Massive die-offs have already begun, and only those plants, animals, and humans already safe in sealed "
            + "habitations are safe.\n\n%@ has become a lifeless rock.", "Zone_4"),
        animalsArrived = new("A NEW WORLD",
            "It's been a long time coming, but %@ is finally capable of supporting human life!  As your settlers take their "
            + "first unaided breaths on the surface of %@, a new era of civilization begins.\n\nAll that remains is to forge "
            + "your people into a thriving community, and declare yourself an independent world.", "Zone_5", HasFlare: true),
        animalsGone = new("ECOLOGICAL COLLAPSE",
            "%@ is in crisis.  As conditions continue to deteriorate, animals and humans alike have become unable to survive "
            + "on the surface.  The survivors huddle in sealed habitations, but if action isn't taken quickly, the next to go "
            + "will be the remaining plantlife all across the planet.  By that point, %@ will be a dead world.\n\nAct quickly.",
            "Zone_4"),
        hiddenOceans = new("Hidden Oceans",
            "The water content of %@ is rising significantly. While the planet is still too hot to retain much liquid on the "
            + "surface, this water will rain back down when the temperature is reduced.\n\nKeep an eye on the vapor in your "
            + "atmosphere, and make sure it doesn't threaten to flood your world when the planet cools!", "Zone_3");

    const string MeltedText = "%@ has been submerged beneath lava on the melting surface of %@!";
    const string DrownedText = "%@ has been submerged beneath the rising sea levels of %@!";

    void Tell(News news, params ReadOnlySpan<string?> values) => AddNotificationPopup(
        QVLocalization.stringForKey(news.Title), QVLocalization.stringForKey(news.Text, values),
        news.Sign ?? factionIcon(), news.HasFlare, news.Sign != null, true);

    /// <param name="Sign">A white one that gets its colour when it is shown. Without any, the faction shows its own.</param>
    sealed record News(string Title, string Text, string? Sign = null, bool HasFlare = false);
}
