using Orb.Game.Kit;

namespace Orb.Bingo.Collections;

/// <summary>One of the collections between which the player chooses.</summary>
public class DialogCollectionsInventoryGroupButton : Component
{
    const float Width = 204, Height = 125;

    Toggle button = null!;
    Still disc = null!;
    Picture picture = null!;
    Label label = null!, labelValue = null!;
    PictureLook collectionStatusImage = null!;
    Node notification = null!, newCollectionEffect = null!;

    public BingoCollection CurrentCollection { get; private set; } = null!;

    public static DialogCollectionsInventoryGroupButton Create(Node parent, Action<BingoCollection> select)
    {
        var toggle = Kit.Pick(parent, parent.Get<ToggleGroup>()!, "Collection").At(0, 0, Width, Height);
        var view = toggle.Node.Add<DialogCollectionsInventoryGroupButton>();
        view.button = toggle;
        view.disc = Kit.FindDisc(toggle.Node).At(11, 25, 74, 74);
        view.picture = Kit.Group(toggle.Node, "Picture").At(23, 37, 50, 50).Add<Picture>();
        view.label = Kit.Paragraph(toggle.Node, "", Fonts.Strong, Hue.Ink).At(94, 16, 104, 50);
        view.label.Upright = Upright.Bottom;
        view.labelValue = Kit.Text(toggle.Node, "", Fonts.Heading, Hue.InkSoft, Align.Left, "Count").At(94, 70, 100, 28);
        view.collectionStatusImage = Kit.Icon(toggle.Node, "check", name: "Status").At(92, 68, 32, 32);
        view.notification = Kit.Badge(toggle.Node, LocalizedNew(), -22, -3, "New").Node;
        view.newCollectionEffect = Kit.Icon(toggle.Node, "star", shadow: true, name: "Highlight").Node.Dock(1, 1, 6, 8, 36, 36);
        toggle.Changed += on =>
        {
            if (on) select(view.CurrentCollection);
        };
        return view;
    }

    static string LocalizedNew() => Text("LB_COLLECTION_NEW");

    public void Init(ICollectionsManager collectionsManager, BingoCollection collection, bool selected)
    {
        CurrentCollection = collection;
        button.SetWithoutEvent(selected);
        label.Text = collection.DisplayName;
        labelValue.Text = $"{collection.Found}/{collection.Items.Count}";
        labelValue.Node.Active = !collection.AllFound;
        collectionStatusImage.Node.Active = collection.AllFound;
        collectionStatusImage.Source = collection.Completed ? "icons/check" : "icons/gift";
        disc.FindDisc(collection.Completed);
        var fresh = collectionsManager.HasCollectionUnclaimedItems(collection);
        notification.Active = fresh && !collection.AllFound;
        newCollectionEffect.Active = !fresh && !collection.AllFound && !collection.ReadOnly
            && collectionsManager.IsCollectionHighlighted(collection.Id);
        WindowCollectionsInventoryView.ShowPicture(picture, collectionsManager.GetCollectionIcon(collection.Id, CollectionsIconSize.SmallIcon),
            () => CurrentCollection == collection);
    }
}
