/*
 * Runs the egg hunt: it counts the eggs of each kind, opens drawers in the view and pays the prize
 * once the last pick is known. Entering the mode resets the counts and, for a restored move, opens
 * the drawers again. After that each SetBonus brings one pick. Pick is the single place where
 * counts, memory and view change together for a picked drawer.
 */
using Orb.Common.Client;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Nine drawers with three eggs of each kind. The first kind that is complete brings its prize.</summary>
public sealed class ZuvoDudeBonusGame : AbstractSlotsBonusGame
{
    const int PICK_IN_PROGRESS = 0, Complete = 3;

    /// <summary>The eggs that were seen. It outlives the machine, so that whoever comes back finds each in its drawer.</summary>
    static readonly Dictionary<int, int> lastCombination = [];

    readonly ZuvoDudeSlotMachine _slotMachine;
    /// <summary>
    /// Indexed by kind: 0 brown, 1 white, 2 gold, the same order as the prizes in pickerValues.
    /// </summary>
    int[] eggCount = new int[3];
    bool[] drawerPicked = new bool[9];

    public ZuvoDudeBonusGame(ZuvoDudeSlotMachine machine, Node parent) : base(machine, parent) => _slotMachine = machine;

    ZuvoDudeBonusGameView Drawers => (ZuvoDudeBonusGameView)view!;

    protected override AbstractSlotsBonusGameView CreateViewFromResources(AbstractSlotMachine machine, Node parent)
    {
        var made = Features.Service<ZuvoDudeFactory>().CreateBonusGame(parent);
        made.InitView(machine);
        return made;
    }

    public override void ModeBonuspickerEnter()
    {
        base.ModeBonuspickerEnter();
        (eggCount, drawerPicked) = (new int[3], new bool[9]);
        for (var kind = 0; kind < eggCount.Length; kind++) Drawers.UpdateMarks(kind, 0);
        // Without a move that has at least three prizes, the drawers stay closed and nothing is
        // restored.
        if (_slotMachine.CurrentMove is not { pickerValues: [var brown, var white, var gold, ..] } move) return;
        Drawers.UpdatePrizes(brown, white, gold);
        if (move is SSlotsRestoreMove02 restored) RestoreBonusGame(restored);
    }

    public override void ModeBonuspickerExit()
    {
        // The round is over, so its drawers must not be recalled in the next one.
        lastCombination.Clear();
        base.ModeBonuspickerExit();
    }

    void Pick(int drawer, int kind)
    {
        eggCount[kind]++;
        lastCombination[drawer] = kind;
        Drawers.OpenDrawer(drawer, kind, true);
        Drawers.UpdateMarks(kind, eggCount[kind]);
    }

    public override void SetBonus(int selected, long[] values)
    {
        drawerPicked[selected] = true;
        // While the last value is 0, the first one is the kind just found. Otherwise the values
        // tell the kind for each drawer by its index.
        if (values[^1] == PICK_IN_PROGRESS)
        {
            Pick(selected, (int)values[0]);
            return;
        }
        // The picked drawer was marked above, so it is left out here. If the others add up to 3, 2
        // and 3, the pick must be kind 1, white.
        for (var drawer = 0; drawer < drawerPicked.Length; drawer++)
            if (!drawerPicked[drawer])
            {
                Drawers.OpenDrawer(drawer, (int)values[drawer], false);
                eggCount[values[drawer]]++;
            }
        // All other eggs are known now: the one that was picked completes its kind.
        var won = Array.FindIndex(eggCount, count => count != Complete);
        if (won < 0) return;
        var prize = _slotMachine.CurrentMove!.pickerValues![won];
        _slotMachine.AddWinnings(prize);
        Drawers.PickPhaseDone(prize, won);
        Pick(selected, won);
    }

    public void RestoreBonusGame(SSlotsRestoreMove02 move)
    {
        // A variantCount of 1, 2, 0 becomes the list 0, 1, 1: one entry for each egg found.
        List<int> opened =
                [.. move.picked!.Index().Where(p => p.Item).Select(p => p.Index)],
            found = [.. move.variantCount!.SelectMany((count, kind) => Enumerable.Repeat(kind, count))];
        // Runs backwards because entries are removed on the way. With drawers 0, 4 and 7 open,
        // kinds 0, 1, 1 and only drawer 4 remembered as 1, drawer 4 gets its egg back here; 0 and
        // 7 then receive kinds 0 and 1.
        for (var i = opened.Count - 1; i >= 0; i--)
        {
            var drawer = opened[i];
            if (!lastCombination.TryGetValue(drawer, out var kind)) continue;
            // A remembered kind that the move has no egg left for is dropped, and the drawer is
            // filled from the remaining kinds below.
            if (!found.Remove(kind))
            {
                lastCombination.Remove(drawer);
                continue;
            }
            opened.RemoveAt(i);
            Show(drawer, kind);
        }
        foreach (var (drawer, kind) in opened.Zip(found)) Show(drawer, kind);

        void Show(int drawer, int kind)
        {
            drawerPicked[drawer] = true;
            Pick(drawer, kind);
        }
    }
}
