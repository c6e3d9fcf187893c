using Orb.Common.Client;
using Orb.Common.Client.content.screens.main.game.creategame;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Common.Chat;

/// <summary>One chat that can be followed. Rooms have an address; in some, each language or group of them talks apart.</summary>
public sealed record ChatPlace(string Label, string Language, ChannelAddress? Address = null, bool LocalLanguages = false);

/// <summary>Places of one kind: languages, or the rooms of a game.</summary>
public sealed record ChatGroup(string Label, ChatType Type, IReadOnlyList<ChatPlace> Places);

/// <summary>Chooses a chat in two steps, or three where languages talk in groups.</summary>
public class ChatSelectorDialogView : RectTransformPanel
{
    const float RowHeight = 50, Edge = 14;
    const int MostGroups = 10;

    BlueComboBox firstSelector = null!, secondSelector = null!, thirdSelector = null!;
    Button ok = null!;

    public event Action<ChatType, ChatPlace>? Complete;

    public static ChatSelectorDialogView On(Node parent)
    {
        var node = Kit.Paper(parent, "ChatSelector");
        var view = node.Add<ChatSelectorDialogView>();
        view.firstSelector = Choice("Kind", 0, view.Select);
        view.secondSelector = Choice("Place", 1, view.SelectSecond);
        view.thirdSelector = Choice("Languages", 2, () => { });
        view.ok = Kit.Button(node, "", ButtonHue.Green, view.OnOk, name: "Follow");
        view.ok.Caption().Localize("LB_OK");
        return view;

        BlueComboBox Choice(string name, int row, Action chosen)
        {
            var choice = Kit.DropDown<BlueComboBox>(node, ["", "", "", "", "", ""], changed: _ => chosen(), name: name);
            choice.Node.Dock(.5f, 1, 0, -Edge - row * RowHeight, 0, 42);
            (choice.Node.AnchorMin, choice.Node.AnchorMax, choice.Node.SizeDelta) = (new(0, 1), new(1, 1), new(-2 * Edge, 42));
            return choice;
        }
    }

    public bool HasGroups => firstSelector.GetSelectedItemData<ChatGroup>() != null;

    public void Fill(IReadOnlyList<ChatGroup> groups)
    {
        firstSelector.SetItems(groups, g => g.Label);
        thirdSelector.SetItems([
            .. Enumerable.Range(0, MostGroups).Where(i => Env.Exists("LANGUAGELOBBY_MERGE_LANGS_" + i))
                .Select(i => new ChatPlace(Env.GetString("LANGUAGELOBBY_MERGE_LANGS_" + i), "lobby_" + i))
        ], g => g.Label);
        Select();
    }

    void Select()
    {
        var places = firstSelector.GetSelectedItemData<ChatGroup>()?.Places ?? [];
        secondSelector.SetItems([.. places.OrderBy(p => p.Label, StringComparer.CurrentCulture)], p => p.Label);
        SelectSecond();
    }

    void SelectSecond()
    {
        var place = secondSelector.GetSelectedItemData<ChatPlace>();
        thirdSelector.Node.Active = place is { LocalLanguages: true } && thirdSelector.ItemsCount > 0;
        ok.Interactable = place != null;
        var rows = thirdSelector.Node.Active ? 3 : 2;
        ok.Node.Dock(.5f, 1, 0, -Edge - rows * RowHeight - 4, 140, 48);
        Node.Height = 2 * Edge + rows * RowHeight + 52;
    }

    void OnOk()
    {
        Node.Active = false;
        if (firstSelector.GetSelectedItemData<ChatGroup>() is not { } group
            || secondSelector.GetSelectedItemData<ChatPlace>() is not { } place)
            return;
        if (thirdSelector.Node.Active && thirdSelector.GetSelectedItemData<ChatPlace>() is { } languages)
            place = place with { Label = $"{place.Label} {languages.Label}", Language = languages.Language };
        Complete?.Invoke(group.Type, place);
    }
}
