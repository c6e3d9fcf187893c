using Orb.Common.Chat.Command;
using Orb.Common.Client;

namespace Orb.Common.Chat;

/// <summary>The slot machine that is open, for testers who choose where its reels stop.</summary>
public interface ISlotStops
{
    /// <summary>How many reels the open machine wants at least.</summary>
    int LeastStops { get; }
    void SetStops(int[] stops);
}

/// <summary>Lets a tester choose the next stops of the open slot machine.</summary>
public class ChatCommandSetStops([Inject(Optional = true)] ISlotStops? slots = null) : ChatCommandBase
{
    public override IReadOnlyList<string> Commands => ["setStops"];
    public override string HelpDescription => "Sets the next stops of the open slot machine";
    public override IReadOnlyList<string> Usages => ["/setStops 32 27 32 27 32"];
    public override bool IsAvailable => Env.INSTANCE.getBooleanLegacy("PERMISSION_SLOTS_CAN_SET_STOPS", true, suppressWarning: true);

    public override void Action(string[] parameters) =>
        Action(parameters.Select(p => int.TryParse(p, out var stop) ? stop : (int?)null).TakeWhile(s => s != null).Select(s => s!.Value)
            .ToArray());

    public void Action(int[] stops)
    {
        Messages.Clear();
        if (slots == null) Messages.Add("Current opened casino game is not slots so command will not work");
        else if (stops.Length < slots.LeastStops && !(stops.Length > 0 && stops[0] == -1))
            Messages.Add($"You must specify {slots.LeastStops} stops separated by space!");
        else slots.SetStops(stops);
    }
}
