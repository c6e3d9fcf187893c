using System.IO.Compression;

namespace Orb.Server;

/// <summary>
/// Players' reports with the logs of their clients. They come packed and in pieces; whole ones become files in the folder "reports" of
/// the server's data.
/// </summary>
public sealed class BugReports(Game game) : Feature(game)
{
    const int MaxPacked = 16 << 20, MaxText = 64 << 20, Kept = 50;

    /// <summary>What has come so far on one connection.</summary>
    sealed class Pieces
    {
        public readonly MemoryStream Packed = new();
    }

    string Folder => Path.Combine(Path.GetDirectoryName(Game.Addresses.Outbox)!, "reports");

    public override void Register(Answers on) => on.Player<CBugReport>(Protocol.C_BUG_REPORT, Take);

    void Take(Player player, CBugReport m)
    {
        var packed = player.Connection.Note<Pieces>().Packed;
        if (m.pos == 0) packed.SetLength(0);
        if (m.report == null || m.pos != packed.Length || packed.Length + m.report.Length > MaxPacked) return;
        packed.Write(m.report);
        if (!m.complete) return;
        var whole = packed.ToArray();
        packed.SetLength(0);
        packed.Capacity = 0;
        if (m.textSize < 0 || m.textSize > whole.Length) return;
        string heading = $"{player.Name} {m.reportType} {m.email}".Trim();
        Game.Thread.Aside(() => Keep(heading, whole.AsSpan(0, m.textSize).ToArray()),
            file => OrbLog.Log(ServerLog.Network, "A report of {0} lies in {1}", player.Name, Path.GetFileName(file)), () => { });
    }

    string Keep(string heading, byte[] packed)
    {
        Directory.CreateDirectory(Folder);
        foreach (var old in Directory.GetFiles(Folder).Order(StringComparer.Ordinal).SkipLast(Kept - 1)) File.Delete(old);
        // Nobody's name or text leads to a path.
        string file = Path.Combine(Folder, $"{DateTime.UtcNow:yyyyMMdd-HHmmss}-{Guid.NewGuid():N}.txt");
        // Whoever looks into the folder finds whole reports only.
        string beside = file + ".new";
        using (var to = File.Create(beside))
        {
            to.Write(System.Text.Encoding.UTF8.GetBytes(heading + "\n\n"));
            using var text = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
            var buffer = new byte[1 << 16];
            for (int left = MaxText, read; left > 0 && (read = text.Read(buffer, 0, Math.Min(left, buffer.Length))) > 0; left -= read)
                to.Write(buffer, 0, read);
        }
        File.Move(beside, file);
        return file;
    }
}
