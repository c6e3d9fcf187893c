using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Profile.Mobile;

/// <summary>Somebody else's profile, with what one can do with him.</summary>
public class WindowPlayerProfileViewBase : WindowProfileViewBase
{
    const float Actions = FactsLeft + 228, Width = 310;

    Label status = null!;
    Node lowerRow = null!;
    Button toggleBuddyBtn = null!, toggleIgnoreBtn = null!;

    public event Action? FriendButtonClick, IgnoreButtonClick;

    protected static new TView BuildProfile<TView>() where TView : WindowPlayerProfileViewBase, new()
    {
        var view = WindowProfileViewBase.BuildProfile<TView>();
        var body = view.Look.Content;
        var words = Kit.Piece(body, "Status", static (c, r) => Orb.Game.Kit.Recipes.Controls.Field(c, r, FieldState.Disabled), 14, "status")
            .At(FactsLeft, 4, FactsWidth, 48).Node;
        view.status = Kit.Text(words, "", Fonts.Strong, Hue.Ink, Align.Left).Inside(16, 0, 16);
        view.toggleBuddyBtn = Kit.Button(body, "", ButtonHue.Green, () => view.FriendButtonClick?.Invoke(), "friends", 17, "Friend")
            .At(Actions, Second, Width, 46);
        view.lowerRow = Kit.Group(body, "Lower row").At(Actions, Second + 54, Width, 46);
        view.toggleIgnoreBtn =
            Kit.Button(view.lowerRow, "", ButtonHue.Gray, () => view.IgnoreButtonClick?.Invoke(), "ignore", 17, "Ignore");
        return view;
    }

    /// <summary>The lower row holds two buttons.</summary>
    protected Button SecondAction(string icon, string text, Action clicked)
    {
        toggleIgnoreBtn.Inside(right: Width / 2 + 4);
        var button = Kit.Button(lowerRow, "", ButtonHue.Blue, clicked, icon, 17, text).Inside(Width / 2 + 4);
        button.Caption().Localize(text);
        return button;
    }

    public override void SetStatusMessage(string? message) => status.Text = message ?? "";

    public void SetFriend(bool isFriend) => Set(toggleBuddyBtn, isFriend ? "LB_TOOLTIP_REMOVE_BUDDY" : "LB_TOOLTIP_ADD_BUDDY",
        isFriend ? "minus" : "friends", isFriend ? ButtonHue.Red : ButtonHue.Green);

    /// <summary>He has been asked and hasn't answered yet. For a moment the button rests: a double click mustn't take that back.</summary>
    public void SetFriendAsked()
    {
        Set(toggleBuddyBtn, "LB_TOOLTIP_CANCEL_BUDDY_REQUEST", "check", ButtonHue.Gray);
        toggleBuddyBtn.Interactable = false;
        Delay.Call(.5, () =>
        {
            if (toggleBuddyBtn.Live() is { } button) button.Interactable = true;
        });
    }

    public void SetIgnore(bool ignore) => Set(toggleIgnoreBtn, ignore ? "LB_TOOLTIP_UNIGNORE" : "LB_TOOLTIP_IGNORE",
        ignore ? "eye" : "ignore", ButtonHue.Gray);

    static void Set(Button button, string text, string icon, ButtonHue hue)
    {
        (button.Caption().Text, button.Caption().Icon) = (Text(text), icon);
        button.Node.Get<ButtonLook>()!.Colour = hue;
    }

    protected new void FillSample(string name)
    {
        base.FillSample(name);
        SetStatusMessage("Always one ball away");
        SetFriend(false);
        SetIgnore(false);
    }
}

/// <summary>Somebody in the room.</summary>
public class WindowPlayerListProfileView : WindowPlayerProfileViewBase
{
    public const string Template = "Profile/UserProfileView";

    public event Action? OnStartChatToggle;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = BuildProfile<WindowPlayerListProfileView>();
        view.SecondAction("chat", "LB_TOOLTIP_CHAT", () => view.OnStartChatToggle?.Invoke());
        return view.Node;
    }

    [ViewSample(Template)]
    static void Sample(Node node) => node.Get<WindowPlayerListProfileView>()!.FillSample("Captain_Bo");
}

/// <summary>A friend, who may play elsewhere: nobody tells his coins and his level.</summary>
public class WindowFriendProfileView : WindowPlayerProfileViewBase
{
    public const string Template = "Profile/BuddyProfileView";

    [ViewTemplate(Template)]
    static Node Build() => BuildProfile<WindowFriendProfileView>().Node;

    void SetUnknown()
    {
        (CoinValue.Text, CoinValue.Style, CoinValue.Ink) = (Text("LB_COINS_AMOUNT_NOT_AVAILABLE"), Fonts.Label, Hue.InkSoft);
        SetUnknownLevel();
    }

    protected override void OnApplyModel(WindowPlayerModel model)
    {
        base.OnApplyModel(model);
        SetUnknown();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<WindowFriendProfileView>()!;
        view.FillSample("Captain_Bo");
        view.SetUnknown();
    }
}
