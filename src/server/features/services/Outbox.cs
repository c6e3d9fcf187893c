using System.Net;
using System.Text.RegularExpressions;

namespace Orb.Server;

/// <summary>
/// Mail that a local server can't send: each letter becomes a file in the folder "outbox" of the server's data, and a page for the browser
/// of whoever plays on this machine.
/// </summary>
public sealed partial class Outbox(Game game) : Feature(game)
{
    public override void Register(Answers on) => on.LetterGet("/letters/{name}", Show);

    /// <param name="letter">Key of its subject; that of its text is the same with _TEXT.</param>
    public void Write(string to, string language, string letter, string name, string link = "")
    {
        string text = Text(language, letter + "_TEXT").Replace("<name>", name).Replace("<link>", link);
        Directory.CreateDirectory(Game.Addresses.Outbox);
        string id = $"{DateTime.UtcNow:yyyyMMdd-HHmmss}-{Guid.NewGuid():N}";
        Files.Write(FileOf(id), $"To: {to}\nSubject: {Text(language, letter)}\n\n{text}\n");
        Game.LetterWritten?.Invoke(new Uri(Game.Addresses.Letters, "letters/" + id));
    }

    string FileOf(string id) => Path.Combine(Game.Addresses.Outbox, id + ".txt");

    /// <summary>Nobody can guess a letter's name.</summary>
    Reply Show(WebRequest request)
    {
        string id = request.Route("name");
        if (!Name().IsMatch(id) || !File.Exists(FileOf(id))) return Reply.NotFound;
        string text = Link().Replace(WebUtility.HtmlEncode(File.ReadAllText(FileOf(id))), "<a href=\"$0\">$0</a>");
        return Reply.Page("en", $"<div style=\"white-space:pre-line\">{text}</div>");
    }

    [GeneratedRegex("^[0-9a-f-]+$")] private static partial Regex Name();
    [GeneratedRegex(@"https?://\S+")] private static partial Regex Link();
}
