using System.Reflection;

namespace Quarnel.Server;

/// <summary>Every request that the server knows, by code, and everything that it does each second.</summary>
sealed class RequestTable
{
    readonly Dictionary<string, List<RequestMethod>> byCode = [];
    readonly List<Action<Player>> forPlayers = [];
    readonly List<Action> everySecond = [];

    /// <summary>Finds the methods by their attributes, in classes that need nothing or only the world.</summary>
    public RequestTable(World world)
    {
        foreach (var type in typeof(RequestTable).Assembly.GetTypes())
        {
            object? target = null;
            foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var requests = method.GetCustomAttributes<RequestAttribute>().ToList();
                var isTimed = method.IsDefined(typeof(EverySecondAttribute));
                if (requests.Count == 0 && !isTimed) continue;
                target ??= type.GetConstructor(Type.EmptyTypes)?.Invoke(null) ?? Activator.CreateInstance(type, world)!;
                foreach (var request in requests) Add(new RequestMethod(target, method, request));
                if (!isTimed) continue;
                if (method.GetParameters().Length == 0) everySecond.Add(method.CreateDelegate<Action>(target));
                else forPlayers.Add(method.CreateDelegate<Action<Player>>(target));
            }
        }
    }

    public bool Knows(string code) => byCode.ContainsKey(code);

    /// <summary>The method that these fields are meant for, or null when none takes them.</summary>
    public RequestMethod? Find(string[] fields) =>
        byCode.TryGetValue(fields[0], out var methods) ? methods.Find(method => method.Takes(fields)) : null;

    public void EverySecond(World world)
    {
        foreach (var act in everySecond) Try(act);
        foreach (var player in world.Online.ToList())
            foreach (var act in forPlayers)
                Try(() => act(player));

        void Try(Action act)
        {
            try
            {
                act();
            }
            catch (Exception error)
            {
                world.Log($"clock {error}");
            }
        }
    }

    void Add(RequestMethod method)
    {
        // The form with more fixed texts comes first: "area 0" before "area facility".
        byCode.TryGetValue(method.Request.Code, out var others);
        byCode[method.Request.Code] = [.. (others ?? []).Append(method).OrderByDescending(form => form.FixedTexts)];
    }
}

/// <summary>A method together with one form of the request that it answers.</summary>
sealed class RequestMethod
{
    readonly object target;
    readonly MethodInvoker method;
    readonly ParameterInfo[] parameters;
    readonly Field[] fields;

    /// <summary>For each field the place of the parameter that gets it, or −1.</summary>
    readonly int[] places;

    public RequestMethod(object target, MethodInfo method, RequestAttribute request)
    {
        this.target = target;
        this.method = MethodInvoker.Create(method);
        parameters = method.GetParameters();
        var names = request.Fields.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        fields = [.. names.Select(name => Field.Of(name, parameters))];
        places = [.. names.Select(name => Array.FindIndex(parameters, parameter => parameter.Name == name))];
        Request = request;
    }

    public RequestAttribute Request { get; }

    public int FixedTexts => fields.Count(part => part.IsFixed);

    /// <summary>The form in which the client repeats a request on the activity map.</summary>
    public bool IsReconnectForm => Request.Fields.StartsWith("activity", StringComparison.Ordinal)
        && Request.Fields.EndsWith(" activity", StringComparison.Ordinal);

    /// <summary>The fields that tell one request of a code from another.</summary>
    public string[] WithoutCounter(string[] request) =>
        Request.Fields.StartsWith("counter", StringComparison.Ordinal) ? [request[0], .. request[2..]] : request;

    public bool Takes(string[] request)
    {
        if (request.Length != fields.Length + 1) return false;
        for (var i = 0; i < fields.Length; i++)
            if (!fields[i].Takes(request[i + 1])) return false;
        return true;
    }

    public Answer? Run(Player player, string[] request)
    {
        var call = new Call(player);
        var values = new object?[parameters.Length];
        for (var i = 0; i < fields.Length; i++)
        {
            var value = fields[i].Read(request[i + 1], call);
            if (places[i] >= 0) values[places[i]] = value;
        }
        for (var i = 0; i < values.Length; i++) values[i] ??= Given(parameters[i], call);
        return (Answer?)method.Invoke(target, values.AsSpan());
    }

    /// <summary>What a parameter gets that no field fills.</summary>
    static object? Given(ParameterInfo parameter, Call call) =>
        parameter.ParameterType == typeof(Player) ? call.Player
        : parameter.ParameterType == typeof(Venue) ? call.Venue
        : parameter.DefaultValue;
}
