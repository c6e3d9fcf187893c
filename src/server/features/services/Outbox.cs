namespace Orb.Server;

/// <summary>Mail that a local server can't send: each letter becomes a file in the folder "outbox" of the server's data.</summary>
public sealed class Outbox(Game game) : Feature(game)
{
    /// <param name="letter">Key of its subject; that of its text is the same with _TEXT.</param>
    public void Write(string to, string language, string letter, string name, string link = "")
    {
        string text = Text(language, letter + "_TEXT").Replace("<name>", name).Replace("<link>", link);
        Directory.CreateDirectory(Game.Addresses.Outbox);
        string file = Path.Combine(Game.Addresses.Outbox, $"{DateTime.UtcNow:yyyyMMdd-HHmmss}-{Guid.NewGuid():N}.txt");
        Files.Write(file, $"To: {to}\nSubject: {Text(language, letter)}\n\n{text}\n");
    }
}
