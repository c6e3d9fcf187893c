using System.Globalization;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.Chat;

public class WindowChatBanParameters : IWindowParameters
{
    /// <summary>Whom it concerns; may be empty.</summary>
    public string Nickname { get; init; } = "";
}

public class WindowChatBanModel : ParameterizedWindowModel<WindowChatBanParameters>;

/// <summary>The staff keeps a player out, or quiet. What can be chosen is what the server has granted.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowChatBanController : WindowController<WindowChatBanView, WindowChatBanModel>
{
    const int LastGame = 47;

    /// <summary>Each has a bit of its own; 0 is all of them.</summary>
    static readonly (string Name, long Value)[] languages =
    [
        ("All", 0), ("Dutch", 1), ("English", 4), ("French", 16), ("German", 2), ("Italian", 32), ("Portuguese", 64), ("Spanish", 8),
        ("Polish", 256), ("Russian", 512), ("Turkish", 1024)
    ];

    [Inject] readonly ChatConfig _chatConfig = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ILocalizationManager _texts = null!;

    List<(string Name, int Minutes)> banPeriods = [];

    /// <summary>Null stands for all.</summary>
    List<(string Name, int? Id)> gamesOrPorts = [];
    bool isGameBan;

    protected override void OnApplyView(WindowChatBanView view)
    {
        if (Model.Parameters.Nickname != "") view.SetPlayerName(Model.Parameters.Nickname);
        List<string> actions = [];
        if (_chatConfig.PermissionBan) actions.Add(_texts.GetTextValue("LB_BAN"));
        if (_chatConfig.PermissionSilence) actions.Add(_texts.GetTextValue("LB_SILENCE"));
        view.AddActions(actions, Math.Max(0, actions.Count - 1));

        banPeriods = [.. Periods()];
        view.AddPeriods(banPeriods.Select(p => p.Name), 0);
        gamesOrPorts = [.. Places()];
        view.AddPlaces(_texts.GetTextValue(isGameBan ? "LB_BAN_GAME" : "LB_BAN_PORT"), gamesOrPorts.Select(p => p.Name), 0);
        view.AddLanguages(languages.Select(l => l.Name), 0);
        view.OnBan += Ban;
    }

    /// <summary>Employees may choose any of them. What can't be read isn't offered.</summary>
    IEnumerable<(string, int)> Periods()
    {
        foreach (var entry in _chatConfig.BanDuration.Split(','))
            if (entry.Split(':') is [var name, var length] && Number(length) is { } minutes
                && (minutes <= _chatConfig.PermissionBanMaxDuration || _currentUserManager.Me.IsEmployee))
                yield return (name.Trim(), minutes);
    }

    IEnumerable<(string, int?)> Places()
    {
        isGameBan = string.IsNullOrEmpty(_chatConfig.PermissionBanRoomsByPort);
        if (!isGameBan)
        {
            var names = (_chatConfig.PermissionBanRoomsByName ?? "").Split(',');
            return _chatConfig.PermissionBanRoomsByPort!.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
                .Select((port, i) => (Port: Number(port), Name: names.ElementAtOrDefault(i)?.Trim()))
                .Where(room => room.Port != null).Select(room => ($"{room.Port}: {room.Name}", room.Port)).ToList();
        }
        if (!string.IsNullOrEmpty(_chatConfig.PermissionBanInGames))
            return Games(_chatConfig.PermissionBanInGames.Split(',').Select(Number).OfType<int>());
        return Games(Enumerable.Range(1, LastGame)).Prepend((_texts.GetTextValue("LB_ALL_GAMES"), null));
    }

    /// <summary>Those that have a name.</summary>
    IEnumerable<(string, int?)> Games(IEnumerable<int> ids) => ids.Select(id => (Key: "LB_GAME_NAME_" + id, Id: id))
        .Where(game => _texts.HasKey(game.Key)).Select(game => (_texts.GetTextValue(game.Key), (int?)game.Id));

    static int? Number(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : null;

    void Ban()
    {
        var view = View!;
        Env.GetClient().AddMsg(new CReqBan
        {
            ban = _chatConfig.PermissionBan && (view.ActionIndex == 0 || !_chatConfig.PermissionSilence), playerName = view.PlayerName,
            viral = -1, duration = banPeriods.ElementAtOrDefault(view.PeriodIndex).Minutes, ip = view.ByIP, reason = view.Reason,
            games = isGameBan, ids = gamesOrPorts.ElementAtOrDefault(view.GameOrPortIndex).Id is { } id ? [id] : [],
            stealthMode = view.StealthMode, lang = languages[view.LangIndex].Value,
        });
        Close();
    }
}

public class WindowChatBanView : WindowView<WindowChatBanModel>
{
    internal const string Template = "overlays/dialog_playerban";
    const float Width = 480, Label = 130, RowHeight = 50;
    const int ShortestName = 3;

    InputField playerName = null!, reason = null!;
    DropDown actionDropdown = null!, periodDropdown = null!, gameDropdown = null!, languageDropdown = null!;
    Label gameLabel = null!;
    Toggle byIPToggle = null!, stealthModeToggle = null!;
    Button confirmButton = null!;

    [Inject(Optional = true)] readonly ChatConfig? _chatConfig = null;

    public event Action? OnBan;

    public string PlayerName => playerName.Text;
    public string Reason => reason.Text;
    public int ActionIndex => actionDropdown.Value;
    public int PeriodIndex => periodDropdown.Value;
    public int GameOrPortIndex => gameDropdown.Value;
    public int LangIndex => languageDropdown.Value;
    public bool ByIP => byIPToggle.On;
    public bool StealthMode => stealthModeToggle.On;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowChatBanView>("", Width + 48, RowHeight * 7 + 168);
        var body = view.Look.Content;
        view.playerName = Field(0, "LB_PLAYER", "PlayerName");
        view.actionDropdown = Choice(1, "LB_BAN_ACTION", "Action", out _);
        view.reason = Field(2, "LB_BAN_REASON", "Reason");
        view.periodDropdown = Choice(3, "LB_BAN_PERIOD", "Period", out _);
        view.gameDropdown = Choice(4, "", "Place", out view.gameLabel);
        view.languageDropdown = Choice(5, "LB_BAN_LANG", "Language", out _);
        Title(6, "LB_ADDITIONAL_OPTIONS");
        view.byIPToggle = Option(Label, "LB_BAN_IP");
        view.stealthModeToggle = Option(Label + 176, "LB_BAN_STEALTH_MODE");
        view.confirmButton = Kit.Button(body, "", ButtonHue.Red, () => view.OnBan?.Invoke(), name: "Confirm");
        view.confirmButton.Node.Dock(0, 0, 0, 16, Width / 2 - 6, 52);
        view.confirmButton.Caption().Localize("LB_YES");
        var cancel = Kit.Button(body, "", ButtonHue.Gray, () => view.CloseWindowButton!.Clicked?.Invoke(), name: "Cancel");
        cancel.Node.Dock(1, 0, 0, 16, Width / 2 - 6, 52);
        cancel.Caption().Localize("LB_NO");
        return view.Node;

        Label Title(int row, string key)
        {
            var title = Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, Align.Left, key).At(2, row * RowHeight, Label - 8, 42);
            if (key != "") title.Localize(key);
            return title;
        }

        InputField Field(int row, string key, string name)
        {
            Title(row, key);
            return Kit.Field(body, name: name).At(Label, row * RowHeight, Width - Label, 42);
        }

        DropDown Choice(int row, string key, string name, out Label title)
        {
            title = Title(row, key);
            return Kit.DropDown(body, ["", "", "", "", "", ""], name: name).At(Label, row * RowHeight, Width - Label, 42);
        }

        Toggle Option(float left, string key)
        {
            var place = new Node(key, body).At(left, 6 * RowHeight, 170, 42);
            var text = Kit.Text(place, "", Fonts.Label, Hue.Ink, Align.Left).Inside(68, 0, 0);
            text.Wrap = true;
            text.Localize(key);
            return Kit.Toggle(place).At(0, 5, 62, 32);
        }
    }

    protected override void OnApplyModel(WindowChatBanModel model)
    {
        Look.Title = Text("LB_BAN_PLAYER_TITLE");
        byIPToggle.SetWithoutEvent(_chatConfig?.PermissionBanIp == true);
        byIPToggle.Node.Parent!.Active = _chatConfig?.PermissionBanIp == true;
        stealthModeToggle.Node.Parent!.Active = _chatConfig?.PermissionBanStealthMode == true;
        var options = byIPToggle.Node.Parent.Active || stealthModeToggle.Node.Parent.Active;
        Look.Content.Find("LB_ADDITIONAL_OPTIONS")!.Active = options;
        if (!options) Look.Node.Height -= RowHeight;
        playerName.Changed += _ => Check();
        reason.Changed += _ => Check();
        Check();
    }

    public void SetPlayerName(string name)
    {
        playerName.SetWithoutEvent(name);
        Check();
    }

    public void AddActions(IEnumerable<string> entries, int chosen) => Fill(actionDropdown, entries, chosen);
    public void AddPeriods(IEnumerable<string> entries, int chosen) => Fill(periodDropdown, entries, chosen);
    public void AddLanguages(IEnumerable<string> entries, int chosen) => Fill(languageDropdown, entries, chosen);

    /// <summary>Games, or rooms.</summary>
    public void AddPlaces(string title, IEnumerable<string> entries, int chosen)
    {
        gameLabel.Text = title;
        Fill(gameDropdown, entries, chosen);
    }

    static void Fill(DropDown choice, IEnumerable<string> entries, int chosen)
    {
        choice.Options = [.. entries.Select(e => new DropDownOption(e))];
        choice.SetWithoutEvent(chosen);
    }

    /// <summary>Nobody is banned without a reason.</summary>
    public void Check() => confirmButton.Interactable = reason.Text.Trim().Length >= (_chatConfig?.PermissionBanReasonMinLength ?? 0)
        && playerName.Text.Trim().Length >= ShortestName;

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node, new WindowChatBanParameters { Nickname = "Hugo_M" });
        var view = node.Get<WindowChatBanView>()!;
        view.SetPlayerName("Hugo_M");
        view.AddActions([Text("LB_BAN"), Text("LB_SILENCE")], 1);
        view.AddPeriods(["5 minutes", "1 hour"], 0);
        view.AddPlaces(Text("LB_BAN_GAME"), [Text("LB_ALL_GAMES")], 0);
        view.AddLanguages(["All"], 0);
    }
}
