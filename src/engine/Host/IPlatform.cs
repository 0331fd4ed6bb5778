namespace Quarnel.Engine;

/// <summary>A service of the world that carries out <see cref="IHost.Call"/> for hosts without platform services of their own.</summary>
public interface IPlatform
{
    void Call(string name, ReadOnlySpan<string> arguments);
}
