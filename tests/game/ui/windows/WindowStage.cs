using System.Numerics;
using Orb.Bingo.Resource;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Ui;

/// <summary>A scene with the window system alone.</summary>
sealed class WindowStage : IDisposable
{
    readonly Action<Exception, object?> former = World.Report;
    int frames;

    public WindowStage(Action<Container>? bind = null)
    {
        World.Report = (e, _) => Failures.Add(e);
        World = new World();
        World.Renderer.Painters = 1; // other tests need the other cores
        Container = Container.Root = new Container();
        Container.Bind<LocalizationManager>();
        Container.Install<ResourceInstaller>();
        Container.Install<Orb.Bingo.Window.WindowInstaller>();
        bind?.Invoke(Container);
        Container.Start(World);
        Windows = Container.Resolve<IWindowManager>();
    }

    public World World { get; }
    public Container Container { get; }
    public IWindowManager Windows { get; }
    public List<Exception> Failures { get; } = [];

    public void Run(double seconds = .6)
    {
        for (var t = 0.0; t < seconds; t += 1 / 60.0)
        {
            World.Renderer.Paints = ++frames % 20 == 0; // nobody looks at the pictures
            World.Step(1 / 60.0);
        }
    }

    public void Click(Node at) => Click(at.WorldBounds.Center);

    public void Click(Vector2 at)
    {
        World.Input.Move(at);
        Run(.05);
        World.Input.Down();
        Run(.05);
        World.Input.Up();
        Run();
    }

    /// <summary>Whether a press on a node would reach it.</summary>
    public bool Reaches(Node node)
        => World.Renderer.Hit(node.WorldBounds.Center) is { } hit && (hit.Node == node || hit.Node.Parent == node);

    public void Dispose()
    {
        Container.Dispose();
        World.Dispose();
        World.Report = former;
    }
}
