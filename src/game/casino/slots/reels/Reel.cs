using Orb.Common.Util;

namespace Orb.Bingo.Casino.Slots;

/// <summary>
/// One reel. A spin leads through a strip made for it: what is on the screen, some symbols of the way there, and the place where
/// the server lets it stop.
/// </summary>
public sealed class Reel : Presenter<ReelView>
{
    readonly int _index, numOfVisibleSymbols;
    readonly sbyte[] normalTiles, freeTiles;
    readonly AbstractSlotMachine machine;
    readonly List<int> workingTiles = [], workingSymbols = [];
    sbyte[] tiles;
    bool tilesChanged;
    int pos;

    public Reel(int index, int rows, sbyte[] normal, sbyte[] free, AbstractSlotMachine machine)
    {
        _index = index;
        numOfVisibleSymbols = rows;
        normalTiles = normal;
        freeTiles = free;
        this.machine = machine;
        tiles = normal;
        view = new Node("reel").Add<ReelView>();
        TakeWindow();
    }

    public int Index => _index;
    int Wrap(int position) => (position % tiles.Length + tiles.Length) % tiles.Length;

    /// <summary>The rows around the stop, and one more above and below them.</summary>
    void AddWindow()
    {
        for (var i = -1; i <= numOfVisibleSymbols; i++) Add(Wrap(pos + i));
    }

    void Add(int position)
    {
        workingTiles.Add(position);
        workingSymbols.Add(tiles[position]);
    }

    void TakeWindow()
    {
        workingTiles.Clear();
        workingSymbols.Clear();
        AddWindow();
    }

    public void InitializeView(Node? animationLayer, bool preserveAspect, SlotsAnimations.MotionBlur blur, int spacing)
    {
        view!.Initialize(numOfVisibleSymbols, animationLayer, this, preserveAspect, blur, spacing);
        onComplete(false);
    }

    public int getTile(int row) => workingSymbols[row + 1];

    public void SetFreeMode(bool on) => setTiles(on ? freeTiles : normalTiles);

    public void setTiles(sbyte[] strip)
    {
        if (tiles == strip) return;
        (tiles, tilesChanged) = (strip, true);
    }

    // ---- spinning

    /// <param name="length">Of the whole strip that will pass.</param>
    public void spin(int stop, int length, bool anticipation, int anticipationIndex)
    {
        view!.stopAnimation();
        pos = Wrap(stop);
        var way = Way(pos, length - 2 * numOfVisibleSymbols - 4);
        AddWindow();
        foreach (var position in way) Add(position);
        Debug("working tiles", workingTiles);
        view.setWorkingSymbols(workingSymbols);
        view.stopAnimation();
        view.spin(anticipation, anticipationIndex);
    }

    void Debug(string what, IEnumerable<int> positions)
    {
        if (machine.Config.PrintSpinDebugInfo)
            OrbLog.Log(LogType.Casino, LogLevel.Debug, "{0}.spin: {1} = {2}", _index, what, string.Join(",", positions));
    }

    /// <summary>
    /// This many positions that lie between the old place and the new one, backwards, and no two alike side by side if possible.
    /// </summary>
    List<int> Way(int stop, int count)
    {
        Debug("tiles", tiles.Select(t => (int)t));
        var start = Wrap(workingTiles[0] - 1);
        if (tilesChanged && tiles.Length > 1)
            do
                start = Random.Shared.Next(tiles.Length);
            while (start == workingTiles[0]);
        tilesChanged = false;
        var source = new List<int>();
        for (var at = start; at != stop || source.Count < count; at = Wrap(at - 1)) source.Add(at);
        Debug("src", source);
        var picks = Pick(source, count, workingTiles[0], Wrap(stop + numOfVisibleSymbols), i => tiles[source[i]]);
        Debug("pick", picks);
        return [.. picks.Select(i => source[i])];
    }

    /// <summary>Places in the source, from its end to its beginning.</summary>
    /// <param name="above">What the first one may not be, for it is on the screen already.</param>
    /// <param name="below">What the last one may not be, for it follows anyway.</param>
    public static List<int> Pick(IReadOnlyList<int> source, int count, int above, int below, Func<int, int> symbol)
    {
        List<int> rest = [.. Enumerable.Range(0, source.Count)], picks = [];
        while (picks.Count < count)
        {
            var i = Random.Shared.Next(rest.Count);
            picks.Add(rest[i]);
            rest.RemoveAt(i);
        }
        picks.Sort();
        if (source[picks[0]] == above) picks[0] = picks[0] > 0 ? picks[0] - 1 : Math.Min(1, source.Count - 1);
        if (source[picks[^1]] == below) picks[^1] = picks[^1] < source.Count - 1 ? picks[^1] + 1 : Math.Max(0, picks[^1] - 1);
        Separate(picks, symbol);
        picks.Reverse();
        return picks;
    }

    /// <summary>Moves what equals a neighbour, as far as there is room between the neighbours.</summary>
    public static void Separate(List<int> picks, Func<int, int> symbol)
    {
        for (var k = 1; k < picks.Count - 1; k++)
        {
            if (symbol(picks[k]) != symbol(picks[k - 1])) continue;
            while (Equal() && picks[k] - 1 > picks[k - 1]) picks[k]--;
            while (Equal() && picks[k] + 1 < picks[k + 1]) picks[k]++;

            bool Equal() => symbol(picks[k]) == symbol(picks[k - 1]) || symbol(picks[k]) == symbol(picks[k + 1]);
        }
    }

    public void onComplete(bool notify)
    {
        TakeWindow();
        view!.setWorkingSymbols(workingSymbols);
        view.showActiveSymbols();
        if (notify) machine.onReelStop(_index);
    }

    // ---- what the view asks for

    public Node getSymbol(int symbol) => machine.getSymbol(symbol, _index);
    public Sprite? getBitmapData(int symbol) => machine.getBitmapData(symbol);
    public int getSymbolWidth() => machine.getSymbolWidth(_index);
    public int getSymbolHeight() => machine.getSymbolHeight(_index);
    public int getReelHeight() => machine.View!.GetHeight(_index);
    public int ReelCount => machine.ReelCount;
    public int SlotID => machine.SlotID;
    public SlotsConfig Config => machine.Config;
    public Node SymbolsCache => machine.View!.SymbolsCacheContainer;
    public Node? createAnticipationMC() => machine.View!.GetAnticipationGO();
}
