/*
 * Loads the tables, lets both players play to the end, then prints one row per milestone with a
 * column for each player, followed by their cash flows.
 */
using Quarnel.Pace;
using Quarnel.Rules.Generation;

// Simulates eleven weeks of a sensible and a lazy player and prints their milestones. Run it after every price change.
var tables = GameTables.Load(args.FirstOrDefault() ?? GameTables.FindContent());
// ToList keeps these two instances. A lazy query would build new players, who have not played, for
// each loop below.
var players = new[] { Habits.Sensible, Habits.Lazy }
    .Select(habits => (habits.Name, SimulatedPlayer: new SimulatedPlayer(tables, habits))).ToList();
foreach (var (_, player) in players) player.Play(days: 77);

Console.WriteLine("(hours and minutes played until then)");
Print("map and what", player => player.Name);
// The union of both lists, so a milestone that just one player reached still gets a row.
foreach (var what in players.SelectMany(player => player.SimulatedPlayer.PaceLog.Milestones).Distinct())
    Print(what, player => player.SimulatedPlayer.PaceLog.When(what));

foreach (var (name, player) in players)
{
    Console.WriteLine($"\nThe purse of the {name} player, who holds {player.Diamonds} diamonds");
    player.PaceLog.PrintCashFlow();
}

void Print(string what, Func<(string Name, SimulatedPlayer SimulatedPlayer), string> cell) =>
    Console.WriteLine($"{what,-30}{string.Join("", players.Select(player => $"{cell(player),-16}"))}");
