namespace Orb.Common.Client.nio.ingamecom;

/// <summary>Fetches an answer from the web and does what it says.</summary>
public class Ingamecom
{
    public virtual void run(SIngameComCallSync message) { }
}
