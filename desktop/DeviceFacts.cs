/*
 * Copies facts about the machine into the engine's static Device and connects the clipboard and
 * link opener to SDL. Read runs once at the start, before any message is shown, because the
 * language of that message depends on it. Refresh is called in each frame but looks again only
 * when the time set by the last look has come.
 */
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Tells the engine the facts about this machine, and gives it access to the clipboard and the browser.</summary>
internal static unsafe class DeviceFacts
{
    private const double SecondsBetweenLooks = 30;

    private static double _nextLook;

    public static void Read()
    {
        Device.OperatingSystem = RuntimeInformation.OSDescription;
        Device.Language = PreferredLanguage();
        InputQueue.ReadClipboard = static () => SDL_GetClipboardText() ?? "";
        InputQueue.WriteClipboard = static text => SDL_SetClipboardText(text);
        Application.LinkOpener = static address =>
        {
            if (!SDL_OpenURL(address.AbsoluteUri)) Log.Warning($"[{nameof(DeviceFacts)}] no browser answered; {SDL_GetError()}");
        };
        Look();
    }

    /// <summary>Looks up the facts that change while the game runs, from time to time.</summary>
    public static void Refresh()
    {
        if (Clock.RealSeconds >= _nextLook) Look();
    }

    private static void Look()
    {
        _nextLook = Clock.RealSeconds + SecondsBetweenLooks;
        int percent;
        var state = SDL_GetPowerInfo(null, &percent);
        bool hasBattery = state is not (SDL_PowerState.SDL_POWERSTATE_NO_BATTERY or SDL_PowerState.SDL_POWERSTATE_UNKNOWN or SDL_PowerState.SDL_POWERSTATE_ERROR);
        // A charge of 57 percent becomes 0.57. Without a battery, or when SDL reports a negative
        // percentage for an unknown charge, the value is -1.
        Device.Battery = hasBattery && percent >= 0 ? percent / 100f : -1;
        Device.HasNetwork = NetworkInterface.GetIsNetworkAvailable();
    }

    private static string PreferredLanguage()
    {
        using var locales = SDL_GetPreferredLocales();
        // Only the first locale counts, so a list of "en" and then "ko" gives English.
        string? code = locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((IntPtr)locales[0].language) : null;
        return code == "ko" ? "Korean" : "English";
    }
}
