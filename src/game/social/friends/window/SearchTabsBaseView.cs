using Orb.Bingo.Window.Waiting;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

/// <summary>
/// A tab with a field to search in. While the player types, the search waits for his next letter; Enter doesn't, nor does an empty field.
/// </summary>
public abstract class SearchTabsBaseView : Component
{
    const float FieldHeight = 44;

    [NotCopied] Tween? searchDelay;
    Button _clearSearchField = null!;
    Node _loadingPanel = null!;

    protected InputField Search { get; private set; } = null!;

    /// <summary>The field along the upper edge of the tab, with a cross that empties it.</summary>
    /// <param name="width">Of the field.</param>
    protected void BuildSearch(string name, float width)
    {
        Search = Kit.Field(Node, "", "search", name).At(14, 14, width, FieldHeight);
        Search.Area.Inside(46, 4, 46, 4);
        var node = new Node("Clear", Search.Node).Dock(1, .5f, -5, 0, 36, 36);
        node.Add<HitArea>();
        Kit.Piece(node, "Cross", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 14, Hue.Hex(0x8FA2AB));
            c.Line(r.MidX - 5, r.MidY - 5, r.MidX + 5, r.MidY + 5, 3.4f, Hue.Paper0);
            c.Line(r.MidX + 5, r.MidY - 5, r.MidX - 5, r.MidY + 5, 3.4f, Hue.Paper0);
        }, 0, "clear field");
        _clearSearchField = node.Add<Button>();
        _clearSearchField.Clicked = ClearSearchField;
        node.Active = false;
        Search.Submitted = text => PostponeSearch(text, GetSearchDelayMillis(text.Length), true);
        Search.Changed = text => PostponeSearch(text, GetSearchDelayMillis(text.Length), false);
    }

    /// <summary>Covers the list during a longer search; a short one leaves it as it is.</summary>
    protected void BuildLoading(Node list)
    {
        _loadingPanel = Kit.Group(list, "Loading");
        Kit.Piece(_loadingPanel, "Veil", static (c, r) => c.Round(r, 0, Hue.Paper0.A(.82f)), 0, "search veil").HitTarget = true;
        HoppingLetters.Build(_loadingPanel);
        var late = _loadingPanel.Add<Animator>().Intro("Late");
        late.RealTime = true;
        late.State("Late", .8).Fade(_loadingPanel, Ease.OutQuad, (0, 0), (.55, 0), (.8, 1));
        _loadingPanel.Active = false;
    }

    protected bool Loading { set => _loadingPanel.Active = value; }

    /// <summary>Milliseconds until a text of one letter is searched for, one of two, and a longer one.</summary>
    protected abstract (int One, int Two, int Three) SearchDelays { get; }

    int GetSearchDelayMillis(int length) => length switch { 1 => SearchDelays.One, 2 => SearchDelays.Two, _ => SearchDelays.Three };

    /// <param name="delay">In milliseconds.</param>
    protected virtual void PostponeSearch(string text, int delay, bool forceRun)
    {
        _clearSearchField.Node.Active = Search.Text != "";
        Forget();
        if (forceRun || text == "") OnSearch(text);
        else
        {
            Loading = true;
            searchDelay = Tween.Call(delay / 1000.0, () =>
            {
                searchDelay = null;
                OnSearch(text);
            });
        }
    }

    protected virtual void OnSearch(string text) { }

    protected void ClearSearchField() => Search.Text = "";

    /// <summary>Empties the field without a search.</summary>
    protected void ResetSearch()
    {
        Forget();
        Search.SetWithoutEvent("");
        _clearSearchField.Node.Active = false;
    }

    void Forget()
    {
        searchDelay?.Kill();
        searchDelay = null;
    }

    protected override void OnDestroy() => Forget();
}
