using Orb.Common.Client.content;
using Orb.Common.GlobalEvent;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Header;

public enum ETooltipType
{
    Profile, Deposit, Gift, Friends, FullScreen, LeaveRoom, Clans, GlobalEvent, BoardGame, Collections, Inventory, Cards, AddCards, MiniGames,
    Sounds, Teams, DailyMissions
}

public sealed record TooltipData(ETooltipType tooltipType, TooltipInteracterView interacterView);

/// <summary>What the buttons of a header say of themselves while the pointer rests on them.</summary>
public class TooltipsContainerView : Component
{
    /// <summary>Title and text, in the order of the types.</summary>
    static readonly (string Title, string Text)[] keys =
    [
        ("LB_HEADER_TOOLTIP_PROFILE_TITLE", "LB_HEADER_TOOLTIP_PROFILE_TEXT"),
        ("LB_HEADER_TOOLTIP_DEPOSIT_TITLE", "LB_HEADER_TOOLTIP_DEPOSIT_TEXT"),
        ("LB_HEADER_TOOLTIP_GIFT_TITLE", "LB_HEADER_TOOLTIP_GIFT_TEXT"),
        ("LB_HEADER_TOOLTIP_FRIENDS_TITLE", "LB_HEADER_TOOLTIP_FRIENDS_TEXT"),
        ("LB_HEADER_TOOLTIP_FULLSCREEN_TITLE", ""),
        ("LB_HEADER_TOOLTIP_ROOMS_TITLE", "LB_HEADER_TOOLTIP_ROOMS_TEXT"),
        ("LB_HEADER_TOOLTIP_CLANS_TITLE", "LB_HEADER_TOOLTIP_CLANS_TEXT"),
        ("LB_HEADER_GLOBAL_MISSION_EVENT_TITLE", "LB_HEADER_GLOBAL_MISSION_EVENT_TEXT"),
        ("LB_HEADER_BOARDGAME_TOOLTIP_TITLE", "LB_HEADER_BOARDGAME_TOOLTIP_DESCRIPTION"),
        ("LB_HEADER_TOOLTIP_COLLECTIONS_TITLE", "LB_HEADER_TOOLTIP_COLLECTIONS_TEXT"),
        ("LB_HEADER_TOOLTIP_INVENTORY_TITLE", "LB_HEADER_TOOLTIP_INVENTORY_TEXT"),
        ("LB_HEADER_TOOLTIP_BINGOCARDS_TITLE", "LB_HEADER_TOOLTIP_BINGOCARDS_TEXT"),
        ("LB_HEADER_TOOLTIP_ADD_BINGOCARDS_TITLE", "LB_HEADER_TOOLTIP_ADD_BINGOCARDS_TEXT"),
        ("LB_CASINO_CASINO_TITLE", "LB_CASINO_TOOLTIP_TEXT"),
        ("LB_HEADER_TOOLTIP_SOUNDS_TITLE", "LB_HEADER_TOOLTIP_SOUNDS_TEXT"),
        ("LB_HEADER_TOOLTIP_TEAM_MISSION_TITLE", "LB_HEADER_TOOLTIP_TEAM_MISSION_TEXT"),
        ("LB_HEADER_TOOLTIP_PERSONAL_MISSIONS_TITLE", "LB_HEADER_TOOLTIP_PERSONAL_MISSIONS_DESC"),
    ];

    readonly List<TooltipData> data = [];

    public void Add(ETooltipType type, Node element) => data.Add(new(type,
        type == ETooltipType.GlobalEvent ? element.Add<EventTooltipInteracterView>() : element.Add<TooltipInteracterView>()));

    public void Init()
    {
        var texts = LocalizationManager.Instance;
        foreach (var (type, view) in data)
        {
            var (title, text) = keys[(int)type];
            view.SetData(texts.GetTextValue(title), text == "" ? "" : texts.GetTextValue(text));
        }
    }
}

/// <summary>Shows a note below its element while the pointer rests on that; a press takes it away.</summary>
public class TooltipInteracterView : Component, IPointerEnter, IPointerExit, IPointerClick
{
    const float Width = 236, Below = 14, Margin = 8;

    string title = "", info = "";
    Node? tooltipRoot;

    public void SetData(string title, string info) => (this.title, this.info) = (title, info);

    public virtual void OnPointerEnter(PointerEvent e) => Show(title != "");
    public virtual void OnPointerExit(PointerEvent e) => Show(false);
    public virtual void OnPointerClick(PointerEvent e) => Show(false);
    protected override void OnDisable() => Show(false);

    void Show(bool on)
    {
        if (tooltipRoot.Exists()) tooltipRoot.Destroy();
        tooltipRoot = on ? Build() : null;
    }

    /// <summary>Anew each time: the buttons move when one of them comes or goes.</summary>
    Node Build()
    {
        // It stays within the screen, and its tip at the element.
        var bar = Node.GetInParents<HeaderBaseView>()!.Node;
        var middle = bar.ToLocal(Node.ToWorld(Node.Rect.Center)).X - bar.Rect.Left;
        var (left, top) = (Math.Clamp(middle - Width / 2, Margin, ContentPaneWebView.Width - Width - Margin),
            HeaderBase.HEIGHT + Below + (middle < 90 ? 28 : 0));
        var tip = middle - left;
        var note = Kit.Piece(bar, "Tooltip", (c, r) => Controls.Tooltip(c, r, tip, up: true), 18, ("tooltip", tip, true))
            .At(left, top, Width, 34).Node;
        Kit.Text(note, title, Fonts.Strong, Hue.Ink, Align.Left, "Title").At(14, 7, Width - 28, 22);
        if (info == "") return note;
        var words = Kit.Paragraph(note, info, Fonts.Small.At(14), Hue.InkSoft);
        var height = words.PreferredSize(Width - 28).Y;
        words.At(14, 31, Width - 28, height);
        note.Place(left, top, Width, 31 + height + 11);
        return note;
    }
}

/// <summary>Of the event's button: there is nothing to say of it while no event runs.</summary>
public class EventTooltipInteracterView : TooltipInteracterView
{
    [Inject(Optional = true)] readonly IGlobalEventManager? _globalEventManager = null;

    bool Runs => _globalEventManager?.Enabled == true;

    public override void OnPointerEnter(PointerEvent e)
    {
        if (Runs) base.OnPointerEnter(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        if (Runs) base.OnPointerExit(e);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (Runs) base.OnPointerClick(e);
    }
}
