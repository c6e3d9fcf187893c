using Orb.Bingo.Casino;
using Orb.Common.Chat.Command;
using Orb.Common.Client;

namespace Orb.Common.Chat;

/// <summary>Lets a tester choose where the reels of the open slot machine stop next.</summary>
public class ChatCommandSetStops(Lazy<ICasinoManager> _casinoManager) : ChatCommand(["setStops"],
    ["/setstops {stop0value}, {stop1value}, {stop2value}"], "Set stops for current opened slot casino game.")
{
    public override bool IsAvailable => Env.GetBoolean("PERMISSION_SLOTS_CAN_SET_STOPS", suppressWarning: true);

    protected override void Run(string[] words)
    {
        var stops = new List<int>();
        foreach (var word in words.Select(w => w.Trim(',')).Where(w => w != ""))
            if (int.TryParse(word, out var stop)) stops.Add(stop);
            else
            {
                ReplyWithUsages("Could not parse stops as int");
                return;
            }
        Set([.. stops]);
    }

    public void Action(int[] stops)
    {
        Messages.Clear();
        Set(stops);
    }

    void Set(int[] stops)
    {
        if (_casinoManager.Value.CurrentGame is not Bingo.Casino.Slots.Slots { SlotMachine: not null } slots)
        {
            Reply("Current opened casino game is not slots so command will not work");
            return;
        }
        var least = slots.GetSlotsId() switch { 7 => 0, 4 => 6, _ => 5 };
        if (stops.Length >= least || stops is [-1, ..]) slots.AddMsg(new CSlotsSetStops(stops));
        else Reply($"You must specify {least} stops separated by space!");
    }
}
