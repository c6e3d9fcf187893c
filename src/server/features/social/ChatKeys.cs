namespace Orb.Server;

/// <summary>The key with which a signed-in player opens the chat.</summary>
public sealed class ChatKeys(Game game) : Feature(game)
{
    readonly Dictionary<string, Player> keys = [];

    // Whoever asks again has perhaps only now received the first answer, and shows that one.
    public override void Register(Answers on) => on.Player(Protocol.C_REQ_CHAT_KEY, player =>
    {
        string? key = keys.FirstOrDefault(k => k.Value == player).Key;
        if (key == null) keys[key = Secrets.New()] = player;
        player.Send(new Msg.Str(Protocol.S_ACK_CHAT_KEY, key));
    });

    /// <summary>Whose key it is.</summary>
    public Player? Owner(string key) => keys.GetValueOrDefault(key);

    public override void Left(Player player)
    {
        foreach (var (key, _) in keys.Where(k => k.Value == player).ToList()) keys.Remove(key);
    }
}
