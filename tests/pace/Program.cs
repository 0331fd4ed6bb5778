using Quarnel.Pace;
using Quarnel.Rules.Making;

// Plays two weeks as a sensible and as a lazy player and prints when each reaches what. Run it after every change of a price.
var tables = GameTables.Load(args.FirstOrDefault() ?? GameTables.FindContent());
var players = new[] { Habits.Sensible, Habits.Lazy }.Select(habits => (habits.Name, Player: new Player(tables, habits))).ToList();
foreach (var (_, player) in players) player.Play(days: 14);

Console.WriteLine("(hours and minutes played until then)");
Print("map and what", player => player.Name);
foreach (var what in players.SelectMany(player => player.Player.Diary.Milestones).Distinct())
    Print(what, player => player.Player.Diary.When(what));

foreach (var (name, player) in players)
{
    Console.WriteLine($"\nThe purse of the {name} player, who has earned {player.Diamonds} diamonds");
    player.Diary.PrintPurse();
}

void Print(string what, Func<(string Name, Player Player), string> cell) =>
    Console.WriteLine($"{what,-26}{string.Join("", players.Select(player => $"{cell(player),-16}"))}");
