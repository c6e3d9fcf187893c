namespace Orb.Server;

/// <summary>Who answers what: messages by their id, web requests by their path, console commands by their name.</summary>
public sealed class Answers
{
    /// <param name="MaxBody">Bytes that a request may bring.</param>
    /// <param name="PlainHere">May come without encryption from this machine itself.</param>
    internal sealed record WebAnswer(
        string Method,
        string Path,
        bool Plain,
        Func<WebRequest, Task<Reply>> Give,
        int MaxBody = WebServer.MaxBody,
        bool PlainHere = false);

    internal sealed record Command(string Name, string Help, Func<string[], string> Run);

    readonly Dictionary<short, Action<Connection, Msg>> messages = [];
    readonly Dictionary<short, Action<Connection, Msg>> refusals = [];
    internal List<WebAnswer> Web { get; } = [];
    internal SortedDictionary<string, Command> Commands { get; } = [];

    /// <summary>A message that counts only from a player who has signed in.</summary>
    public void Player<T>(short id, Action<Player, T> answer) where T : Msg => Anyone<T>(id, (from, msg) =>
    {
        if (from.Player is { } player) answer(player, msg);
    });

    /// <summary>A message that counts only from the operator's own people. Any client can send it.</summary>
    public void Staff<T>(short id, Action<Player, T> answer) where T : Msg => Player<T>(id, (player, msg) =>
    {
        if (player.Account.Staff != Server.Staff.None) answer(player, msg);
        else OrbLog.LogWarning(ServerLog.Network, "{0} has no right to send {1}", player.Name, id);
    });

    /// <summary>The same, for a message without fields.</summary>
    public void Player(short id, Action<Player> answer) => Player<Msg>(id, (player, _) => answer(player));

    /// <summary>A message that counts before the sign-in too.</summary>
    /// <param name="atMost">How often one connection may send it, where the answer is expensive and nobody needs it often.</param>
    public void Anyone<T>(short id, Action<Connection, T> answer, int atMost = int.MaxValue) where T : Msg => messages.Add(id,
        (from, msg) =>
        {
            if (atMost < int.MaxValue && !from.Note<Counts>().Allows(id, atMost))
            {
                from.Drop($"asks for {id} again and again");
                return;
            }
            // The id of a single value is in its body, and could be put on any kind of value.
            if (msg is T expected) answer(from, expected);
            else OrbLog.LogWarning(ServerLog.Network, "{0}: message {1} has the wrong form", from.From, id);
        });

    /// <summary>For requests whose clients wait for an answer: what they hear when it can't be given, as with a full disk.</summary>
    public void Refusal(short id, Action<Connection, Msg> refuse) => refusals.Add(id, refuse);

    /// <summary>The same where the protocol has no refusal. The client closes its window, comes back and can ask again.</summary>
    public void NoRefusal(short id) => Refusal(id, (from, _) => from.Drop($"{id} can't be answered"));

    internal void Fail(Connection from, Msg msg)
    {
        if (refusals.TryGetValue(msg.MessageId, out var refuse)) refuse(from, msg);
    }

    sealed class Counts
    {
        readonly Dictionary<short, int> counts = [];

        public bool Allows(short id, int atMost) => (counts[id] = counts.GetValueOrDefault(id) + 1) <= atMost;
    }

    public void Anyone(short id, Action<Connection> answer) => Anyone<Msg>(id, (from, _) => answer(from));

    /// <summary>A web request, answered on the game's thread.</summary>
    public void Get(string path, Func<WebRequest, Reply> answer) => Request("GET", path, answer);
    public void Post(string path, Func<WebRequest, Reply> answer) => Request("POST", path, answer);
    public void Put(string path, Func<WebRequest, Reply> answer) => Request("PUT", path, answer);
    public void Delete(string path, Func<WebRequest, Reply> answer) => Request("DELETE", path, answer);

    /// <summary>The same, but it may also come without encryption: nothing in it is a secret.</summary>
    public void PlainGet(string path, Func<WebRequest, Reply> answer) => Request("GET", path, answer, plain: true);

    /// <summary>
    /// What the links in letters lead to. A browser on this machine needs no encryption, and knows no certificate of this server's.
    /// </summary>
    public void LetterGet(string path, Func<WebRequest, Reply> answer)
        => Web.Add(new WebAnswer("GET", path, false, r => r.Game.Thread.Run(() => answer(r)), PlainHere: true));
    public void SlowLetterPost(string path, Func<WebRequest, Task<Reply>> answer)
        => Web.Add(new WebAnswer("POST", path, false, answer, PlainHere: true));

    /// <summary>A web request with slow work in it. It comes on a thread of the web: the game is reached through its own.</summary>
    public void SlowPost(string path, Func<WebRequest, Task<Reply>> answer, int maxBody = WebServer.MaxBody)
        => Web.Add(new WebAnswer("POST", path, false, answer, maxBody));
    public void SlowPlainGet(string path, Func<WebRequest, Reply> answer)
        => Web.Add(new WebAnswer("GET", path, true, r => Task.Run(() => answer(r))));
    public void SlowPut(string path, Func<WebRequest, Task<Reply>> answer) => Web.Add(new WebAnswer("PUT", path, false, answer));

    void Request(string method, string path, Func<WebRequest, Reply> answer, bool plain = false) =>
        Web.Add(new WebAnswer(method, path, plain, r => r.Game.Thread.Run(() => answer(r))));

    /// <summary>A command of the server's console, with a line of help.</summary>
    public void Console(string name, string help, Func<string[], string> run) => Commands.Add(name, new Command(name, help, run));

    internal void Answer(Connection from, Msg msg)
    {
        bool answered = messages.TryGetValue(msg.MessageId, out var answer);
        if (Traffic.IsShown) Traffic.Show($"{from} > {msg.ToLogText()}{(answered ? "" : ", which nobody answers")}");
        answer?.Invoke(from, msg);
    }
}
