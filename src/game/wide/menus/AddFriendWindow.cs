using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends.Web;

public class WindowAddFriendModel : WindowModel;

/// <summary>Asks somebody for friendship by his name.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowAddFriendController : WindowController<WindowAddFriendWindow, WindowAddFriendModel>
{
    [Inject] readonly IFriendsManager _friendsManager = null!;

    protected override void OnApplyView(WindowAddFriendWindow view) => view.OnActionPerformed += ActionPerformed;

    public void ActionPerformed(int button)
    {
        var name = View!.BuddyName;
        Close();
        if (button == 0) _friendsManager.AddFriend(name);
    }
}

public class WindowAddFriendWindow : WindowView<WindowAddFriendModel>
{
    internal const string Template = "overlays/dialog_add_buddy";
    const float Width = 340, Gap = 12;

    static readonly string[] agreeing = ["LB_OK", "LB_YES", "LB_ACCEPT"], refusing = ["LB_CANCEL", "LB_NO", "LB_DECLINE", "LB_WITHDRAW"];

    InputField buddyName = null!;
    Node buttonsContainer = null!;

    /// <summary>With the number of the button.</summary>
    public event Action<int>? OnActionPerformed;

    public string BuddyName => buddyName.Text;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowAddFriendWindow>("", Width + 48, 236);
        var body = view.Look.Content;
        Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, Align.Left, "Label").At(2, 0, Width, 24).Localize("LB_BUDDY_NAME");
        view.buddyName = Kit.Field(body, icon: "friends", name: "Name").At(0, 30, Width, 42);
        view.buttonsContainer = Kit.Group(body, "Buttons").At(0, 92, Width, 52);
        return view.Node;
    }

    protected override void OnApplyModel(WindowAddFriendModel model)
    {
        Look.Title = Text("LB_ADD_BUDDY_TITLE");
        CreateButtons(Text("LB_ADD_BUDDY_YES"), Text("LB_ADD_BUDDY_NO"));
        buddyName.Limit = Env.GetInt("USERNAME_MAX_LENGTH", 25);
    }

    protected override void OnStartEvent() => buddyName.Focus();

    void CreateButtons(params string[] labels)
    {
        var width = (Width - Gap * (labels.Length - 1)) / labels.Length;
        for (var i = 0; i < labels.Length; i++)
        {
            var number = i;
            Kit.Button(buttonsContainer, labels[i], Colour(labels[i]), () => OnActionPerformed?.Invoke(number))
                .At(i * (width + Gap), 0, width, 52);
        }
    }

    /// <summary>By what the button says, in whatever language.</summary>
    static ButtonHue Colour(string label) => agreeing.Any(key => Text(key) == label) ? ButtonHue.Green
        : refusing.Any(key => Text(key) == label) ? ButtonHue.Red : ButtonHue.Blue;

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node);
}
