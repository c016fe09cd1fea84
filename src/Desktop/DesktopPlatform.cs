using System.Runtime.InteropServices;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Gives the game access to the player's system and to its own window.</summary>
sealed unsafe class DesktopPlatform : SystemPlatform
{
    public Window? Window { get; set; }

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override bool CopyPicture(byte[] png)
    {
        var isCopied = PictureClipboard.Set(png);
        if (!isCopied)
            Log.Warning($"The picture could not be copied to the clipboard: {SDL_GetError()}");
        return isCopied;
    }

    public override string Language
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            if (locales is not { Count: > 0 }) return "en";

            var language = ToText(locales[0].language) ?? "en";
            var country = ToText(locales[0].country);
            return country == null ? language : $"{language}-{country}";

            static string? ToText(byte* utf8) => Marshal.PtrToStringUTF8((nint)utf8);
        }
    }

    public override void OpenUrl(Uri address)
    {
        if (!SDL_OpenURL(address.AbsoluteUri))
            Log.Warning($"The browser could not be opened: {SDL_GetError()}");
    }

    public override void BeginTextInput(Rect area) => Window?.BeginTextInput(area);
    public override void EndTextInput() => Window?.EndTextInput();
    public override void Minimize() => Window?.Minimize();
    public override void Quit() => Window?.Close();
}
