using Orb.Bingo.Filter;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Region;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Client.content.dialogs.room;

/// <summary>A language in which rooms speak, with the players in them. Pressed, it becomes the player's.</summary>
public class RoomListLangView : RectTransformPanel
{
    public const float Width = 128, Height = 46;
    const string Template = "lobby/btn_region", International = "international";

    Still iconContainer = null!;
    Label countLabel = null!;
    Button button = null!;

    /// <summary>The arrow of the button that opens the others.</summary>
    Node border = null!;
    string _lang = "";

    [Inject] readonly IRegionManager _regionManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var button = Kit.BareButton<Button>(new Node(), ButtonHue.DarkBlue, name: "btn_region");
        button.Node.SetParent(null);
        button.Node.Size = new(Width, Height);
        var view = button.Node.Add<RoomListLangView>();
        view.button = button;
        var face = button.Node.Get<ButtonLook>()!.Face;
        view.iconContainer = Kit.Piece(face, "Flag", static (_, _) => { });
        view.iconContainer.Node.Dock(0, .5f, 12, 0, 32, 21);
        view.countLabel = Kit.Text(face, "", Fonts.Strong.At(16), Hue.Cream, Align.Left, "Players").Inside(51, 0, 26);
        view.border = Kit.Piece(face, "Arrow", static (c, r) => Desktop.Arrow(c, r.MidX, r.MidY, false, Hue.Cream), 2, "region arrow").Node;
        view.border.Dock(1, .5f, -10, 0, 16, 16);
        return button.Node;
    }

    public static RoomListLangView Create(bool border)
    {
        var view = Env.GetPrefab<RoomListLangView>(Template)!;
        Container.Root!.InjectTree(view.Node);
        view.border.Active = border;
        return view;
    }

    public string GetLanguage() => _lang;
    public bool IsInternational => _lang == International;

    public void SetLang(string code)
    {
        _lang = code;
        if (code == "") return;
        Name = "btn_region_" + code;
        ShowFlag();
        countLabel.Text = $"{_filterManager.GetPlayersCountByRegion(code):N0}";
    }

    void ShowFlag()
    {
        var name = _lang.ToUpperInvariant();
        iconContainer.Show((c, r) => Flag.Draw(c, r, name), 6, ("flag", name));
    }

    public void AddClickListener(Action chosen) => button.Clicked += () =>
    {
        _regionManager.RegionLanguage = _lang;
        chosen();
    };

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        node.At(20, 80, Width, Height);
        var view = node.Get<RoomListLangView>()!;
        (view._lang, view.countLabel.Text) = ("de", "1,284");
        view.ShowFlag();
    }
}
