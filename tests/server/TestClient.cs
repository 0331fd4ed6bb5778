using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Text;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

/// <summary>A protocol client for tests. Keeps the last balances that it received.</summary>
sealed class TestClient : IDisposable
{
    readonly TcpClient socket = new();
    readonly LineReader reader;
    readonly TestClock clock;

    public TestClient(string address, TestClock clock)
    {
        this.clock = clock;
        socket.Connect(IPEndPoint.Parse(address));
        socket.NoDelay = true;
        socket.ReceiveTimeout = 10000;
        reader = new LineReader(socket.GetStream(), Framing.MaxFrameBytes);
    }

    public LoginReply Me { get; private set; } = null!;

    public long BytesSent { get; private set; }

    public long BytesReceived => reader.BytesRead;

    public Balances Balances { get; private set; } = null!;

    public Answers Login(string account)
    {
        var answers = Ask(Net_login, account);
        Me = answers.Get<LoginReply>();
        return answers;
    }

    /// <summary>
    /// Sends a request and returns its reply: the frames between the replies to a heartbeat before and after it.
    /// </summary>
    public Answers Ask(params string[] request)
    {
        Poll();
        Write(Framing.Request(request));
        return Poll();
    }

    /// <summary>Sends a request under an id, as a client does that marks what it resends.</summary>
    public Answers AskAs(string id, params string[] request)
    {
        Write(Framing.Request([Net_requestId, id]));
        return Ask(request);
    }

    /// <summary>Returns the frames that the server has pushed since the last request.</summary>
    public Answers Poll()
    {
        Write(Framing.Request([Net_heart]));
        var frames = new List<string[]>();
        while (Read() is { } frame)
        {
            if (frame.Length == 2 && Message.CodeOf(frame[1]) == Net_heart)
                return TrackBalances(new Answers(frames));
            frames.Add(frame);
        }
        throw new IOException($"The server has closed the connection after {frames.Count} frames.");
    }

    /// <summary>Advances the clock while staying connected. Returns the frames that the server pushed meanwhile.</summary>
    public Answers Wait(int seconds)
    {
        var frames = new List<string[]>();
        for (; seconds > 0; seconds -= 60)
        {
            clock.Pass(Math.Min(seconds, 60));
            frames.AddRange(Poll().Frames);
        }
        return new Answers(frames);
    }

    public void Write(string text) => Write(Encoding.UTF8.GetBytes(text));

    public void Write(byte[] bytes)
    {
        BytesSent += bytes.Length;
        socket.GetStream().Write(bytes);
    }

    /// <summary>The next frame, or null when the server has closed the connection.</summary>
    public string[]? Read()
    {
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        try
        {
            var line = reader.ReadLineAsync(timeout.Token).AsTask().GetAwaiter().GetResult();
            return line == null ? null : Framing.SplitFrame(line);
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <summary>Disconnects and waits until the server has closed its side.</summary>
    public void Dispose()
    {
        try
        {
            socket.Client.Shutdown(SocketShutdown.Send);
            while (Read() != null) { }
        }
        catch (SocketException)
        {
            // The server had already closed the connection.
        }
        socket.Dispose();
    }

    Answers TrackBalances(Answers answers)
    {
        if (answers.Find<Balances>() is { } balances) Balances = balances;
        return answers;
    }
}

/// <summary>The frames that answered a request.</summary>
sealed class Answers(List<string[]> frames)
{
    static readonly Dictionary<string, string> names = NamesByCode().ToDictionary();

    public IReadOnlyList<string[]> Frames => frames;

    /// <summary>
    /// The record types of the messages in order, such as "Booked Balances*". The primary message is marked with a star, and the
    /// variant for an activity map with "activity:".
    /// </summary>
    public string Messages => string.Join(' ', frames.Select(frame => names[frame[0]] + (IsPrimary(frame) ? "*" : "")));

    /// <summary>The word of a refusal, or null.</summary>
    public string? Refusal => Find<Refused>()?.Word;

    public T Get<T>() where T : Message =>
        Find<T>() ?? throw new InvalidOperationException($"No {typeof(T).Name} in: {Messages}");

    public T? Find<T>() where T : Message
    {
        var code = (MessageAttribute)Attribute.GetCustomAttribute(typeof(T), typeof(MessageAttribute))!;
        var frame = frames.Find(frame => frame[0] == code.Code || frame[0] == code.ActivityCode);
        return frame == null ? null : Message.Read<T>(frame);
    }

    public IEnumerable<T> Pairs<T>() where T : Pair => frames
        .Where(frame => frame[0] == Net_updateRequestData)
        .SelectMany(frame => KeyedUpdates.Read(frame).Pairs)
        .OfType<T>();

    /// <summary>Refusals, login replies and new mails have no field for the request's code.</summary>
    static bool IsPrimary(string[] frame) => frame[0] is not (Net_refused or Net_loginReply or Net_newMail) && frame[1] != "0";

    static IEnumerable<(string Code, string Name)> NamesByCode()
    {
        foreach (var type in typeof(Message).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<MessageAttribute>() is not { } message) continue;
            yield return (message.Code, type.Name);
            if (message.ActivityCode is { } activity) yield return (activity, $"activity:{type.Name}");
        }
    }
}
