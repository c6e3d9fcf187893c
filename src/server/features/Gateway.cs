using System.Xml.Linq;

namespace Orb.Server;

/// <summary>
/// The longer way of answering: the client is sent to the web with a one-time ticket, and finds the answer there.
/// Answers carry credentials, so a ticket can't be guessed and counts once.
/// </summary>
public sealed class Gateway(Game game) : Feature(game)
{
    static readonly TimeSpan Life = TimeSpan.FromMinutes(2);

    readonly Dictionary<string, XElement> answers = [];

    public override void Register(Answers on) => on.Get("/scripts/gameserver/ingamecom.php", Fetch);

    Reply Fetch(WebRequest request)
    {
        if (request.Query("action") == "iosCheckVersion") return Reply.Xml(Response(Action("checkVersionResult", ("result", "2"))));
        return request.Query("ticket") is { } ticket && answers.Remove(ticket, out var answer) ? Reply.Xml(answer) : Reply.NotFound;
    }

    /// <param name="request">The id of the message that is answered.</param>
    public void Answer(Connection to, short request, params XElement[] actions)
    {
        string ticket = Secrets.New();
        answers[ticket] = Response(actions);
        Game.Thread.After(Life, () => answers.Remove(ticket));
        to.Send(new SIngamecomCall { parentMsgID = request, url = "ticket=" + ticket });
    }

    public static XElement Action(string type, params (string Name, object? Value)[] fields) =>
        new("action", new XElement("type", type), fields.Where(f => f.Value != null).Select(f => new XElement(f.Name, f.Value)));

    static XElement Response(params XElement[] actions) => new("response", actions);
}
