namespace Orb.Common.Client.content.screens.main.game.creategame;

/// <summary>A drop-down whose options stand for something.</summary>
public class BlueComboBox : DropDown
{
    IReadOnlyList<object?> data = [];

    public int ItemsCount => Options.Count;

    /// <summary>Takes these in place of the previous ones; the first is chosen.</summary>
    public void SetItems<T>(IReadOnlyList<T> items, Func<T, string> label)
    {
        data = [.. items.Cast<object?>()];
        Options = [.. items.Select(i => new DropDownOption(label(i)))];
        SetWithoutEvent(0);
    }

    public T? GetSelectedItemData<T>() where T : class => Value < data.Count ? (T?)data[Value] : null;
}
