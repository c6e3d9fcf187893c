/*
 * Holds the pages for notices, sound and privacy. Setup attaches handlers that write each change
 * straight to its user config, and the pages with switches read the values back in UpdateData. The
 * game and sound pages can be given further rows from outside, which follow those they make
 * themselves. A sound slider keeps no value of its own but works on the property it was given.
 */
using Orb.Bingo.Friends.Toast;
using Orb.Common.Chat;
using Orb.Common.Client.gui.ugui;
using Orb.Common.SoundEngine;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using R3;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Settings.Web;

/// <summary>Which notices the player wants, and some switches of other features.</summary>
public class SettingsScreenGameTab : SettingsScreenTab
{
    /// <summary>
    /// Keeps the getter beside its switch so that UpdateData can ask for the value again.
    /// </summary>
    sealed record CustomToggle(Toggle Toggle, Func<bool> Getter);

    Toggle dontShowWinningsFromFriends = null!, dontShowWinningsToFriends = null!, hideOnlineNotifications = null!;
    [NotCopied] readonly List<CustomToggle> customToggles = [];

    static FriendsToastUserConfig Friends => Service<FriendsToastUserConfig>();
    static SettingsUserConfig Own => Service<SettingsUserConfig>();

    protected override void BuildRows()
    {
        Heading("LB_SETTINGS_GAME_MESSAGES");
        dontShowWinningsFromFriends = Switch("LB_DISABLE_FRIEND_WON_NOTIFY");
        dontShowWinningsToFriends = Switch("LB_DONT_SHARE_THAT_I_WON");
        hideOnlineNotifications = Switch("LB_DONT_SHOW_BUDDY_IS_ONLINE_NOTIFY");
    }

    protected override void Setup()
    {
        dontShowWinningsFromFriends.Changed += on => Friends.FriendWonNotifyDisabled.Value = on;
        // The switch says "don't share" and the setting says "show", so the value is turned round
        // both here and in UpdateData.
        dontShowWinningsToFriends.Changed += on => Own.ShowWinningsToFriends.Value = !on;
        hideOnlineNotifications.Changed += on => Friends.FriendOnlineNotifyDisabled.Value = on;
    }

    public void AddCustomToggle(string text, Func<bool> getter, Action<bool> setter)
    {
        var toggle = Switch(text);
        // The value is shown before the setter is attached, so adding the row does not write the
        // setting.
        toggle.SetWithoutEvent(getter());
        toggle.Changed += setter;
        customToggles.Add(new(toggle, getter));
    }

    public override void UpdateData()
    {
        dontShowWinningsFromFriends.SetWithoutEvent(Friends.FriendWonNotifyDisabled.Value);
        dontShowWinningsToFriends.SetWithoutEvent(!Own.ShowWinningsToFriends.Value);
        hideOnlineNotifications.SetWithoutEvent(Friends.FriendOnlineNotifyDisabled.Value);
        foreach (var custom in customToggles) custom.Toggle.SetWithoutEvent(custom.Getter());
    }
}

/// <summary>A slider for each kind of sound; the first is over all others.</summary>
public class SettingsScreenSoundTab : SettingsScreenTab
{
    /// <summary>
    /// Counts the sliders made so far and so gives the place of the next one.
    /// </summary>
    int sliders;

    /// <summary>
    /// Runs as part of Init, so the master volume is on top only if other sliders are added after
    /// that.
    /// </summary>
    protected override void Setup() => AddSoundSettings("LB_SOUND_CONTROL_MASTER_VOLUME", Service<SoundUserConfig>().SoundMasterVolume,
        AudioGroup.Undefined);

    /// <summary>
    /// Sliders stand 70 apart: the third, with two before it, is at 20 + 2 * 70 = 160.
    /// </summary>
    public void AddSoundSettings(string label, ReactiveProperty<float> volume, AudioGroup group) => SettingsScreenSoundSlider.Create(Node)
        .At(18, 20 + sliders++ * 70, WindowSettingsView.Width - 36, 58).Init(label, volume, group);
}

public class SettingsScreenSoundSlider : RectTransformPanel
{
    Label label = null!;
    Slider slider = null!;
    Button high = null!, low = null!;
    ReactiveProperty<float>? _volumeProperty;
    AudioGroup _audioGroup;

    /// <summary>
    /// The way for each change, from the slider as well as from the two buttons. It needs Init
    /// first, as the property is null until then.
    /// </summary>
    public float Value
    {
        set
        {
            // Without an event, because Changed leads back to this setter.
            slider.SetWithoutEvent(value);
            _volumeProperty!.Value = value;
            // The same value again is heard, too: the group may have been silent.
            if (_audioGroup != AudioGroup.Undefined) Service<ISoundManager>().SetGroupVolume(_audioGroup, value);
            // Called for each slider, also for those without a group; the new value is already in
            // the property by then.
            Service<ISoundManager>().SetMasterVolume();
        }
    }

    public static SettingsScreenSoundSlider Create(Node parent)
    {
        var row = Kit.Piece(parent, "Volume", static (c, r) => c.Round(r, 12, Hue.Paper200.A(.6f)), 0, "volume").Node;
        var view = row.Add<SettingsScreenSoundSlider>();
        view.label = Kit.Text(row, "", Fonts.Strong, Hue.Ink, Align.Left, "Label").At(16, 0, 170, 58);
        view.low = Kit.IconButton(row, "sound-off", ButtonHue.DarkBlue, name: "Low").At(190, 9, 40, 40);
        view.slider = Kit.Slider(row).At(246, 14, 280, 30);
        view.high = Kit.IconButton(row, "sound-on", ButtonHue.DarkBlue, name: "High").At(554, 9, 40, 40);
        return view;
    }

    /// <summary>
    /// Called once for each slider, since the handler is added with +=. Volumes run from 0 to 1.
    /// </summary>
    public void Init(string text, ReactiveProperty<float> volume, AudioGroup group)
    {
        (_volumeProperty, _audioGroup) = (volume, group);
        label.Localize(text);
        // Only the display is limited: a stored 1.5 is shown as 1 and stays 1.5 until the player
        // changes it.
        slider.SetWithoutEvent(Math.Clamp(volume.Value, 0, 1));
        slider.Changed += SetVolume;
        // The buttons jump to the ends and go through SetVolume, so the slider moves along and the
        // sound follows.
        high.Clicked = () => SetVolume(1);
        low.Clicked = () => SetVolume(0);
    }

    void SetVolume(float value) => Value = value;
}

/// <summary>Who may write to the player, and see him.</summary>
public class SettingsScreenPrivacyTab : SettingsScreenTab
{
    Toggle shareProfilePictureToggle = null!, chatEnabledToggle = null!;
    Node chatLabel = null!;
    Toggle[] privateMessagesToggles = [];

    static ChatUserConfig Chat => Service<ChatUserConfig>();
    static SettingsUserConfig Own => Service<SettingsUserConfig>();

    protected override void BuildRows()
    {
        Heading("LB_TRAY_MSG_STATUS_TIP");
        privateMessagesToggles = Choices("LB_SETTINGS_MESSAGES_FROM_ALL", "LB_SETTINGS_MESSAGES_ONLY_BUDDIES");
        Heading("LB_SETTINGS_PROFILE_PICTURE");
        shareProfilePictureToggle = Switch("LB_SETTINGS_PROFILE_PICTURE_SHARE");
        Heading("LB_SETTINGS_CHAT");
        // Found by its key, so this has to come after the Heading that makes it. It is kept
        // because a heading does not belong to the row beside it and has to be hidden separately.
        chatLabel = Node.Find("LB_SETTINGS_CHAT")!;
        chatEnabledToggle = Switch("LB_SETTINGS_CHAT_ENABLED");
    }

    protected override void Setup()
    {
        for (var i = 0; i < privateMessagesToggles.Length; i++)
        {
            // A copy for each handler; the index is also the value stored, 0 for all and 1 for
            // buddies only.
            var setting = i;
            privateMessagesToggles[i].Changed += on =>
            {
                // The toggle being turned off reports too and must not store its own number.
                if (on) Chat.PrivateMessagesSettings = setting;
            };
        }
        shareProfilePictureToggle.Changed += on => Own.DontShareProfilePicture.Value = !on;
        chatEnabledToggle.Changed += EnableChat;
        // Heading and row are shown or hidden together, or the heading would stand beside an empty
        // place.
        chatLabel.Active = chatEnabledToggle.Node.Parent!.Active = Service<ChatConfig>().EnablePrivacyChatSettings;
    }

    /// <summary>
    /// Stores one of two states and tells the player in the chat which one holds now. UpdateData
    /// sets the switch without an event, so opening the page adds no message.
    /// </summary>
    static void EnableChat(bool on)
    {
        Chat.MessagesStatus.Value = on ? Protocol.CHAT_STATUS_ALL : Protocol.CHAT_STATUS_NOBODY;
        ChatHistory.AddInfoMessage(Text(on
            ? "LB_TRAY_MSG_STATUS_FROM_ALL_GLOBAL_CHAT_TEXT"
            : "LB_TRAY_MSG_STATUS_FROM_NOBODY_GLOBAL_CHAT_TEXT"));
    }

    public override void UpdateData()
    {
        // A stored number outside 0 and 1 marks the nearer toggle.
        privateMessagesToggles[Math.Clamp(Chat.PrivateMessagesSettings, 0, 1)].SetWithoutEvent(true);
        shareProfilePictureToggle.SetWithoutEvent(!Own.DontShareProfilePicture.Value);
        // Any status other than CHAT_STATUS_ALL is shown as off, and stays stored as it is until
        // the player uses the switch.
        chatEnabledToggle.SetWithoutEvent(Chat.MessagesStatus.Value == Protocol.CHAT_STATUS_ALL);
    }
}
