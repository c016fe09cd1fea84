extern alias Icons;

using Icons::Material.Icons;
using SkiaSharp;

namespace Verdanova.Game;

// Icons and emblems. Most are white, so that screens can tint them.
public static partial class Pictures
{
    static readonly (string Name, MaterialIconKind Kind)[] icons =
    [
        ("Icon_Birthrate", MaterialIconKind.BabyCarriage),
        ("Icon_BrokenImage", MaterialIconKind.ImageBrokenVariant),
        ("Icon_Cart", MaterialIconKind.CartOutline),
        ("Icon_Checkmark_Off", MaterialIconKind.CheckboxBlankCircleOutline),
        ("Icon_Checkmark_On", MaterialIconKind.CheckCircleOutline),
        ("Icon_ConstructionCost", MaterialIconKind.HomePercent),
        ("Icon_ConstructionTime", MaterialIconKind.HomeClock),
        ("Icon_Consumption", MaterialIconKind.SilverwareForkKnife),
        ("Icon_Credits", MaterialIconKind.CashMultiple),
        ("Icon_Culture", MaterialIconKind.DramaMasks),
        ("Icon_Delete", MaterialIconKind.TrashCanOutline),
        ("Icon_Flag", MaterialIconKind.FlagVariant),
        ("Icon_Genetics", MaterialIconKind.Dna),
        ("Icon_Government", MaterialIconKind.BankOutline),
        ("Icon_Habitations", MaterialIconKind.HomeCity),
        ("Icon_Hurry", MaterialIconKind.FastForward),
        ("Icon_Moon", MaterialIconKind.MoonWaningCrescent),
        ("Icon_Natives", MaterialIconKind.Tent),
        ("Icon_Outpost", MaterialIconKind.Pickaxe),
        ("NativeMission_Stealth", MaterialIconKind.Incognito),
        ("NativeMission_Diplomacy", MaterialIconKind.Handshake),
        ("NativeMission_Conquest", MaterialIconKind.SwordCross),
        ("Icon_Pin_Off", MaterialIconKind.PinOutline),
        ("Icon_Pin_On", MaterialIconKind.Pin),
        ("Icon_Reload", MaterialIconKind.Refresh),
        ("Icon_Satellites", MaterialIconKind.SatelliteVariant),
        ("Icon_Slipped", MaterialIconKind.CloseCircleOutline),
        ("Satellite_0", MaterialIconKind.Elevator),
        ("Satellite_1", MaterialIconKind.SunWireless),
        ("Satellite_2", MaterialIconKind.Barley),
        ("Satellite_3", MaterialIconKind.School),
        ("Satellite_4", MaterialIconKind.Radar),
        ("Satellite_5", MaterialIconKind.ShieldStar),
        ("Icon_Stats", MaterialIconKind.ChartLine),
        ("Icon_Science", MaterialIconKind.FlaskOutline),
        ("Icon_UpgradeCost", MaterialIconKind.TagArrowUp),
        ("Icon_UpgradeTime", MaterialIconKind.TimerPlus),
        ("Icon_Zevize", MaterialIconKind.HeadCogOutline),
        ("Icon_Zorazovod", MaterialIconKind.SpaceStation),
        ("zorazovod", MaterialIconKind.SpaceStation),
        ("corvane", MaterialIconKind.Domain),
        ("verdanova", MaterialIconKind.Web),
        ("taptap", MaterialIconKind.ForumOutline),
        ("baidu", MaterialIconKind.BookOpenVariant),
        ("Cutegirl", MaterialIconKind.BookHeart),
        ("advertisementUI", MaterialIconKind.PlayBoxOutline),
        ("Zone_0", MaterialIconKind.Thermometer),
        ("Zone_1", MaterialIconKind.Gauge),
        ("Zone_2", MaterialIconKind.WeatherWindy),
        ("Zone_3", MaterialIconKind.Water),
        ("Zone_4", MaterialIconKind.Leaf),
        ("Zone_5", MaterialIconKind.AccountGroup),
    ];

    /// <summary>Icons that are only outlines, for things that are switched off.</summary>
    static readonly (string Name, MaterialIconKind Kind)[] hollowIcons =
    [
        ("Icon_Moon_Outline", MaterialIconKind.MoonWaningCrescent),
        ("Icon_Outpost_Outline", MaterialIconKind.Pickaxe),
    ];

    /// <summary>The emblems of the factions, in the order of <see cref="QVFaction"/>.</summary>
    static readonly (MaterialIconKind Kind, Color Color)[] emblems =
    [
        (MaterialIconKind.Sprout, Color.FromBytes(128, 232, 150)),
        (MaterialIconKind.Anvil, Color.FromBytes(255, 158, 110)),
        (MaterialIconKind.Earth, Color.FromBytes(129, 205, 255)),
        (MaterialIconKind.WeatherSunsetUp, Color.FromBytes(255, 214, 120)),
        (MaterialIconKind.Atom, Color.FromBytes(196, 170, 255)),
    ];

    /// <summary>Returns the outline of a faction's emblem, in a square of 24 units, and its color.</summary>
    public static (string Outline, Color Color) EmblemOf(QVFaction faction) =>
        (MaterialIconDataProvider.GetData(emblems[(int)faction].Kind), emblems[(int)faction].Color);

    static IEnumerable<Sprite> CreateIcons() =>
    [
        .. icons.Select(icon => CreateIcon(icon,
            static (canvas, outline) => canvas.Fill(outline, Color.White, Color.White.WithAlpha(0.7f)))),
        .. hollowIcons.Select(icon => CreateIcon(icon, static (canvas, outline) => canvas.Line(outline, 0.8f, Color.White))),
    ];

    static Sprite CreateIcon((string Name, MaterialIconKind Kind) icon, Action<SKCanvas, string> draw) =>
        new(24, 24, canvas => draw(canvas, GetIconOutline(icon.Kind))) { Name = icon.Name };

    /// <summary>
    /// Returns the outline of an icon. For the pickaxe, this includes a piece that joins the handle to the head, because the gap
    /// between them would be visible at large sizes.
    /// </summary>
    static string GetIconOutline(MaterialIconKind kind) =>
        MaterialIconDataProvider.GetData(kind)
            + (kind == MaterialIconKind.Pickaxe ? "M14.7 10.7 L13.3 9.3 L14.81 7.79 L16.21 9.19 Z" : "");

    static IEnumerable<Sprite> CreateEmblems() => emblems.Select(static (emblem, faction) => new Sprite(60, 60, canvas =>
    {
        const string Ring = "M30 4 A26 26 0 1 1 29.9 4 Z";
        canvas.Fill(Ring, emblem.Color.WithAlpha(0.28f), emblem.Color.WithAlpha(0.04f));
        canvas.Line(Ring, 1.2f, emblem.Color, glow: 4);
        canvas.Translate(14.4f, 14.4f);
        canvas.Scale(1.3f);
        canvas.Fill(MaterialIconDataProvider.GetData(emblem.Kind), Color.Lerp(emblem.Color, Color.White, 0.5f), emblem.Color);
    })
    { Name = $"Faction_{faction}" });
}
