using System.Text.Json;

namespace Orb.Server;

/// <summary>
/// One part of the game: what it answers, tells by itself and keeps. A class that derives from this one is found at
/// the start, with nothing else to register. Everything in it runs on the game's thread.
/// </summary>
public abstract class Feature(Game game)
{
    protected Game Game { get; } = game;
    protected Content Content => Game.Content;
    protected Database Db => Game.Db;
    protected Accounts Accounts => Game.Accounts;
    protected Ledger Ledger => Game.Ledger;

    /// <summary>What the server itself says, in the language of whoever hears it.</summary>
    protected string Text(Connection to, string key) => Text(to.Language, key);
    protected string Text(string? language, string key) => Content.TextsIn(language)[key];

    /// <summary>Appears for a while at the edge of the screen.</summary>
    protected static SAnnouncement Notice(string title, string text)
        => new() { announcementJson = JsonSerializer.Serialize(new { type = "toaster", title, description = text }) };

    /// <summary>Tables of its own: CREATE TABLE IF NOT EXISTS …</summary>
    public virtual string? Tables => null;

    /// <summary>Smaller numbers speak first when a player signs in.</summary>
    public virtual int Order => 0;

    /// <summary>Names the messages, web addresses and console commands that it answers.</summary>
    public virtual void Register(Answers on) { }

    /// <summary>Everything is there; the first client may come.</summary>
    public virtual void Start() { }

    /// <summary>Settings of the client that aren't the same for everybody. Nobody has signed in yet if there is no player.</summary>
    public virtual void Parameters(Player? player, IDictionary<string, string> values) { }

    /// <summary>The credential was right; the client is about to load.</summary>
    public virtual void SignedIn(Player player) { }

    /// <summary>The client has loaded and now hears about everything that it shows first.</summary>
    public virtual void Loaded(Player player) { }

    /// <summary>The client knows that everything is there. What it would drop or misread while loading comes now.</summary>
    public virtual void Entered(Player player) { }

    /// <summary>Somebody takes what he has earned. False when the reward is none of this feature's; else it has answered him.</summary>
    public virtual bool Claim(Player player, long reward) => false;

    public virtual void Left(Player player) { }
}
