using System.Diagnostics;
using System.Net.NetworkInformation;

namespace Oathfield.Engine;

/// <summary>What the game asks of the machine it runs on. Without a live window nothing leaves the stage.</summary>
public static class App
{
    /// <summary>When the game closes, while its scene still stands, with the seconds since its start.</summary>
    public static event Action<float> Ending
    {
        add => State.Ending += value;
        remove => State.Ending -= value;
    }

    /// <summary>The user's language as a tag such as "de" or "zh-TW".</summary>
    public static string SystemLanguage
    {
        get => State.Language;
        set => State.Language = value;
    }

    /// <summary>Whether developer keys and commands work: the game was started with --developer.</summary>
    public static bool Developer
    {
        get => State.Developer;
        set => State.Developer = value;
    }

    public static string Clipboard
    {
        // A clipboard that holds no text gives null.
        get => Stage.IsLive ? Raylib_cs.Raylib.GetClipboardText_() ?? "" : State.Clipboard;
        set
        {
            State.Clipboard = value;
            if (Stage.IsLive)
            {
                Raylib_cs.Raylib.SetClipboardText(value);
            }
        }
    }

    /// <summary>Whether the machine has a network at all; no request is made. A test may say so itself.</summary>
    public static bool NetworkReachable
    {
        get => State.Reachable ?? NetworkInterface.GetIsNetworkAvailable();
        set => State.Reachable = value;
    }

    public static bool IsQuitting => State.Quitting;

    /// <summary>The address that was last opened.</summary>
    public static string? LastLink => State.LastLink;

    private static AppState State => Stage.Get<AppState>();

    /// <summary>Closes the game after this tick.</summary>
    public static void Quit() => State.Quitting = true;

    /// <summary>Opens a web address in the user's browser. Anything else, the empty text included, does nothing.</summary>
    public static void OpenLink(string? link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            return;
        }

        State.LastLink = address.AbsoluteUri;
        if (!Stage.IsLive)
        {
            return;
        }

        try
        {
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Warning($"No browser opened {address}: {error.Message}");
        }
    }

    internal static void AnnounceEnd()
    {
        Stage.Current.Raise(State.Ending, Time.RealNow);
        State.Ending = null;
    }

    private sealed class AppState
    {
        public string Language = "en";
        public string Clipboard = "";
        public string? LastLink;
        public Action<float>? Ending;
        public bool? Reachable;
        public bool Developer;
        public bool Quitting;
    }
}
