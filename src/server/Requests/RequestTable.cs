using System.Reflection;

namespace Quarnel.Server;

/// <summary>All request handlers by code, and all per-second methods.</summary>
sealed class RequestTable
{
    readonly Dictionary<string, List<RequestMethod>> byCode = [];
    readonly List<Action<Player>> forPlayers = [];
    readonly List<Action> everySecond = [];

    /// <summary>
    /// Finds the methods by their attributes. Their classes must have a constructor that takes nothing or the server state.
    /// </summary>
    public RequestTable(ServerState server)
    {
        foreach (var type in typeof(RequestTable).Assembly.GetTypes())
        {
            object? target = null;
            foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var requests = method.GetCustomAttributes<RequestAttribute>().ToList();
                var isTimed = method.IsDefined(typeof(EverySecondAttribute));
                if (requests.Count == 0 && !isTimed) continue;
                target ??= type.GetConstructor(Type.EmptyTypes)?.Invoke(null) ?? Activator.CreateInstance(type, server)!;
                foreach (var request in requests) Add(new RequestMethod(target, method, request));
                if (!isTimed) continue;
                if (method.GetParameters().Length == 0) everySecond.Add(method.CreateDelegate<Action>(target));
                else forPlayers.Add(method.CreateDelegate<Action<Player>>(target));
            }
        }
    }

    public bool Knows(string code) => byCode.ContainsKey(code);

    /// <summary>The handler whose form matches the fields, or null.</summary>
    public RequestMethod? Find(string[] fields) =>
        byCode.TryGetValue(fields[0], out var methods) ? methods.Find(method => method.Accepts(fields)) : null;

    public void EverySecond(ServerState server)
    {
        foreach (var action in everySecond) Try(action);
        foreach (var player in server.Online.ToList())
        {
            Try(player.BookSleep);
            foreach (var action in forPlayers) Try(() => action(player));
        }

        void Try(Action action)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                server.Log($"clock {error}");
            }
        }
    }

    void Add(RequestMethod method)
    {
        // The form with more literals is tried first: "area 0" before "area facility".
        byCode.TryGetValue(method.Request.Code, out var others);
        byCode[method.Request.Code] = [.. (others ?? []).Append(method).OrderByDescending(form => form.LiteralCount)];
    }
}

/// <summary>A handler method paired with one of its request forms.</summary>
sealed class RequestMethod
{
    readonly object target;
    readonly MethodInvoker method;
    readonly ParameterInfo[] parameters;
    readonly Field[] fields;

    /// <summary>For each field, the index of the parameter that receives it, or −1.</summary>
    readonly int[] parameterIndices;

    public RequestMethod(object target, MethodInfo method, RequestAttribute request)
    {
        this.target = target;
        this.method = MethodInvoker.Create(method);
        parameters = method.GetParameters();
        var names = request.Fields.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        fields = [.. names.Select(name => Field.Of(name, parameters))];
        parameterIndices = [.. names.Select(name => Array.FindIndex(parameters, parameter => parameter.Name == name))];
        Request = request;
    }

    public RequestAttribute Request { get; }

    public int LiteralCount => fields.Count(part => part.IsFixed);

    /// <summary>The request without its sequence number, for comparison with a repeat.</summary>
    public string[] WithoutCounter(string[] request) =>
        Request.Fields.StartsWith("counter", StringComparison.Ordinal) ? [request[0], .. request[2..]] : request;

    public bool Accepts(string[] request)
    {
        if (request.Length != fields.Length + 1) return false;
        for (var i = 0; i < fields.Length; i++)
            if (!fields[i].Accepts(request[i + 1])) return false;
        return true;
    }

    public Answer? Run(Player player, string[] request)
    {
        var context = new RequestContext(player);
        var values = new object?[parameters.Length];
        for (var i = 0; i < fields.Length; i++)
        {
            var value = fields[i].Read(request[i + 1], context);
            if (parameterIndices[i] >= 0) values[parameterIndices[i]] = value;
        }
        for (var i = 0; i < values.Length; i++) values[i] ??= ImplicitArgument(parameters[i], context);
        return (Answer?)method.Invoke(target, values.AsSpan());
    }

    /// <summary>The argument for a parameter that no field fills.</summary>
    static object? ImplicitArgument(ParameterInfo parameter, RequestContext context) =>
        parameter.ParameterType == typeof(Player) ? context.Player
        : parameter.ParameterType == typeof(Venue) ? context.Venue
        : parameter.DefaultValue;
}
