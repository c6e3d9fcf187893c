using Orb.Bingo.Coins;
using Orb.Bingo.IAP;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>A wheel that is for sale: how much there is to win, and what a spin costs.</summary>
public class SpinShopItem : RectTransformPanel
{
    public const float Wide = 380, High = 600;

    Still picture = null!;
    Label winUpToText = null!;
    Caption winUpToValueText = null!;
    Button buyButton = null!;
    BadgeLook counterLabel = null!;
    [NotCopied] Delay? unlock;
    Action? clicked;

    [Inject(Optional = true)] readonly IWheelOfFortuneManager? manager = null;
    [Inject(Optional = true)] readonly WheelOfFortuneConfig? config = null;

    public static SpinShopItem Build(Node parent, string wheel, string title, bool best)
    {
        var item = new Node(wheel, parent) { SizeDelta = new(Wide, High) }.Add<SpinShopItem>();
        var metal = WheelMetal.Of(wheel);
        Kit.Piece(item.Node, "Booth", (c, r) => FortuneWheel.Booth(c, r, metal, best), 56, ("spin booth", wheel, best));
        item.picture = Kit.Piece(item.Node, "Wheel", static (_, _) => { }).At(Wide / 2 - 170, 38, 340, 340);
        var name = Kit.Sign(item.Node, "Name").At(Wide / 2 - 96, -18, 192, 50);
        Kit.Text(name, "", Fonts.Title, new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950)).Inside(22, 0, 22).Localize(title);
        item.winUpToText = Kit.Text(item.Node, "", Fonts.Heading.At(22),
            new Ink(SkiaSharp.SKColors.White, Edge: metal.Deep.Darker(.6f), EdgeWidth: 3), name: "WinUpTo")
            .At(20, High - 224, Wide - 40, 30);
        var plate = Kit.Sign(item.Node, "Value", 18, bolts: false).At(34, High - 186, Wide - 68, 80);
        item.winUpToValueText = Kit.Caption(plate, "coin", "", Fonts.Amount.At(44), Hue.SunLight, iconSize: 52, gap: 9).Inside(10, 0, 10);
        item.buyButton = Kit.Button(item.Node, "", size: 26, name: "Buy").At(34, High - 90, Wide - 68, 66);
        item.counterLabel = Kit.Badge(item.buyButton.Node, name: "Counter");
        item.buyButton.Clicked += () => item.clicked?.Invoke();
        return item;
    }

    /// <summary>A wheel with its prizes; the best one is on top.</summary>
    internal static Still ShowWheel(Still picture, string wheel, IReadOnlyCollection<WOFSector> of, float radius)
    {
        WheelSector[] sectors =
        [
            .. of.OrderBy(s => s.sortId).Select(s => new WheelSector(CoinsExtensions.MoneyToString(s.value),
                s.bonusType == SectorBonus.Respin ? SectorExtra.Respin : SectorExtra.None))
        ];
        var top = CoinsExtensions.MoneyToString(TopPrize(of));
        var (metal, best, hub) =
            (WheelMetal.Of(wheel), Array.FindIndex(sectors, s => s.Coins == top), Text("LB_WHEEL_OF_FORTUNE_WHEEL_ARROW"));
        return picture.Show((c, r) =>
        {
            if (sectors.Length > 0)
                metal.Paint(c, () => FortuneWheel.Draw(c, r.MidX, r.MidY, radius, sectors, best, won: true, hub));
        }, 24, ("wheel for sale", wheel, radius, hub, string.Join(' ', sectors.Select(s => s.Coins + s.Extra))));
    }

    internal static long TopPrize(IEnumerable<WOFSector> sectors) => sectors.Select(s => s.value).DefaultIfEmpty().Max();

    public void Init(OrbaltProduct? product, IReadOnlyCollection<WOFSector> sectors, Action<string> buy)
    {
        Node.Active = product != null;
        if (product == null) return;
        winUpToText.Text = Text("LB_WHEEL_OF_FORTUNE_WIN_UP_TO");
        winUpToValueText.Text = CoinsExtensions.MoneyToString(TopPrize(sectors));
        var name = product.WheelTypeRaw;
        ShowWheel(picture, name, sectors, 118);
        var wheel = manager?.GetWheelIdByWheelAssetName(name) ?? -1;
        var spins = config?.EnableSpinInventory == true ? manager!.GetNumberOfSpin(wheel) : 0;
        counterLabel.Text = spins > 0 ? "x" + spins : "";
        buyButton.SetText(spins > 0 ? Text("LB_WHEEL_OF_FORTUNE_WHEEL_ARROW") : product.ProductMetadata?.LocalizedPriceString ?? "");
        clicked = spins > 0 ? () => manager!.ShowWheelDialog(wheel, false) : () => Buy(name, buy);
    }

    void Buy(string wheel, Action<string> buy)
    {
        buyButton.Interactable = false;
        buy(wheel);
        unlock?.Cancel();
        unlock = Delay.Call(1, () =>
        {
            if (!Destroyed) buyButton.Interactable = true;
        });
    }

    protected override void OnDestroy() => unlock?.Cancel();
}
