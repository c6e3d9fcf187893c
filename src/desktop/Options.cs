using System.CommandLine;
using System.CommandLine.Parsing;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Orb.Desktop;

/// <summary>What can be said at the start.</summary>
sealed record Options
{
    /// <summary>How the program ends when it can't do what was asked.</summary>
    public const int Refused = 2;

    public string? Show { get; init; }
    public string? Language { get; init; }
    public Uri? Rooms { get; init; }
    public X509Certificate2? Trust { get; init; }
    public string? Data { get; init; }
    public string? Picture { get; init; }
    public string? Push { get; init; }
    public string? Link { get; init; }
    public double Seconds { get; init; } = double.PositiveInfinity;
    public bool DesktopPresentation { get; init; }
    public bool Debug { get; init; }
    public bool FullScreen { get; init; }

    /// <summary>Null when there is nothing to run: the code then says how the program ends.</summary>
    public static Options? Read(string[] args, out int code)
    {
        var rooms = new Option<Uri>("--rooms")
        {
            HelpName = "ADDRESS", CustomParser = Address,
            Description = "Plays on the servers in this room list instead of the local one"
        };
        var trust = new Option<X509Certificate2>("--trust")
        {
            HelpName = "FILE", CustomParser = Certificate,
            Description = "Trusts the certificate of a local server that runs on its own; the server prints address and file when it starts"
        };
        var data = new Option<string>("--data") { HelpName = "FOLDER", Description = "Keeps the player's and the server's files there" };
        var language = new Option<string>("--language") { Description = "The language of the game, unless the player has chosen one" };
        language.AcceptOnlyFromAmong("de", "en", "es", "fr");
        var presentation = new Option<string>("--presentation") { Description = "The phone's, or the wide one for large screens" };
        presentation.AcceptOnlyFromAmong("phone", "desktop");
        var fullScreen = new Option<bool>("--fullscreen") { Description = "Fills the screen; F11 and Alt+Enter switch it" };
        var debug = new Option<bool>("--debug") { Description = "F12 opens the developer panel; the console shows the whole log" };
        var show = new Option<string>("--show") { HelpName = "VIEW", Description = "Opens a single view; \"gallery\" has every control" };
        var seconds = new Option<double>("--seconds")
        {
            HelpName = "N", Description = "Ends after that time",
            DefaultValueFactory = _ => double.PositiveInfinity
        };
        var picture = new Option<string>("--picture") { HelpName = "FILE", Description = "Saves a picture of the last frame" };
        picture.Validators.Add(result =>
        {
            if (Path.GetDirectoryName(Path.GetFullPath(result.GetValueOrDefault<string>())) is { } folder && !Directory.Exists(folder))
                result.AddError($"--picture: there is no folder {folder}.");
        });
        var push = new Option<string>("--push") { HelpName = "ID", Description = "As if the player had pressed the button of this notice" };
        var link = new Option<string>("--link") { HelpName = "ADDRESS", Description = "Goes where a link leads: its parameters name it" };
        var command = new RootCommand("Orb Bingo")
            { rooms, trust, data, language, presentation, fullScreen, debug, show, seconds, picture, push, link };

        var said = command.Parse(args);
        code = 0;
        if (said.Errors.Count > 0)
        {
            foreach (var error in said.Errors) Console.Error.WriteLine(error.Message);
            code = Refused;
            return null;
        }
        if (said.Action != null)
        {
            code = said.Invoke();
            return null;
        }
        return new Options
        {
            Rooms = said.GetValue(rooms), Trust = said.GetValue(trust), Data = said.GetValue(data), Language = said.GetValue(language),
            DesktopPresentation = said.GetValue(presentation) == "desktop", FullScreen = said.GetValue(fullScreen),
            Debug = said.GetValue(debug), Show = said.GetValue(show), Seconds = said.GetValue(seconds), Picture = said.GetValue(picture),
            Push = said.GetValue(push), Link = said.GetValue(link),
        };
    }

    static Uri? Address(ArgumentResult said)
    {
        if (Uri.TryCreate(said.Tokens[0].Value, UriKind.Absolute, out var address) && address.Scheme is "http" or "https") return address;
        said.AddError($"--rooms needs an address that begins with http, not \"{said.Tokens[0].Value}\".");
        return null;
    }

    static X509Certificate2? Certificate(ArgumentResult said)
    {
        var file = said.Tokens[0].Value;
        try { return X509CertificateLoader.LoadCertificateFromFile(file); }
        catch (Exception e) when (e is CryptographicException or IOException or UnauthorizedAccessException)
        {
            said.AddError(File.Exists(file) ? $"--trust: {file} is no certificate." : $"--trust: there is no file {file}.");
            return null;
        }
    }
}
