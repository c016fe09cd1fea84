extern alias Icons;

using Icons::Material.Icons;

namespace Verdanova.Game;

// The medals of the achievements.
public static partial class Pictures
{
    static readonly (string Name, MaterialIconKind Kind)[] medals =
    [
        ("The rarest metal", MaterialIconKind.DiamondStone),
        ("Oh, he said", MaterialIconKind.PackageVariantClosed),
        ("Gotham", MaterialIconKind.LockOutline),
        ("Is the satellite ready", MaterialIconKind.RocketLaunchOutline),
        ("The most effective way to warm up", MaterialIconKind.WhiteBalanceSunny),
        ("God's snowball", MaterialIconKind.Snowflake),
        ("Corals and corals", MaterialIconKind.Fish),
        ("Care for the next generation", MaterialIconKind.TeddyBear),
        ("Star fans", MaterialIconKind.StarOutline),
        ("Planet Guardian", MaterialIconKind.ShieldStarOutline),
        ("Planet master", MaterialIconKind.CrownOutline),
        ("obsession", MaterialIconKind.CalendarHeart),
        ("Galaxy collector", MaterialIconKind.OrbitVariant),
        ("The most beautiful planet", MaterialIconKind.CameraOutline),
        ("Novice on the road", MaterialIconKind.SchoolOutline),
        ("Abandoned", MaterialIconKind.HomeOffOutline),
        ("Time Traveler", MaterialIconKind.TimerSand),
        ("Let's go and watch the meteor shower", MaterialIconKind.Meteor),
        ("A gifted engineer", MaterialIconKind.Pyramid),
        ("Ecological collapse", MaterialIconKind.LeafOff),
        ("Successfully blocked", MaterialIconKind.ShieldCheck),
        ("It's flooded", MaterialIconKind.HomeFlood),
        ("Assassin League", MaterialIconKind.KnifeMilitary),
    ];

    static IEnumerable<Sprite> CreateMedals() =>
    [
        .. medals.Select(static medal => new Sprite(78, 90, canvas =>
        {
            DrawHexagon(canvas, Color.Lerp(darkColor, gold, 0.3f), Color.Lerp(darkColor, gold, 0.06f), gold);
            canvas.Translate(18, 24);
            canvas.Scale(1.75f);
            canvas.Fill(MaterialIconDataProvider.GetData(medal.Kind), Color.White, gold);
        })
        { Name = medal.Name }),
        new(24, 24, static canvas => canvas.Line("M5 12.5 L10 17.5 L19.5 7", 2, lineColor)) { Name = "AchievementsReceived" },
        new(24, 24, static canvas =>
        {
            const string Pane = "M3 0.5 H21 Q23.5 0.5 23.5 3 V21 Q23.5 23.5 21 23.5 H3 Q0.5 23.5 0.5 21 V3 Q0.5 0.5 3 0.5 Z";
            canvas.Fill(Pane, lineColor.WithAlpha(0.16f), lineColor.WithAlpha(0.06f));
            canvas.Line(Pane, 0.6f, lineColor.WithAlpha(0.5f));
        })
        { Name = "StarterPack_Row", Borders = 5 },
    ];
}
