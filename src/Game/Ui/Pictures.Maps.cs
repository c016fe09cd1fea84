namespace Verdanova.Game;

// What lies on maps.
public static partial class Pictures
{
    static IEnumerable<Sprite> MapTools() =>
    [
        // The middle of two lines that cross the whole screen: it must be seen on ice and on lava.
        new(44, 44, static canvas =>
        {
            const string Ring = "M22 8 A14 14 0 1 1 21.99 8 Z";
            canvas.Line(Ring, 2.6f, Color.Black.WithAlpha(0.35f));
            canvas.Line(Ring, 1.2f, line, glow: 2.5f);
            canvas.Line("M22 3 V11 M22 33 V41 M3 22 H11 M33 22 H41", 1.6f, Color.White);
            canvas.Fill("M22 21 A1 1 0 1 1 21.99 21 Z", Color.White);
        }) { Name = "Crosshairs" },
        new(10, 100, static canvas => canvas.Fill("M0 0 H10 V100 H0 Z", Color.White, Color.Black)) { Name = "Scale_Elevation" },
    ];
}
