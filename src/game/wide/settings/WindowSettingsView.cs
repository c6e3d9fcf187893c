using Orb.Common.SoundEngine;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.Settings.Web;

public class WindowSettingsView : WindowView<WindowSettingsModel>
{
    internal const string Template = "settings/WindowSettings";
    internal const float Width = 640, Height = 332;

    SettingsScreenChatTab chatTab = null!;
    SettingsScreenGameTab gameTab = null!;
    SettingsScreenSoundTab soundTab = null!;
    SettingsScreenPrivacyTab privacyTab = null!;
    Button backButton = null!;
    SettingsScreenTab[] tabs = [];

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowSettingsView>("", Width + 48, Height + 142);
        var body = view.Look.Content;
        var pages = Kit.Tabs(body).At(0, 0, Width, Height + 50);
        view.chatTab = SettingsScreenTab.Build<SettingsScreenChatTab>(pages.Sheet, "LB_POPUP_CHAT_SETTINGS");
        view.gameTab = SettingsScreenTab.Build<SettingsScreenGameTab>(pages.Sheet, "LB_POPUP_GAME_OPTIONS");
        view.soundTab = SettingsScreenTab.Build<SettingsScreenSoundTab>(pages.Sheet, "LB_POPUP_AUDIO_SETTINGS");
        view.privacyTab = SettingsScreenTab.Build<SettingsScreenPrivacyTab>(pages.Sheet, "LB_SETTINGS_PRIVACY");
        view.tabs = [view.chatTab, view.gameTab, view.soundTab, view.privacyTab];
        foreach (var (name, icon) in new[] { ("chatButton", "chat"), ("gameButton", "ball"), ("soundButton", "sound-on"), ("privacyButton", "lock") })
            pages.Add("", icon).Node.Name = name;
        view.backButton = Kit.Button(body, "", ButtonHue.Blue, icon: "back", size: 17, name: "Back").At(12, Height + 50 - 56, 150, 44);
        view.backButton.Caption().Text = Text("LB_BACK");
        view.backButton.Node.Add<EscapeKey>();
        return view.Node;
    }

    protected override void OnApplyModel(WindowSettingsModel model)
    {
        var pages = Look.Content.GetInChildren<TabsLook>(true)!;
        for (var i = 0; i < tabs.Length; i++)
        {
            pages.Tabs[i].Node.GetInChildren<Caption>(true)!.Text = Text(tabs[i].Title);
            tabs[i].Init(this);
        }
        pages.Changed += Show;
        SetBackButtonActive(false);
        Show(0);
    }

    void Show(int page)
    {
        // The one that comes says what the title is.
        for (var i = 0; i < tabs.Length; i++)
            if (i != page)
                tabs[i].Node.Active = false;
        tabs[page].Node.Active = true;
    }

    public void SetTitle(string title) => Look.Title = Text("LB_SETTINGS_PAGE", [new("page", title)]);
    public void SetBackButtonActive(bool active) => backButton.Node.Active = active;
    public void SetBackButtonAction(Action action) => backButton.Clicked = action;

    public void AddSoundSettings(string label, ReactiveProperty<float> volume, AudioGroup group)
        => soundTab.AddSoundSettings(label, volume, group);
    public void AddGameSettingsCustomToggle(string text, Func<bool> getter, Action<bool> setter)
        => gameTab.AddCustomToggle(text, getter, setter);

    public void UpdateData()
    {
        foreach (var tab in tabs) tab.UpdateData();
    }
}
