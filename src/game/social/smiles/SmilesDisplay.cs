using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Smiles;

/// <summary>Shows the smiles by category, to be chosen.</summary>
public abstract class SmilesDisplay : SimplePresenter<SmilesDisplayView>
{
    readonly ISmilesManagerBase _smilesManager;

    /// <summary>The player's favourites have changed: they are sorted again when he next opens the smiles, not under his finger.</summary>
    bool _stale;

    protected SmilesDisplay(ISmilesManagerBase smilesManager, params object?[] parameters) : base(parameters)
    {
        _smilesManager = smilesManager;
        smilesManager.OnSmilesFilled += ReadSmiles;
        if (smilesManager.Smileys.Count > 0) ReadSmiles();
    }

    public void Show()
    {
        if (_stale) ReadSmiles();
        View!.Show();
    }

    public void Hide() => View!.Hide();

    void ReadSmiles()
    {
        _stale = false;
        View!.Clear();
        foreach (var category in _smilesManager.Smileys)
            if (category.Smileys.Count > 0)
                View.AddCategory([.. category.Smileys.Select(s => new Smile(s, this).View!.Node)], category);
    }

    /// <summary>A press somewhere else.</summary>
    public abstract void OnOuterClick();

    public virtual void InsertSmile(Smile smile)
    {
        _smilesManager.AddSmile(smile.Data);
        _stale = true;
    }
}

public abstract class SmilesDisplayView : RectTransformPanel
{
    public virtual void Show() => Node.Active = true;
    public virtual void Hide() => Node.Active = false;
    static readonly string[] icons = ["smile", "vip", "regatta", "star", "heart", "clock"];

    protected static string IconOf(SmileCategoryBase category) => icons[Math.Clamp(category.IconNum, 0, icons.Length - 1)];

    public abstract void Clear();
    public abstract void AddCategory(List<Node> buttons, SmileCategoryBase category);
}

/// <summary>One smile to choose.</summary>
public class Smile : Presenter<SmileView>
{
    public Smile(SmileData smile, SmilesDisplay display)
    {
        Data = smile;
        view = SmileView.Create(smile, () => display.InsertSmile(this));
    }

    public SmileData Data { get; }
}

public class SmileView : RectTransformPanel
{
    const float SMILEY_IMAGE_HEIGHT = 60;

    public static SmileView Create(SmileData smile, Action clicked)
    {
        var node = new Node(smile.ChatTag);
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        var icon = new Node("Icon", node) { AnchorMin = new(0, .5f), AnchorMax = new(1, .5f), SizeDelta = new(0, SMILEY_IMAGE_HEIGHT) }
            .Add<Picture>();
        (icon.Sprite, icon.KeepAspect) = (smile.Icon, true);
        var button = node.Add<Button>();
        button.Clicked += clicked;
        button.LooksChanged += control =>
        {
            var lit = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            ground.Show((c, r) =>
            {
                if (lit) Orb.Game.Kit.Recipes.Chat.Choice(c, r.Inset(3));
            }, 12, ("smile", lit));
            icon.Node.Scale = new(control.State == ControlState.Pressed ? .92f : lit ? 1.08f : 1);
        };
        return node.Add<SmileView>();
    }
}
