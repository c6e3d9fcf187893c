/*
 * Lets the player set the language, font size, colours, smileys and links of the chat. The tab
 * holds three pages under its own node and shows one at a time: the ordinary rows, the list of
 * languages and the list of colours. A choice is written to the user configs as soon as it is
 * made, and the two lists lead back to the rows through BackButtonAction. UpdateData goes the
 * other way, from the configs to the controls, without raising their events.
 */
using Orb.Bingo.Localization;
using Orb.Common.Chat;
using Orb.Common.Chat.Web;
using Orb.Common.Smiles;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;
using Color = Orb.Common.Util.support.Color;

namespace Orb.Bingo.Settings.Web;

/// <summary>How the player wants his chat. The languages and the colours have pages of their own behind it.</summary>
public class SettingsScreenChatTab : SettingsScreenTab
{
    SettingsScreenTab normalTab = null!;
    SettingsScreenChatLanguageSelector langTab = null!;
    SettingsScreenColorSelector colorTab = null!;
    Button chatLangButton = null!, chatMyNameColor = null!, chatMySentenceColor = null!, chatNameColor = null!;
    Toggle disableSmiliesToggle = null!, animatedSmiliesToggle = null!, prevChatLineToggle = null!, disableLinksToggle = null!;
    /// <summary>
    /// The index of a toggle is the value stored as the font size, so the order of the captions
    /// matters.
    /// </summary>
    Toggle[] fontToggles = [];

    /// <summary>
    /// Looked up at each use and not kept in a field, as are the other two.
    /// </summary>
    static ChatUserConfig Chat => Service<ChatUserConfig>();
    static SmilesUserConfig Smiles => Service<SmilesUserConfig>();
    static IChatColorManager Colors => Service<IChatColorManager>();

    protected override void BuildRows()
    {
        // The rows are built on a page of their own and not on this tab, so that ShowScreen can
        // hide them all by turning off one node.
        normalTab = Build<SettingsScreenTab>(Node, Title);
        langTab = Build<SettingsScreenChatLanguageSelector>(Node, "LB_POPUP_LANGUAGE");
        colorTab = Build<SettingsScreenColorSelector>(Node, "LB_POPUP_COLORS");
        normalTab.Heading("LB_POPUP_LANGUAGE");
        chatLangButton = normalTab.Buttons("LB_POPUP_LANGUAGE_AUTO")[0];
        normalTab.Heading("LB_POPUP_FONT_SIZE");
        fontToggles = normalTab.Choices("LB_POPUP_FONT_SIZE_NORMAL", "LB_POPUP_FONT_SIZE_BIGGER", "LB_POPUP_FONT_SIZE_BIGGEST");
        normalTab.Heading("LB_POPUP_COLORS");
        var colors = normalTab.Buttons("LB_POPUP_COLORS_YOUR_NAME", "LB_POPUP_COLORS_YOUR_TEXT", "LB_POPUP_COLORS_PLAYER_NAME");
        (chatMyNameColor, chatMySentenceColor, chatNameColor) = (colors[0], colors[1], colors[2]);
        normalTab.Heading("LB_POPUP_SMILES");
        disableSmiliesToggle = normalTab.Switch("LB_POPUP_DISABLE_SMILES");
        animatedSmiliesToggle = normalTab.Switch("LB_POPUP_ANIMATED_SMILES");
        normalTab.Heading("LB_POPUP_CHAT_COMMANDS");
        disableLinksToggle = normalTab.Switch("LB_POPUP_DISABLE_LINKS");
        prevChatLineToggle = normalTab.Switch("LB_POPUP_PREVIOUS_CHATLINE");
    }

    protected override void Setup()
    {
        // The pages need the window before they are shown: without it their OnEnable returns early
        // and sets neither title nor back button.
        normalTab.Init(WindowSettingsView!);
        langTab.Init(WindowSettingsView!);
        colorTab.Init(WindowSettingsView!);
        // Only the two lists get a way back. On normalTab it stays null, which turns the window's
        // back button off there.
        langTab.BackButtonAction = colorTab.BackButtonAction = () => ShowScreen(normalTab);
        chatLangButton.Clicked = () =>
        {
            // An empty setting means automatic, but the list knows that choice as "auto"; without
            // the change no item would be marked.
            langTab.SetParams(Chat.ChatLanguage.Value is "" ? "auto" : Chat.ChatLanguage.Value, SetLanguage);
            ShowScreen(langTab);
        };
        Colour(chatMyNameColor, "LB_POPUP_COLORS_YOUR_NAME", () => Colors.MyNameForeground, c => Colors.MyNameForeground = c);
        Colour(chatMySentenceColor, "LB_POPUP_COLORS_YOUR_TEXT", () => Colors.MySentenceForeground, c => Colors.MySentenceForeground = c);
        Colour(chatNameColor, "LB_POPUP_COLORS_PLAYER_NAME", () => Colors.NameForeground, c => Colors.NameForeground = c);
        for (var i = 0; i < fontToggles.Length; i++)
        {
            // A copy for each turn. The handlers run after the loop, when i itself has already
            // reached the end.
            var size = i;
            fontToggles[i].Changed += on =>
            {
                // The toggle that loses the choice reports a change as well; only the one that
                // gains it may store its size.
                if (!on) return;
                Chat.ChatFontSize.Value = size;
                UpdateChatFont();
            };
        }
        // The switch says "disable" while the setting says "enabled", so the value is turned round
        // here and again in UpdateData. The links work the same way.
        disableSmiliesToggle.Changed += on => Smiles.ChatSmilesEnabled.Value = !on;
        animatedSmiliesToggle.Changed += on => Smiles.AnimatedSmilesOn.Value = on;
        prevChatLineToggle.Changed += on => Chat.PreviousChatLineOn.Value = on;
        disableLinksToggle.Changed += on => Chat.ChatLinksOn.Value = !on;
        // The parent is the whole row, so text and ground go with the switch. The rows below keep
        // their places.
        prevChatLineToggle.Node.Parent!.Active = Service<ChatConfig>().ChatPreviousChatLineOn;
        animatedSmiliesToggle.Node.Parent!.Active = Service<SmilesConfig>().EnabledAnimatedSmiles;
    }

    /// <summary>
    /// Does not call the base, since title and back button are set by whichever page is shown.
    /// Coming back to the tab leads to the rows, not to a list left open.
    /// </summary>
    protected override void OnEnable() => ShowScreen(normalTab);

    void ShowScreen(SettingsScreenTab screen)
    {
        foreach (var other in new[] { normalTab, langTab, colorTab })
            if (other != screen)
                other.Node.Active = false;
        // Comes last: turning the page on runs its OnEnable, which sets the window's title and
        // back button.
        screen.Node.Active = true;
    }

    public override void UpdateData()
    {
        // A stored size outside the range picks the nearest toggle: 7 marks the third, -1 the
        // first. SetWithoutEvent keeps the display from writing back to the settings.
        fontToggles[Math.Clamp(Chat.ChatFontSize.Value, 0, fontToggles.Length - 1)].SetWithoutEvent(true);
        disableSmiliesToggle.SetWithoutEvent(!Smiles.ChatSmilesEnabled.Value);
        animatedSmiliesToggle.SetWithoutEvent(Smiles.CanDisplayAnimatedSmiles);
        prevChatLineToggle.SetWithoutEvent(Chat.CanDisplayChatPreviousLinks);
        disableLinksToggle.SetWithoutEvent(!Chat.CanDisplayChatLinks);
        chatLangButton.Caption().Text = LanguageName(Chat.ChatLanguage.Value);
    }

    internal static string LanguageName(string code)
        => code is "" or "auto" ? Text("LB_POPUP_LANGUAGE_AUTO") : Service<ILocalizationManager>().GetDisplayLanguage(code);

    void SetLanguage(string code)
    {
        // Choosing what is already set changes nothing, and "auto" counts as the same as an empty
        // setting.
        if (code == Chat.ChatLanguage.Value || code == "auto" && Chat.ChatLanguage.Value == "") return;
        // Stored before UpdateData, which takes the button's caption from this value.
        Chat.ChatLanguage.Value = code;
        Chats.SetLangChannelLang(code);
        UpdateData();
    }

    /// <summary>
    /// get is called at the click and not while wiring, so the list marks the colour that holds at
    /// that moment.
    /// </summary>
    void Colour(Button button, string key, Func<Color> get, Action<Color> set) => button.Clicked = () =>
    {
        // One page serves all three colours. Its title and items have to be set before ShowScreen,
        // because the title is read as the page turns on.
        colorTab.Title = key;
        colorTab.SetParams(key, get(), color =>
        {
            set(color);
            // Does nothing if the chat manager in use is not a ChatManagerWeb.
            UpdateChatFont();
        });
        ShowScreen(colorTab);
    };

    /// <summary>What has been said changes with it.</summary>
    static void UpdateChatFont() => (Chats as ChatManagerWeb)?.UpdateChatFont();
}
