using Orb.Bingo.Backgrounds;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.Booklets;

public class WindowBookletsInventoryView : WindowView<WindowBookletsInventoryModel>
{
    public const string Template = "Prefabs/BookletInventoryWindow";
    const float Width = 660, Height = 560, Inner = Width - 48, StageHeight = 340, HalfWidth = (Inner - 14) / 2;

    BookletSwipe swipe = null!;
    Caption counter = null!;
    Button shop = null!, missions = null!;

    public Action? OnHelpButtonToggled { get; set; }
    public Action? DailyMissionsEvent { get; set; }
    public Action? GameItemsShopEvent { get; set; }

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowBookletsInventoryView>("", Width, Height);
        var body = view.Look.Content;
        view.swipe = BookletSwipe.Build(body).At(0, 4, Inner, StageHeight).Fill();
        view.counter = Kit.Caption(Kit.Sign(body, "Count", bolts: false).At(16, 350, 132, 52), "booklet", "0", Fonts.Amount.At(27),
            Hue.SunLight, iconSize: 36, name: "Count").Inside(8, 0, 8);
        Kit.IconButton(body, "help", ButtonHue.DarkBlue, () => view.OnHelpButtonToggled?.Invoke(), round: true, name: "Help")
            .At(Inner - 62, 353, 46, 46);
        view.missions = Kit.Button(body, "", ButtonHue.Blue, () => view.DailyMissionsEvent?.Invoke(), "missions", 21, "Missions")
            .At(0, 412, HalfWidth, 56);
        view.shop = Kit.Button(body, "", ButtonHue.Green, () => view.GameItemsShopEvent?.Invoke(), "dauber", 21, "Shop")
            .At(Inner - HalfWidth, 412, HalfWidth, 56);
        return view.Node;
    }

    protected override void OnApplyModel(WindowBookletsInventoryModel model)
    {
        Look.Title = Text("LB_BOOKLET_INVENTORY_TITLE");
        shop.Caption().Text = Text("LB_BOOKLET_INVENTORY_SHOP");
        missions.Caption().Text = Text("LB_BOOKLET_INVENTORY_MISSIONS");
        model.BookletPrice
            .CombineLatest(model.CurrentStampsCount, model.CurrentBookletsCount, (price, stamps, booklets) => (price, stamps, booklets))
            .Subscribe(it =>
            {
                swipe.Show(it.price, it.stamps, it.booklets);
                counter.Text = it.booklets.ToString(System.Globalization.CultureInfo.InvariantCulture);
            }).AddTo(subscriptions);
    }

    [NotCopied] readonly CompositeDisposable subscriptions = [];
    protected override void OnDestroyEvent() => subscriptions.Dispose();

    public void ShowBackground(BackgroundView view) => view.Fill(swipe.Background);

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node);
        var model = node.Get<WindowBookletsInventoryView>()!.Model;
        (model.BookletPrice.Value, model.CurrentStampsCount.Value, model.CurrentBookletsCount.Value) = (10, 7, 3);
    }
}

/// <summary>Booklets in three pictures.</summary>
public class WindowBookletWelcomeView : WindowView<WindowBookletWelcomeModel>
{
    public const string Template = "BookletWelcomeWindow";
    const float Width = 720, Card = 212, Gap = 18;

    readonly Label[] _steps = new Label[3];
    Button _continueButton = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowBookletWelcomeView>("", Width, 470);
        var body = view.Look.Content;
        string[] icons = ["stamp", "booklet", "gift"];
        for (var i = 0; i < 3; i++)
        {
            var x = i * (Card + Gap);
            var stage = Kit.Stage(body, "Step", glow: .8f).At(x, 6, Card, 190);
            Kit.Icon(stage, icons[i], shadow: true).Centred(Card / 2, 95, 118);
            Kit.Text(Kit.Sign(body, "Number", 18, bolts: false).At(x + Card / 2 - 19, 178, 38, 38), $"{i + 1}", Fonts.Heading,
                Hue.SunLight);
            view._steps[i] = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Words").At(x + 6, 226, Card - 12, 74);
            if (i > 0) Kit.Icon(body, "next", name: "Arrow").Centred(x - Gap / 2, 100, 40);
        }
        view._continueButton = Kit.Button(body, "", ButtonHue.Green, view.InitiateWindowClosing, size: 23, name: "Continue");
        view._continueButton.Node.Dock(.5f, 0, 0, 0, 280, 58);
        return view.Node;
    }

    protected override void OnApplyModel(WindowBookletWelcomeModel model)
    {
        Look.Title = Text("LB_BOOKLET_WELCOME_DIALOG_TITLE");
        string[] words =
        [
            "LB_BOOKLET_WELCOME_DIALOG_STEP1_DESCRIPTION", "LB_BOOKLET_WELCOME_DIALOG_STEP2_DESCRIPTION",
            "LB_BOOKLET_WELCOME_DIALOG_STEP3_DESCRIPTION"
        ];
        for (var i = 0; i < words.Length; i++) _steps[i].Text = Text(words[i]);
        _continueButton.Caption().Text = Text("LB_CONTINUE");
    }

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node);
}
