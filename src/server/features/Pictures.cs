namespace Orb.Server;

/// <summary>Pictures, and the places where clients leave their logs.</summary>
public sealed class Pictures(Game game) : Feature(game)
{
    public override void Register(Answers on)
    {
        on.File("/images/{name}.png", r => Give("images/" + r.Route("name")));
        on.File("/avatars/{size}/{name}.png", r => Avatar(r.Route("size"), r.Route("name")));
        on.Post("/inputs/{token}", _ => Reply.Ok);
        on.Post("/bulk/{token}", _ => Reply.Ok);
    }

    Reply Give(string name) => Content.Picture(name) is { } file ? Reply.Png(file) : Reply.NotFound;

    /// <summary>The server's own players share some faces.</summary>
    Reply Avatar(string size, string name) => Faces.TryGetValue(name.ToLowerInvariant(), out int face) ? Give($"avatars/{size}/{face}") : Reply.NotFound;

    /// <summary>Read by the web's threads, and so never changed.</summary>
    Dictionary<string, int> Faces => faces ??= Content.Bots.Names.ToDictionary(n => n.ToLowerInvariant(), n => new Bot(0, n, Content).Face);
    Dictionary<string, int>? faces;
}
