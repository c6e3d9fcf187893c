/*
 * Offers a list of choices in two columns, for the chat's language and its colours. SetParams in
 * the derived pages empties the list and makes an item for each choice, giving the action to run
 * when it is picked. An item runs that action first and then BackButtonAction, which leads back to
 * the page before.
 */
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Game.Kit;
using SkiaSharp;
using Color = Orb.Common.Util.support.Color;

namespace Orb.Bingo.Settings.Web;

/// <summary>A page to choose one of several things; then it goes back to where the player came from.</summary>
public abstract class SettingsScreenSelector : SettingsScreenTab
{
    const int Columns = 2;
    const float ItemHeight = 46, Gap = 8;

    Node container = null!;
    ToggleGroup toggleGroup = null!;

    protected override void BuildRows()
    {
        container = Kit.Group(Node, "Items").Inside(Left, 16, Left, 60);
        toggleGroup = container.Add<ToggleGroup>();
        // Lets the chosen item be pressed again: it turns off, and the handler in CreateItem takes
        // that as confirming the choice.
        toggleGroup.AllowOff = true;
    }

    /// <summary>
    /// Needed before a new list is filled, because CreateItem places an item by the number of
    /// children already there.
    /// </summary>
    protected void Reset() => container.DestroyChildren();

    protected Toggle CreateItem(string text, bool chosen, Action selected)
    {
        // The index is the number of items so far. The fourth has index 3, so it goes to the right
        // column and the second row, at y = 46 + 8 = 54.
        var (width, index) = ((WindowSettingsView.Width - Left * 2 - Gap) / Columns, container.Children.Count);
        var item = Choice(container, toggleGroup, text)
            .At(index % Columns * (width + Gap), index / Columns * (ItemHeight + Gap), width, ItemHeight);
        // Marked before the handler is attached and without an event, so building the list does
        // not count as a choice.
        item.SetWithoutEvent(chosen);
        // When another item is picked, the old one reports off while the group still has one on,
        // and is ignored. Off with none on means the chosen one was pressed again, which is taken
        // as picking it.
        item.Changed += on =>
        {
            // Another one was chosen in its place.
            if (!on && toggleGroup.AnyOn) return;
            // Runs before going back, so the new value is stored by the time the other page is
            // seen.
            selected();
            BackButtonAction?.Invoke();
        };
        return item;
    }
}

public class SettingsScreenChatLanguageSelector : SettingsScreenSelector
{
    public void SetParams(string current, Action<string> done)
    {
        Reset();
        // "auto" always comes first and empty parts are dropped: "de,,en" gives auto, de and en,
        // and an empty list gives auto alone.
        foreach (var code in Env.GetString("LANGUAGELOBBY_LANG_LIST", "")!.Split(',').Prepend("auto").Where(c => c != ""))
            CreateItem(SettingsScreenChatTab.LanguageName(code), code == current, () => done(code));
    }
}

/// <summary>The colours that the server offers.</summary>
public class SettingsScreenColorSelector : SettingsScreenSelector
{
    /// <summary>
    /// The numbers 0 to 9 are tried for each key, and those without an entry are passed over, so
    /// gaps do no harm.
    /// </summary>
    const int Most = 10;

    /// <summary>
    /// The position is the number at the end of the option's key.
    /// </summary>
    static readonly Color[] colors = [new(0xFF0000), new(0x000000), new(0x0000FF)];
    static readonly Color otherBlue = new(0x3469FF);

    public void SetParams(string key, Color current, Action<Color> selected)
    {
        Reset();
        for (var i = 0; i < Most; i++)
        {
            var option = $"{key}_COLOR_{i}";
            if (!Env.Exists(option)) continue;
            var color = GetColor(option);
            var item = CreateItem(Env.GetString(option + "_NAME"), color.getRGB() == current.getRGB(), () => selected(color));
            // An option without a colour of its own is transparent and keeps the usual ink, or its
            // name could not be read.
            if (color.getAlpha() > 0) item.Node.GetInChildren<Label>(true)!.Ink = (SKColor)color;
        }
    }

    /// <summary>By the number at the end of the key. Names of others have a blue of their own.</summary>
    public static Color GetColor(string option)
    {
        // A key ending in _COLOR_1 gives the second colour. A last part that is no number, or one
        // beyond the table such as 5, gives transparent.
        if (!int.TryParse(option.Split('_')[^1], out var number) || number < 0 || number >= colors.Length) return Color.transparent;
        return number == 2 && option.Contains("PLAYER_NAME") ? otherBlue : colors[number];
    }
}
