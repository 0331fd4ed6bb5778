/*
 * Checks that the accept loop outlives failures of both the accept call and the client handler,
 * using delegates in place of a real listener, and that a server set to the game port only has
 * empty sign-in and resource addresses.
 */
using System.Net.Sockets;

namespace Quarnel.Server.Tests;

public class PortTests
{
    [Fact]
    public async Task Clients_are_accepted_again_after_file_handles_ran_out()
    {
        using var stop = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        var log = new List<string>();
        var attempts = 0;
        var served = 0;
        await AcceptLoop.RunAsync(Accept, Serve, log.Add, stop.Token);
        Assert.Equal(2, served);
        Assert.Single(log, line => line.StartsWith("Cannot accept"));

        // The first three calls throw and later ones yield a client, yet the log may hold just one
        // "Cannot accept" line.
        ValueTask<TcpClient> Accept(CancellationToken _) =>
            ++attempts <= 3 ? throw new SocketException((int)SocketError.TooManyOpenSockets) : new(new TcpClient());

        // The first client fails, too; that must not end the loop either.
        Task Serve(TcpClient _)
        {
            if (++served == 1) throw new SocketException((int)SocketError.ConnectionReset);
            return stop.CancelAsync();
        }
    }

    [Fact]
    public void A_server_inside_the_game_opens_only_the_game_port()
    {
        using var game = new TestGame(settings => settings.OnGamePortOnly());
        using var player = game.Login();
        Assert.Equal(("", ""), (game.Server.SignInUrl, game.Server.ResourceUrl));
    }
}
