using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino.Slots;

public class WindowSlotPaytableView : WindowView<WindowSlotPaytableModel>
{
    public const float Width = 760, Height = 400;

    string title = "";
    public PayTablePageView[] pages = [];
    public Toggle[] toggles = [];
    public Button? returnButton, leftButton, rightButton;

    public event Action? OnBtnContinueEvent, OnBtnPreviousEvent, OnBtnNextEvent;

    /// <summary>A dot was pressed; pages count from 0.</summary>
    public event Action<int>? OnBtnPageEvent;

    public int PageCount => pages.Length;

    /// <summary>A window with these pages.</summary>
    public static Node Build(string title, params Func<Node, PayTablePageView>[] makers)
    {
        var view = Build<WindowSlotPaytableView>(" ", Width + 48, Height + 176);
        (view.title, view.CloseOnClickOutside) = (title, true);
        var body = view.Look.Content;
        view.pages =
        [
            .. makers.Select((make, i) =>
            {
                var page = make(Kit.Group(body, $"Page{i}").At(0, 0, Width, Height));
                page.Node.Active = false;
                return page;
            })
        ];
        view.toggles = makers.Length < 2 ? [] : [.. makers.Select((_, i) => Dot(body, Width / 2 - (makers.Length - 1) * 13 + i * 26))];
        view.leftButton = Kit.IconButton(body, "back", name: "Previous").At(0, Height + 34, 52, 52);
        view.rightButton = Kit.IconButton(body, "next", name: "Next").At(Width - 52, Height + 34, 52, 52);
        view.returnButton = Kit.Button(body, "", ButtonHue.Green, name: "Resume").At(Width / 2 - 130, Height + 34, 260, 52);
        view.returnButton.Caption().Localize("LB_RESUME_GAME");
        return view.Node;
    }

    static Toggle Dot(Node parent, float x)
    {
        var node = Kit.Group(parent, "Dot").At(x - 12, Height + 4, 24, 24);
        var look = Kit.Piece(node, "Look", static (_, _) => { }).Centred(12, 12, 14);
        var dot = node.Add<Toggle>();
        node.Add<HitArea>();
        Light(dot);
        dot.LooksChanged += Light;
        return dot;

        void Light(Selectable _)
        {
            var on = dot.On;
            look.Show((c, r) => c.Round(r, 7, on ? Hue.Brass : Hue.Paper300), 0, ("page dot", on));
        }
    }

    protected override void OnApplyModel(WindowSlotPaytableModel model)
    {
        Look.Title = Text(title);
        foreach (var page in pages.OfType<SlotsPaytablePrizesPageView>()) page.LineStake = model.Parameters?.LineStake ?? 0;
    }

    protected override void OnStartEvent()
    {
        if (returnButton != null) returnButton.Clicked += () => OnBtnContinueEvent?.Invoke();
        if (leftButton != null) leftButton.Clicked += () => OnBtnPreviousEvent?.Invoke();
        if (rightButton != null) rightButton.Clicked += () => OnBtnNextEvent?.Invoke();
        for (var i = 0; i < toggles.Length; i++)
        {
            var page = i;
            toggles[i].Changed += _ => OnBtnPageEvent?.Invoke(page);
        }
    }

    public void SetFrame(int page)
    {
        for (var i = 0; i < pages.Length; i++) pages[i].Node.Active = i == page;
        for (var i = 0; i < toggles.Length; i++) toggles[i].SetWithoutEvent(i == page);
    }

    public void SetText(int page)
    {
        if (page < pages.Length) pages[page].SetText(LocalizationManager.Instance);
    }
    public void SetEnabledLeftArrow(bool on)
    {
        if (leftButton != null) leftButton.Interactable = on;
    }
    public void SetEnabledRightArrow(bool on)
    {
        if (rightButton != null) rightButton.Interactable = on;
    }

    /// <summary>Its pages can be turned.</summary>
    [ViewSample("Slots/paytables/paytable_slot14"), ViewSample("SlotsDuziViZovuver/PayTable"), ViewSample("SlotsZuvoDude/PayTable")]
    static void Sample(Node node)
    {
        Show(node);
        var (view, shown) = (node.Get<WindowSlotPaytableView>()!, 0);
        view.OnBtnPreviousEvent += () => Turn(shown - 1);
        view.OnBtnNextEvent += () => Turn(shown + 1);
        view.OnBtnPageEvent += Turn;
        Turn(0);

        void Turn(int page)
        {
            shown = Math.Clamp(page, 0, view.PageCount - 1);
            view.SetFrame(shown);
            view.SetText(shown);
        }
    }
}
