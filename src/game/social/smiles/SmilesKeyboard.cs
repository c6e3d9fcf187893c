using Orb.Bingo.AssetBundles;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Chat;
using Orb.Common.Chat.Keyboard;
using Orb.Common.Client.gui;
using Orb.Common.Client.gui.scripts;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Common.Smiles.Mobile;

public class SmilesManagerMobile(
    ICurrentUserMembershipManager membershipManager,
    SmilesConfig smilesConfig,
    SmilesUserConfig smilesUserConfig,
    AssetBundleSmiles loader,
    IMessageSubscriber messageSubscriber,
    IAssetBundlesManager content,
    IKeyboardStateManagerBase _keyboardStateManager)
    : SmilesManagerBase(membershipManager, smilesConfig, smilesUserConfig, loader, messageSubscriber, content)
{
    public override void CreateDisplay() => Display ??= new SmilesKeyboard(this, _keyboardStateManager);

    public override void ToggleSmilesDisplay()
    {
        if (_keyboardStateManager.CurrentState == ChatState.Smile) _keyboardStateManager.HideSmiles();
        else _keyboardStateManager.OpenSmiles();
    }
}

/// <summary>The smiles below the chat, which makes room for them.</summary>
public class SmilesKeyboard : SmilesDisplay
{
    readonly IKeyboardStateManagerBase _keyboardStateManager;

    public SmilesKeyboard(ISmilesManagerBase smilesManager, IKeyboardStateManagerBase keyboardStateManager) : base(smilesManager)
    {
        _keyboardStateManager = keyboardStateManager;
        ((SmilesKeyboardView)View!).clickOutsideDispatcher.OnClickedOutside += OnOuterClick;
    }

    protected override SmilesDisplayView CreateView(params object?[] parameters) => SmilesKeyboardView.Create();

    /// <summary>The player may go on typing.</summary>
    public override void OnOuterClick()
    {
        if (Chats.ChatPresenter?.SmileButtonTransform is { } input && UIUtils.IsInputInsideRect(input)) return;
        _keyboardStateManager.HideSmiles();
    }
}

public class SmilesKeyboardView : SmilesDisplayView
{
    /// <summary>The room that it takes from the chat.</summary>
    public const int OPENED_KEYBOARD_Y_POS = 305;
    const int ROW_COUNT = 3, COLUMN_COUNT = 7;
    const float TIME_TO_OPEN_KEYBOARD = .2f, Width = 566, Height = 295, Margin = 8;

    public HideIfClickedOutside clickOutsideDispatcher = null!;
    TabsLook categoryButtons = null!;
    ScrollView scroll = null!;
    Tween? slide;

    public static SmilesKeyboardView Create()
    {
        var view = Templates.Build("SmilesKeyboard", Client.Env.GetMainCanvasRectTransform())!.Get<SmilesKeyboardView>()!;
        view.Node.Active = false;
        return view;
    }

    [ViewTemplate("SmilesKeyboard")]
    static Node Build()
    {
        var node = Kit.Sea(null!, "SmilesKeyboard", 20, .98f).Dock(1, 0, -12, Margin, Width, Height);
        var view = node.Add<SmilesKeyboardView>();
        view.clickOutsideDispatcher = node.Add<HideIfClickedOutside>();
        view.categoryButtons = Kit.Tabs(node, TabKind.Paper).Inside(8, 14, 8, 8);
        view.categoryButtons.Changed += view.ShowPage;
        var window = new Node("Pages", view.categoryButtons.Sheet).Stretch(4, 14, 4, 4);
        window.Add<ClipBox>();
        window.Add<HitArea>();
        view.scroll = window.Add<ScrollView>();
        (view.scroll.Horizontal, view.scroll.Vertical) = (true, false);
        return node;
    }

    void ShowPage(int chosen)
    {
        var pages = scroll.Node.Children;
        for (var i = 0; i < pages.Count; i++) pages[i].Active = i == chosen;
        if (chosen < pages.Count) scroll.Content = pages[chosen];
    }

    public override void Clear()
    {
        foreach (var page in scroll.Node.Children.ToArray()) page.Destroy();
        categoryButtons.Clear();
    }

    public override void AddCategory(List<Node> buttons, SmileCategoryBase category)
    {
        var (wide, high) = ((Width - 24) / COLUMN_COUNT, (Height - 14 - 8 - 40 - 18) / ROW_COUNT);
        var columns = Math.Max(COLUMN_COUNT, (buttons.Count + ROW_COUNT - 1) / ROW_COUNT);
        var page = new Node(category.GetType().Name, scroll.Node)
        { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), SizeDelta = new(columns * wide, ROW_COUNT * high) };
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].SetParent(page);
            buttons[i].Place(i % columns * wide, i / columns * high, wide, high);
        }
        var tab = categoryButtons.Add("", IconOf(category));
        tab.Node.GetInChildren<Caption>(true)!.IconSize = 32;
        ShowPage(categoryButtons.Chosen);
    }

    public override void Show()
    {
        Node.Active = true;
        Node.Index = int.MaxValue;
        slide?.Kill();
        if (Node.AnchoredPosition.Y > 0) Node.AnchoredPosition = Node.AnchoredPosition with { Y = -Height };
        slide = Node.MoveYTo(Margin, TIME_TO_OPEN_KEYBOARD).Ease(Ease.OutCubic);
    }

    public override void Hide()
    {
        if (!Node.Active) return;
        slide?.Kill();
        slide = Node.MoveYTo(-Height, TIME_TO_OPEN_KEYBOARD).OnComplete(() => Node.Active = false);
    }

    [ViewSample("SmilesKeyboard")]
    static void Sample(Node node)
    {
        var (view, smiles) = (node.Get<SmilesKeyboardView>()!, SmilePictures.Sample());
        foreach (SmileCategoryBase category in new SmileCategoryBase[] { new NormalSmile(null!, []), new FeaturedSmile(null!, []) })
            view.AddCategory([.. smiles.Select(smile => SmileView.Create(smile, () => { }).Node)], category);
    }
}
