namespace Orb.Bingo.Casino.Slots;

// Symbols are made once and then wait in the view's cache for the next reel that needs them.
public abstract partial class AbstractSlotMachine
{
    readonly Dictionary<int, List<Node>> symbols = [];
    readonly Dictionary<int, Sprite?> bitmaps = [];

    public int getSymbolWidth(int reel) => view!.GetWidth(reel);
    public int getSymbolHeight(int reel) => view!.GetHeight(reel) / VisibleSymbolCount;

    protected virtual string GetSymbolName(int id) => $"symbol_slot{SlotID}_{id:00}";
    protected virtual Sprite? GetSymbolImage(int id) => view!.GetSprite(GetSymbolName(id));

    public Node getSymbol(int id, int reel)
    {
        if (!symbols.TryGetValue(id, out var made)) symbols[id] = made = [];
        var symbol = made.Find(s => s.Parent == view!.SymbolsCacheContainer);
        if (symbol == null) made.Add(symbol = CreateSymbol(id, reel));
        resetSymbolState(symbol);
        return symbol;
    }

    protected virtual Node CreateSymbol(int id, int reel)
    {
        Node symbol;
        if (view!.GetSymbolTemplate(GetSymbolName(id)) is { } template) symbol = template.Clone();
        else
        {
            var image = new Node(GetSymbolImage(id)?.Name ?? "symbol").Add<Picture>();
            (image.Sprite, image.KeepAspect) = (GetSymbolImage(id), view.PreserveSymbolsAspectRatio);
            symbol = image.Node;
        }
        symbol.SizeDelta = new(getSymbolWidth(reel), getSymbolHeight(reel));
        symbol.Active = false;
        return symbol;
    }

    static void resetSymbolState(Node symbol)
    {
        symbol.Get<Picture>()!.Enabled = true;
        foreach (var child in symbol.Children) child.Active = false;
        symbol.Scale = System.Numerics.Vector2.One;
        symbol.Active = true;
    }

    public Sprite? getBitmapData(int id) => bitmaps.TryGetValue(id, out var image) ? image : bitmaps[id] = GetSymbolImage(id);

    void ForgetSymbols()
    {
        symbols.Clear();
        bitmaps.Clear();
    }

    public void LockAllSymbolsWithIndex(int symbol)
    {
        foreach (var reel in reelNormal)
            for (var row = 0; row < VisibleSymbolCount; row++)
                if (reel.getTile(row) == symbol)
                    reel.View!.lockSymbol(row);
    }

    public void UnlockAllSymbols()
    {
        foreach (var reel in reelNormal) reel.View!.unlockSymbols();
    }
}
