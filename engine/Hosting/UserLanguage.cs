using System.Runtime.InteropServices;

namespace Oathfield.Engine.Hosting;

/// <summary>
/// Asks the platform for the user's language. The runtime cannot tell: the game runs without cultures, so that numbers read the
/// same everywhere. Only Linux keeps it in the environment.
/// </summary>
internal static unsafe partial class UserLanguage
{
    private const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const int LongestName = 85;

    /// <summary>A tag such as "de" or "zh-TW"; "en" where none is set.</summary>
    public static string Read() => TagOf(OperatingSystem.IsWindows() ? OfWindows() : OperatingSystem.IsMacOS() ? OfMac() : OfEnvironment());

    private static string TagOf(string? locale) =>
        locale?.Split('.', '@')[0] is { } name and not ("" or "C" or "POSIX") ? name.Replace('_', '-') : "en";

    private static string? OfEnvironment() => ((string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        .Select(Environment.GetEnvironmentVariable)
        .FirstOrDefault(value => !string.IsNullOrEmpty(value));

    private static string? OfWindows()
    {
        char* name = stackalloc char[LongestName];
        return LCIDToLocaleName(GetUserDefaultUILanguage(), name, LongestName, 0) > 0 ? new string(name) : null;
    }

    private static string? OfMac()
    {
        const uint Utf8 = 0x08000100;
        byte* name = stackalloc byte[LongestName];
        nint languages = CFLocaleCopyPreferredLanguages();
        if (languages == 0)
        {
            return null;
        }

        bool found = CFArrayGetCount(languages) > 0
            && CFStringGetCString(CFArrayGetValueAtIndex(languages, 0), name, LongestName, Utf8) != 0;
        CFRelease(languages);
        return found ? Marshal.PtrToStringUTF8((nint)name) : null;
    }

    [LibraryImport("kernel32")]
    private static partial ushort GetUserDefaultUILanguage();

    [LibraryImport("kernel32")]
    private static partial int LCIDToLocaleName(uint locale, char* name, int length, uint flags);

    [LibraryImport(CoreFoundation)]
    private static partial nint CFLocaleCopyPreferredLanguages();

    [LibraryImport(CoreFoundation)]
    private static partial nint CFArrayGetCount(nint array);

    [LibraryImport(CoreFoundation)]
    private static partial nint CFArrayGetValueAtIndex(nint array, nint index);

    [LibraryImport(CoreFoundation)]
    private static partial byte CFStringGetCString(nint text, byte* buffer, nint length, uint encoding);

    [LibraryImport(CoreFoundation)]
    private static partial void CFRelease(nint thing);
}
