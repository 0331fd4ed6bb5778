namespace Quarnel.Engine;

/// <summary>A world service that carries out <see cref="IHost.Call"/> for hosts without platform services.</summary>
public interface IPlatform
{
    void Call(string name, ReadOnlySpan<string> arguments);
}
