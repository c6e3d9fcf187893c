namespace Orb.Server;

/// <summary>Pictures and pages of the content folder, and the places where clients leave their logs.</summary>
public sealed class Pictures(Game game) : Feature(game)
{
    public override void Register(Answers on)
    {
        on.PlainGet("/images/{name}.png", r => Give("images/" + r.Route("name")));
        on.PlainGet("/achievements/{size}/{name}.png", r => Give("achievements/" + r.Route("name")));
        on.PlainGet("/help/{page}", r => Page(r.Route("page"), r.Query("lang") ?? r.Header("Accept-Language")) is { } file ? new Reply(200, "text/html; charset=utf-8", [], file) : Reply.NotFound);
        on.Post("/inputs/{token}", _ => Reply.Ok);
        on.Post("/bulk/{token}", _ => Reply.Ok);
    }

    /// <summary>In the player's language, or else in the browser's first one; English where there is none.</summary>
    string? Page(string name, string? language) =>
        (language is { Length: > 1 } ? Content.File("pages", $"{name}.{language[..2].ToLowerInvariant()}.html") : null) ?? Content.File("pages", name + ".html");

    public Reply Give(string name) => Content.File("pictures", name + ".png") is { } file ? Reply.Png(file) : Reply.NotFound;
}
