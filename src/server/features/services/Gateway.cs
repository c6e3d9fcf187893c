using System.Xml.Linq;

namespace Orb.Server;

/// <summary>
/// The longer way of answering: the client is sent to the web with a one-time ticket, and finds the answer there.
/// Answers carry credentials, so a ticket can't be guessed and counts once.
/// </summary>
public sealed class Gateway(Game game) : Feature(game)
{
    static readonly TimeSpan Life = TimeSpan.FromMinutes(2);

    readonly Dictionary<string, (XElement Answer, Action? Fetched)> answers = [];

    /// <summary>0: the client's version can't be played any more. 1: there is a newer one. 2: it is the newest.</summary>
    (int Result, string? News) version = (2, null);

    public override void Register(Answers on)
    {
        on.Get("/scripts/gameserver/ingamecom.php", Fetch);
        on.Console("version", "version 0|1|2 [TEXT]: demands a newer client, offers one, or neither", words =>
        {
            version = (int.Parse(words[0]), string.Join(' ', words.Skip(1)));
            return "From the next start on.";
        });
    }

    Reply Fetch(WebRequest request)
    {
        string? language = request.Query("lang");
        if (request.Query("action") == "iosCheckVersion")
            return Reply.Xml(Response(Action("checkVersionResult", ("result", version.Result),
                ("headerText", Text(language, "LB_SERVER_NEWS")), ("title", Text(language, "LB_SERVER_NEWER_VERSION")),
                ("bodyText", version.News))));
        // Clients come by themselves when their next daily gift is due.
        if (request.Query("ticket") is not { } ticket) return Reply.Xml(Response(Game.Feature<Calendar>().Invitation));
        // Whoever comes again finds nothing more to do.
        if (!answers.Remove(ticket, out var kept)) return Reply.Xml(Response());
        kept.Fetched?.Invoke();
        return Reply.Xml(kept.Answer);
    }

    /// <param name="request">The id of the message that is answered.</param>
    public void Answer(Connection to, short request, params XElement[] actions) => Answer(to, request, null, actions);

    /// <param name="fetched">The client has come for the answer.</param>
    public void Answer(Connection to, short request, Action? fetched, params XElement[] actions)
    {
        string ticket = Secrets.New();
        answers[ticket] = (Response(actions), fetched);
        Game.Thread.After(Life, () => answers.Remove(ticket));
        to.Send(new SIngamecomCall { parentMsgID = request, url = "ticket=" + ticket });
    }

    public static XElement Action(string type, params (string Name, object? Value)[] fields) =>
        new("action", new XElement("type", type), fields.Where(f => f.Value != null).Select(f => new XElement(f.Name, f.Value)));

    static XElement Response(params XElement[] actions) => new("response", actions);
}
