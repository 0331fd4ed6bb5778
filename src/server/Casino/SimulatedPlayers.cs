namespace Quarnel.Server;

/// <summary>Ids and names of the simulated players in the roulette and the activity ranking.</summary>
static class SimulatedPlayers
{
    const int FirstId = 900001;

    static readonly string[] Names =
    [
        "Marlene", "Otto_K", "Yuki", "Bramble", "Salvo", "Ines", "Tadeo", "Wren", "Koji", "Lindqvist",
        "Amara", "Piet", "Juno", "Farouk", "Elke", "Dario", "Nils", "Opal", "Ravi", "Sunniva",
        "Caspian", "Mireille", "Teo", "Hanneke", "Idris", "Paloma", "Gus", "Zofia", "Emre", "Lark",
    ];

    public static int Id(int number) => FirstId + number;

    public static string Name(int number) =>
        number < Names.Length ? Names[number] : $"{Names[number % Names.Length]}_{number / Names.Length + 1}";
}
