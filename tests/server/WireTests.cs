/*
 * Checks the text formats between client and server without starting a server. Server frames and
 * client requests go through Framing and back, JSON and message fields are read into records, and
 * LineReader takes lines from a stream that delivers them in small pieces.
 */
using System.Text;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class WireTests
{
    [Fact]
    public void Texts_with_spaces_and_line_breaks_survive_framing()
    {
        // The space and the line break would split the frame if they were not escaped. The count
        // of three fields proves that the mail stays one field. 28800 is hexadecimal 7080 in
        // decimal.
        var mail = new MailRecord { Id = 3, Title = "Hé, you & \"you\"", Text = "two\nlines # one" };
        var line = new StringBuilder();
        Framing.AppendFrame(line, new MailChanged(mail).ToFields("7080"));
        var fields = Framing.SplitFrame(line.ToString().TrimEnd('\n'));
        Assert.Equal(["a080", "28800"], fields[..2]);
        Assert.Equal(3, fields.Length);
        Assert.Equal(mail, Message.Read<MailChanged>(fields).Mail);
    }

    [Fact]
    public void A_field_cannot_smuggle_in_a_second_request()
    {
        // Each \r and \n inside a field becomes one space, hence the two spaces after x. The empty
        // last field survives as well.
        var line = Encoding.UTF8.GetString(Framing.Request([Net_createRole, "x\r\n7051\r0", ""]));
        Assert.Equal("7002\rx  7051 0\r\r\n", line);
        Assert.Equal(["7002", "x  7051 0", ""], Framing.SplitRequest(line[..^1]));
    }

    [Fact]
    public void Numbers_are_read_from_texts_and_missing_keys_get_defaults()
    {
        // The id is quoted and the 7 is not, yet both are read as numbers.
        var region = WireJson.Read<RegionRecord>("""{"id":"1014","t":0,"lc":[{"k":"0","i":7,"s":1}]}""");
        Assert.Equal((1014, 7), (region.Id, region.Staff.Single().Role));
        Assert.Empty(region.Items);
    }

    /// <summary>
    /// The first frame has too few fields; the others have eleven, one of them not a number or
    /// beyond 32 bits. Throws accepts no other exception type, not even OverflowException.
    /// </summary>
    [Theory]
    [InlineData("a020 0 1 2 3")]
    [InlineData("a020 0 1 x 0 0 0 0 0 0 0")]
    [InlineData("a020 0 99999999999 0 0 0 0 0 0 0 0")]
    public void A_malformed_frame_is_rejected(string line) =>
        Assert.Throws<FormatException>(() => Message.Read<Balances>(Framing.SplitFrame(line)));

    [Fact]
    public async Task Lines_are_read_whole_however_they_arrive()
    {
        // Only \n ends a line, so the \r after ü must be kept. With a maxLength of 10000, 9999
        // characters pass and 10000 fail.
        string[] lines = ["", "a", new string('b', 9000), "ü\r", new string('c', 9999)];
        var text = string.Join('\n', lines) + "\n" + new string('d', 10000) + "\n";
        using var stream = new SlowStream(Encoding.UTF8.GetBytes(text));
        var reader = new LineReader(stream, maxLength: 10000);
        foreach (var line in lines) Assert.Equal(line, await reader.ReadLineAsync(TestContext.Current.CancellationToken));
        await Assert.ThrowsAsync<InvalidDataException>(
            async () => await reader.ReadLineAsync(TestContext.Current.CancellationToken));
    }

    /// <summary>Returns a few bytes per read, so that characters and lines are split.</summary>
    sealed class SlowStream(byte[] bytes) : MemoryStream(bytes)
    {
        /// <summary>
        /// Min keeps the slice valid when the reader offers fewer than 7 bytes of room.
        /// </summary>
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) =>
            base.ReadAsync(buffer[..Math.Min(buffer.Length, 7)], cancellationToken);
    }
}
