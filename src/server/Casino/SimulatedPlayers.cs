namespace Quarnel.Server;

/// <summary>Ids and names of the simulated players in the roulette and the activity ranking.</summary>
static class SimulatedPlayers
{
    const int FirstId = 900001;

    /// <summary>Groups of five women and five men alternate, like the portraits of table "Head".</summary>
    static readonly string[] Names =
    [
        "Marlene", "Yuki", "Bramble", "Ines", "Wren", "Otto_K", "Salvo", "Tadeo", "Koji", "Lindqvist",
        "Amara", "Juno", "Elke", "Opal", "Sunniva", "Piet", "Farouk", "Dario", "Nils", "Ravi",
        "Mireille", "Hanneke", "Paloma", "Zofia", "Lark", "Caspian", "Teo", "Idris", "Gus", "Emre",
    ];

    public static int Id(int number) => FirstId + number;

    public static string Name(int number) =>
        number < Names.Length ? Names[number] : $"{Names[number % Names.Length]}_{number / Names.Length + 1}";
}
