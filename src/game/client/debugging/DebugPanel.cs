using System.ComponentModel;
using System.Reflection;
using System.Text.RegularExpressions;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Shop;
using Orb.Common.Client;
using Orb.Game.Kit;
using Component = Orb.Engine.Component;
using Container = Orb.Engine.Container;

namespace Orb.Bingo.Debugging;

/// <summary>Lists an options object over the game: F12 opens and closes it.</summary>
public sealed partial class DebugPanel : Component
{
    const float Width = 420, Row = 48;
    readonly DebugOptions options = new();
    readonly Dictionary<string, InputField> fields = [];
    Node? sheet;

    [ViewTemplate("debug/Options")]
    static Node Build() => new Node("DebugPanel").Stretch().Add<DebugPanel>().Node;

    [ViewSample("debug/Options")]
    static void Sample(Node view)
    {
        Container.Root = new Container();
        Container.Root.Bind<ShopConfig>();
        Container.Root.BindInert<ICardsPanelManager>();
        view.Get<DebugPanel>()!.Open();
    }

    public static DebugPanel Add(Node parent) => new Node("DebugPanel", parent).Stretch().Add<DebugPanel>();

    protected override void OnWake()
    {
        Node.World!.Input.UnusedKey += OnKey;
        options.PropertyChanged += OnOptionChanged;
    }

    protected override void OnDestroy() => World.Current.Input.UnusedKey -= OnKey;

    void OnKey(KeyEvent e)
    {
        if (e.Key != Key.F12) return;
        if (sheet.Exists()) sheet.Destroy();
        else Open();
    }

    void OnOptionChanged(object? sender, PropertyChangedEventArgs e)
    {
        if (fields.TryGetValue(e.PropertyName!, out var field))
            field.Text = (string)options.GetType().GetProperty(e.PropertyName!)!.GetValue(options)!;
    }

    public void Open()
    {
        sheet = new Node("Options").Stretch();
        var ground = Kit.Sea(sheet).Dock(1, .5f, -12, 0, Width, 720);
        var list = Kit.Scroll(ground, dark: true).Inside(12, 12, 12, 12);
        var members = options.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(m => m.IsDefined(typeof(CategoryAttribute)))
            .OrderBy(m => ((m as PropertyInfo)?.GetMethod ?? m).MetadataToken) // as they are written
            .GroupBy(m => m.GetCustomAttribute<CategoryAttribute>()!.Category);
        foreach (var group in members)
        {
            Kit.Text(Line(list, 30), group.Key, Fonts.Label, Hue.SunLight, Align.Left);
            foreach (var member in group) Add(Line(list, Row), member);
        }
        sheet.SetParent(Node);
    }

    static Node Line(ScrollView list, float height)
    {
        var line = new Node("Line", list.Content) { SizeDelta = new(Width - 48, height) };
        line.Add<LayoutItem>().PreferredHeight = height;
        return line;
    }

    void Add(Node line, MemberInfo member)
    {
        var name = Words().Replace(member.Name.Replace('_', ' '), " $0").Trim();
        switch (member)
        {
            case MethodInfo action:
                Kit.Button(line, name, ButtonHue.DarkBlue, () => action.Invoke(options, null), name: member.Name).Inside(0, 2, 0, 2);
                break;
            case PropertyInfo { PropertyType: var type } flag when type == typeof(bool):
                Kit.Text(line, name, Fonts.Strong, Hue.Cream, Align.Left).Inside(0, 0, 80);
                Kit.Toggle(line, (bool)flag.GetValue(options)!, on => flag.SetValue(options, on), member.Name).Node
                    .Dock(1, .5f, 0, 0, 62, 32);
                break;
            case PropertyInfo text:
                var field = fields[member.Name] = Kit.Field(line, name, name: member.Name).Inside(0, 3, 0, 3);
                field.Text = (string)text.GetValue(options)!;
                field.Changed += value => text.SetValue(options, value);
                break;
        }
    }

    [GeneratedRegex("(?<=[a-z])[A-Z]")]
    private static partial Regex Words();
}
