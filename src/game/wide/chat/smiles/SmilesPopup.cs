using Orb.Common.Chat.Web;
using Orb.Common.Client.gui.scripts;
using Orb.Game.Kit;

namespace Orb.Common.Smiles.Web;

public class SmilesPopup : SmilesDisplay
{
    readonly SmilesManagerWeb _smilesManager;

    public SmilesPopup(SmilesManagerWeb smilesManager, ChatViewWeb chat) : base(smilesManager, chat, smilesManager)
    {
        _smilesManager = smilesManager;
        ((SmilesPopupView)View!).ClickedOutside.OnClickedOutside += OnOuterClick;
        ((SmilesPopupView)View).ClickedOutside.SetExtraRect(chat.InputContainer);
    }

    public void ChangeContainer(Node container, Node input)
    {
        View!.Node.SetParent(container);
        ((SmilesPopupView)View).ClickedOutside.SetExtraRect(input);
    }

    protected override SmilesDisplayView CreateView(params object?[] parameters)
        => SmilesPopupView.Create(((ChatViewWeb)parameters[0]!).SmileyPopupContainer, (SmilesManagerWeb)parameters[1]!);

    public override void OnOuterClick() => _smilesManager.HideSmilesDisplay();

    public override void InsertSmile(Smile smile)
    {
        base.InsertSmile(smile);
        _smilesManager.OfferMostUsed();
    }
}

/// <summary>All smiles in one list, a section for each category. The tabs above lead there and follow it.</summary>
public class SmilesPopupView : SmilesDisplayView
{
    const string Template = "social/chat/SmilesPopup";
    const int Columns = 6;
    const float Width = 308, Height = 306, Cell = 46, Title = 28;

    readonly List<Node> sections = [];
    TabsLook toggles = null!;
    ScrollView scrollPane = null!;
    Toggle? buttonMostUsed;
    bool following;
    [NotCopied] SmilesManagerWeb? smiles;

    public HideIfClickedOutside ClickedOutside { get; private set; } = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = Kit.Sea(null!, "SmilesPopup", 16, .98f);
        node.Dock(.5f, 0, 0, 0, Width, Height);
        var view = node.Add<SmilesPopupView>();
        view.ClickedOutside = node.Add<HideIfClickedOutside>();
        view.toggles = Kit.Tabs(node).Inside(6, 8, 6, 6);
        view.toggles.Changed += view.OnCategorySelect;
        view.scrollPane = Kit.ScrollWindow<ScrollView>(view.toggles.Sheet).Inside(6, 8, 4, 6);
        view.scrollPane.Changed += _ => view.Follow();
        return node;
    }

    public static SmilesPopupView Create(Node container, SmilesManagerWeb smiles)
    {
        var view = Templates.Build(Template, container)!.Get<SmilesPopupView>()!;
        view.smiles = smiles;
        view.Node.Active = false;
        return view;
    }

    public override void Show()
    {
        base.Show();
        if (buttonMostUsed.Exists() && smiles != null) buttonMostUsed.SetWithoutEvent(smiles.MostUsedSmileEnabled);
    }

    // ---- sections

    public override void Clear()
    {
        foreach (var section in sections) section.Destroy();
        sections.Clear();
        toggles.Clear();
        buttonMostUsed = null;
    }

    public override void AddCategory(List<Node> buttons, SmileCategoryBase category)
    {
        // One row of favourites is enough: there is more below.
        var favourites = category is MostUsedSmiles;
        var count = favourites ? Math.Min(buttons.Count, Columns) : buttons.Count;
        for (var i = count; i < buttons.Count; i++) buttons[i].Destroy();
        var top = scrollPane.Content!.Height;
        var section = Kit.Group(scrollPane.Content, category.GetType().Name)
            .At(0, top, Columns * Cell, Title + (count + Columns - 1) / Columns * Cell);
        Kit.Text(section, category.Label, Fonts.Strong.At(16), Hue.Ink, Align.Left, "Title")
            .At(6, 2, favourites ? 118 : 260, Title - 4);
        if (favourites) AddSwitch(section);
        for (var i = 0; i < count; i++)
        {
            buttons[i].SetParent(section);
            buttons[i].At(i % Columns * Cell, Title + i / Columns * Cell, Cell, Cell);
            buttons[i].Find("Icon")?.Inside(5, 5, 5, 5);
        }
        sections.Add(section);
        scrollPane.Content.Height = top + section.Height + 4;
        toggles.Add("", IconOf(category)).Node.GetInChildren<Caption>(true)!.IconSize = 28;
    }

    void AddSwitch(Node section)
    {
        Kit.Text(section, Text("LB_MOST_USED_SMILES_ATTACH"), Fonts.Small, Hue.InkSoft, Align.Right)
            .At(114, 2, 104, Title - 4);
        buttonMostUsed = Kit.Toggle(section, smiles?.MostUsedSmileEnabled == true, _ => smiles?.ToggleMostUsed())
            .At(222, 1, 48, 25);
    }

    void OnCategorySelect(int index)
    {
        if (following || index >= sections.Count) return;
        var way = MathF.Max(0, scrollPane.Content!.Height - scrollPane.Viewport.Height);
        if (way > 0) scrollPane.VerticalPosition = 1 - MathF.Min(1, -sections[index].AnchoredPosition.Y / way);
    }

    /// <summary>The tab of the section that stands at the top.</summary>
    void Follow()
    {
        if (sections.Count == 0) return;
        var top = scrollPane.Content!.AnchoredPosition.Y + 12;
        var index = sections.FindLastIndex(s => -s.AnchoredPosition.Y <= top);
        if (scrollPane.VerticalPosition <= .001f) index = Math.Max(index, toggles.Chosen);
        following = true;
        toggles.Chosen = Math.Max(0, index);
        following = false;
    }

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        var (view, smiles) = (node.Get<SmilesPopupView>()!, SmilePictures.Sample());
        foreach (var category in new SmileCategoryBase[]
            { new MostUsedSmiles(null!), new NormalSmile(null!, []), new FeaturedSmile(null!, []) })
            view.AddCategory([.. smiles.Select(smile => SmileView.Create(smile, () => { }).Node)], category);
        view.Node.AnchoredPosition = new(0, 300);
    }
}
