namespace com.orbalt.common.nio.cmd.data;

public class BoardGameMap : IRecord
{
    public long id, diceThrowPrice, nextMapId;
    public Tile[]? tiles;
    public short lastTileIndex;
    public string? assetName, tileLayout;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref diceThrowPrice); c.F(ref nextMapId); c.List(ref tiles); c.F(ref lastTileIndex); c.F(ref assetName);
        c.F(ref tileLayout);
    }

    public class Tile : IRecord
    {
        public long id, valueMin, valueMax;
        public short index;
        public TileType type;
        public string? assetName;

        public void Fields(Codec c)
        {
            c.F(ref id); c.F(ref index); c.Enum(ref type); c.F(ref valueMin); c.F(ref valueMax); c.F(ref assetName);
        }
    }

    public enum TileType
    {
        unknown = 0, empty = 1, dicePower = 2, diceThrow = 3, moveForward = 4, moveBackward = 5, coins = 6, stamps = 7, booklets = 8,
        gameShopProduct = 10, vouchers = 11, wofSpins = 12,
    }
}
