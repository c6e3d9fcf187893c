namespace Orb.Server;

/// <summary>Mail that a local server can't send: each letter becomes a file in the folder "outbox" of the server's data.</summary>
public sealed class Outbox(Game game) : Feature(game)
{
    public void Write(string to, string subject, string text)
    {
        Directory.CreateDirectory(Game.Addresses.Outbox);
        string file = Path.Combine(Game.Addresses.Outbox, $"{DateTime.UtcNow:yyyyMMdd-HHmmss}-{Guid.NewGuid():N}.txt");
        Files.Write(file, $"To: {to}\nSubject: {subject}\n\n{text}\n");
    }
}
