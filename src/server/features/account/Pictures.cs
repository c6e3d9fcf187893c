namespace Orb.Server;

/// <summary>Pictures and pages of the content folder, and the places where clients leave their logs.</summary>
public sealed class Pictures(Game game) : Feature(game)
{
    public override void Register(Answers on)
    {
        on.PlainGet("/images/{name}.png", r => Give("images/" + r.Route("name")));
        on.PlainGet("/orbalt/region_flags/{name}.png", r => Give("region_flags/" + r.Route("name")));
        on.PlainGet("/achievements/{size}/{name}.png", r => Give("achievements/" + r.Route("name")));
        on.PlainGet("/help", r => Page("help", r.Header("Accept-Language") ?? ""));
        on.PlainGet("/help/{page}", r => Page(r.Route("page"), r.Query("lang") ?? r.Header("Accept-Language") ?? ""));
        on.Post("/inputs/{token}", _ => Reply.Ok);
        on.Post("/bulk/{token}", _ => Reply.Ok);
    }

    /// <summary>In the player's language, or else in the browser's first one; English where there is none.</summary>
    Reply Page(string name, string asked)
    {
        foreach (string language in (string[])[asked.ToLowerInvariant()[..Math.Min(2, asked.Length)], "en"])
            if (Content.File("pages", $"{name}.{language}.html") is { } file)
                return Reply.Page(language, File.ReadAllText(file));
        return Reply.NotFound;
    }

    public Reply Give(string name) => Content.File("pictures", name + ".png") is { } file ? Reply.Png(file) : Reply.NotFound;
}
