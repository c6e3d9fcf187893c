namespace Orb.Server;

/// <summary>Pictures and pages of the content folder, and the places where clients leave their logs.</summary>
public sealed class Pictures(Game game) : Feature(game)
{
    public override void Register(Answers on)
    {
        on.PlainGet("/images/{name}.png", r => Give("images/" + r.Route("name")));
        on.PlainGet("/achievements/{size}/{name}.png", r => Give("achievements/" + r.Route("name")));
        on.PlainGet("/help/{page}", r => Content.File("pages", r.Route("page") + ".html") is { } file ? new Reply(200, "text/html; charset=utf-8", [], file) : Reply.NotFound);
        on.Post("/inputs/{token}", _ => Reply.Ok);
        on.Post("/bulk/{token}", _ => Reply.Ok);
    }

    public Reply Give(string name) => Content.File("pictures", name + ".png") is { } file ? Reply.Png(file) : Reply.NotFound;
}
