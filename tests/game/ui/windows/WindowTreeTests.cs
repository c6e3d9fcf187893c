using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Ui;

public class WindowTreeTests
{
    /// <summary>
    /// Requests and what they ask of the screen. A window is named after its layer: s(creen), p(op-up), d(ialog).
    /// Requests: + open, ! open by force, ~ wait, ^ wait as the next one, - close, # close a whole layer. Answers: + open, - close, _ hide.
    /// </summary>
    [Theory]
    [InlineData("+p", "+p")]
    [InlineData("+s +p", "+s | +p")]
    [InlineData("+p +p2 -p2", "+p | _p +p2 | -p2 +p")]
    [InlineData("+s +d +p -p", "+s | +d | _d +p | -p +d")]
    [InlineData("+p +d +p2 -p2", "+p | +d | _d _p +p2 | -p2 +p +d")]
    [InlineData("+p ~p2 ~p3 -p -p2", "+p | | | -p +p2 | -p2 +p3")]
    [InlineData("+p ^p2 ^p3 -p", "+p | | | -p +p3")]
    [InlineData("+s ~d ~p -d", "+s | +d | | -d +p")]
    [InlineData("+s +p +d !p2", "+s | +p | +d | -d -p +p2")]
    [InlineData("+s +p +d #p +p2", "+s | +p | +d | -d -p | +p2")]
    [InlineData("+s +p +d -s", "+s | +p | +d | -d -p -s")]
    [InlineData("#p -p", "none | none")]
    // A window that isn't seen goes silently, and its neighbours keep their order.
    [InlineData("+p +p2 +p3 -p2 -p3", "+p | _p +p2 | _p2 +p3 | ?p2 | -p3 +p")]
    [InlineData("+p ~p2 ~p3 -p2 -p", "+p | | | ?p2 | -p +p3")]
    [InlineData("+p +p2 !p3 -p3", "+p | _p +p2 | -p2 +p3 ?p | -p3")]
    // What waited below a closed layer has its turn.
    [InlineData("+d ~p #d", "+d | | -d +p")]
    public void Windows_stack_hide_and_wait(string requests, string answers)
    {
        var layers = new Dictionary<char, Layer>();
        foreach (var (name, order) in "spd".Select((c, i) => (c, i))) layers[name] = new Layer(new(name.ToString())) { Order = order };
        var windows = new Dictionary<string, IWindowData>();
        var tree = new WindowTree();
        var dropped = new List<string>();
        tree.NodeRemoved += data => dropped.Add("?" + NameOf(data));

        var said = requests.Split(' ').Select(request =>
        {
            dropped.Clear();
            var name = request[1..];
            var layer = layers[name[0]];
            if (request[0] is not ('-' or '#')) windows[name] = WindowData.Create(layer);
            var data = windows.GetValueOrDefault(name) ?? WindowData.Create(layer);
            var todo = request[0] switch
            {
                '+' => tree.AddSimpleNode(data),
                '!' => tree.AddForceNode(data),
                '~' => tree.AddDeferredNode(data, addLIFO: false),
                '^' => tree.AddDeferredNode(data, addLIFO: true),
                '#' => tree.RemoveNodes(layer),
                _ => tree.RemoveNode(data),
            };
            return todo == null
                ? "none"
                : string.Join(' ', [.. todo.Select(o => "+-_"[(int)o.OperationType] + NameOf(o.WindowData)), .. dropped]);
        });
        Assert.Equal(answers.Split('|').Select(a => a.Trim()), said);

        string NameOf(IWindowData data) => windows.First(w => w.Value == data).Key;
    }
}
