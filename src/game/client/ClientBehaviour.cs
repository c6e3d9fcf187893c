namespace Orb.Common.Client;

/// <summary>Brings the client to life with the scene, and drives it in each frame.</summary>
public class ClientBehaviour : Component
{
}
