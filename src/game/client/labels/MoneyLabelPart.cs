using Orb.Common.Client.gui;
using Orb.Common.Client.gui.ugui;
using static Orb.Bingo.Coins.CoinsExtensions;

namespace Orb.Common.Client.engine;

/// <summary>Shows an amount of money like a counter: one place for each digit, from the right.</summary>
public class MoneyLabelPart : RectTransformPanel
{
    UtilsConfig _utilsConfig = new();
    string value = "";

    /// <summary>The places of the digits, from left to right, and of the separators.</summary>
    public Label[] letters = [];
    public Label? decimalSymbol, groupingSymbol;
    public bool forceRemoveCent;

    /// <summary>Something else moves the digits now.</summary>
    public bool move;

    protected bool showCents = true;
    bool showGroupingSymbol = true;

    public virtual void Init(UtilsConfig utilsConfig)
    {
        _utilsConfig = utilsConfig;
        setVisible(true);
        setValue(AddCurrencySymbol(MoneyToString(0)));
    }

    public void setVisible(bool visible) => Node.Active = visible;

    public virtual void setValue(long amount) => setValue(AddCurrencySymbol(MoneyToString(amount)));

    public virtual void setShowCents(bool b)
    {
        showCents = decimalSymbol != null && !_utilsConfig.ForceRemoveCents && (b || !forceRemoveCent);
        setValue(value);
    }

    public virtual void setShowGroupingSymbol(bool b)
    {
        showGroupingSymbol = b;
        setValue(value);
    }

    public virtual void setValue(string text)
    {
        if (move) return;
        value = text;
        var (place, at, point, comma) = (letters.Length - 1, text.Length - 1, "", "");
        if (showCents)
        {
            for (var i = 0; i < 2 && at >= 0 && place >= 0; i++) letters[place--].Text = text[at--].ToString();
            if (at >= 0) point = text[at--].ToString();
        }
        else if (!_utilsConfig.ForceRemoveCents) at -= 3;

        for (; at >= 0 && place >= 0; at--)
        {
            var letter = text[at].ToString();
            if (char.IsAsciiDigit(text[at])) letters[place--].Text = letter;
            else if (text[at] is not ('.' or ',')) continue;
            else if (decimalSymbol != null && point == "") point = letter;
            else if (comma == "") comma = letter;
        }
        while (place >= 0) letters[place--].Text = " ";
        if (decimalSymbol != null) decimalSymbol.Text = point;
        if (groupingSymbol != null) groupingSymbol.Text = showGroupingSymbol ? comma : "";
    }
}

/// <summary>Base of those that show an amount in one label.</summary>
public abstract class SingleMoneyLabelPart : MoneyLabelPart
{
    string currentValue = "";

    public Label label = null!;
    public bool allowGroupingCharacters, allowSpaceCharacters, allowOtherNonNumericCharacters;

    public override void Init(UtilsConfig utilsConfig)
    {
        setVisible(true);
        setValue(AddCurrencySymbol(MoneyToString(0)));
    }

    public override void setShowCents(bool b)
    {
        showCents = b && !forceRemoveCent;
        setValue(currentValue);
    }

    public override void setShowGroupingSymbol(bool b)
    {
        allowGroupingCharacters = b;
        setValue(currentValue);
    }

    public override void setValue(string text)
    {
        if (string.IsNullOrEmpty(text)) return;
        currentValue = text;
        label.Rich = true;
        label.Text = Arrange(Filter(text));
    }

    protected abstract string Arrange(string text);

    string Filter(string text)
    {
        var (point, comma) = (CurrencyDecimalSeparator[0], CurrencyGroupSeparator[0]);
        if (!allowOtherNonNumericCharacters)
            text = string.Concat(text.Where(c => char.IsAsciiDigit(c) || c is '/' or 's' || c == point || c == comma));
        if (!allowSpaceCharacters) text = text.Replace(" ", "");
        if (!showCents) text = text.Split(point)[0];
        return allowGroupingCharacters ? text : text.Replace(CurrencyGroupSeparator, "");
    }
}
