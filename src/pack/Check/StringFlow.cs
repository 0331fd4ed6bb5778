using System.Reflection;
using System.Reflection.Emit;

namespace Quarnel.Pack.Check;

/// <summary>A string literal in compiled code, with the method that contains it.</summary>
sealed record Literal(string Text, MethodBase Method);

/// <summary>
/// Finds the string literals that can reach an argument of a call. It follows them through locals, parameters, return values,
/// fields, arrays and conditional expressions of one assembly, regardless of the order of execution. Strings that are computed
/// or that pass through another assembly are not followed.
/// </summary>
sealed class StringFlow
{
    const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>The values that are assigned to each node. A node is a literal, a variable or a new array.</summary>
    readonly Dictionary<object, List<object>> sources = [];

    readonly List<Call> calls = [];
    readonly Module module;
    readonly Func<Call, IEnumerable<object?>?>? resultOf;

    /// <param name="resultOf">
    /// Returns the nodes that the result of a call stands for; null follows the called method itself if it is in this assembly.
    /// </param>
    public StringFlow(Assembly assembly, Func<Call, IEnumerable<object?>?>? resultOf = null)
    {
        module = assembly.ManifestModule;
        this.resultOf = resultOf;
        foreach (var type in assembly.GetTypes())
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
                Scan(method);
    }

    /// <param name="Arguments">The nodes of the declared parameters, without the instance.</param>
    public sealed record Call(MethodBase Caller, MethodBase Target, object? Instance, object?[] Arguments);

    /// <summary>Members are identified by token, which all instantiations of a generic member share.</summary>
    sealed record Variable(int Member, string Kind, int Index = 0);

    /// <summary>The node of the constant <c>null</c>.</summary>
    public static object Null { get; } = new();

    public IReadOnlyList<Call> Calls => calls;

    /// <summary>Assumes that a literal is passed at a call, in addition to its real argument.</summary>
    public void Assume(Call call, int argument, string text) =>
        Assign(Parameter(call.Target, argument + (call.Target.IsStatic ? 0 : 1)), new Literal(text, call.Caller));

    public IEnumerable<Literal> LiteralsIn(object? node)
    {
        var reached = new HashSet<object>();
        Visit(node);
        return reached.OfType<Literal>();

        void Visit(object? next)
        {
            if (next != null && reached.Add(next)) sources.GetValueOrDefault(next)?.ForEach(Visit);
        }
    }

    static Variable Parameter(MethodBase method, int index) => new(method.MetadataToken, "parameter", index);

    static Variable Result(MethodBase method) => new(method.MetadataToken, "result");

    /// <summary>Simulates the method's evaluation stack. A null entry is a value that holds no known literal.</summary>
    void Scan(MethodBase method)
    {
        var stack = new Stack<object?>();
        var stacksAtJumpTargets = new Dictionary<int, object[]>();
        if (method is MethodInfo overriding && overriding.GetBaseDefinition() is var first && first.Module == module)
            Assign(Result(first), Result(method));

        foreach (var instruction in Instruction.AllOf(method))
        {
            if (stacksAtJumpTargets.TryGetValue(instruction.Offset, out var joined))
            {
                JumpTo(instruction.Offset);
                stack = new Stack<object?>(joined.Reverse());
            }
            Execute(method, instruction, stack);
            if (instruction.JumpTarget is { } target) JumpTo(target);
            if (instruction.Code.FlowControl is FlowControl.Branch or FlowControl.Return or FlowControl.Throw) stack.Clear();
        }

        void JumpTo(int offset)
        {
            stacksAtJumpTargets.TryAdd(offset, [.. stack.Select(_ => new object())]);
            foreach (var (slot, value) in stacksAtJumpTargets[offset].Zip(stack)) Assign(slot, value);
        }
    }

    void Execute(MethodBase method, Instruction instruction, Stack<object?> stack)
    {
        var operand = instruction.Operand;
        if (instruction.Code.OperandType == OperandType.InlineMethod && instruction.Code.FlowControl == FlowControl.Call)
        {
            Invoke(method, instruction, stack);
            return;
        }

        var popped = Pop(stack, instruction.Name == "ret" ? stack.Count : instruction.PopCount);
        object? pushed = null;
        switch (instruction.Name)
        {
            case "ldstr": pushed = new Literal(module.ResolveString(operand), method); break;
            case "ldnull": pushed = Null; break;
            case "newarr": pushed = new object(); break;
            case "dup" or "ldelem": pushed = popped[0]; break;
            case "ldarg": pushed = Parameter(method, operand); break;
            case "ldloc": pushed = new Variable(method.MetadataToken, "local", operand); break;
            case "ldfld" or "ldsfld": pushed = Field(); break;
            case "starg": Assign(Parameter(method, operand), popped[0]); break;
            case "stloc": Assign(new Variable(method.MetadataToken, "local", operand), popped[0]); break;
            case "stfld" or "stsfld": Assign(Field(), popped[^1]); break;
            case "stelem": Assign(popped[0], popped[^1]); break;
            case "ret": Assign(Result(method), popped.FirstOrDefault()); break;
        }
        for (var i = 0; i < instruction.PushCount; i++) stack.Push(pushed);

        Variable? Field() =>
            Resolve(method, operand) is var field && field.Module == module ? new(field.MetadataToken, "field") : null;
    }

    void Invoke(MethodBase caller, Instruction instruction, Stack<object?> stack)
    {
        var target = (MethodBase)Resolve(caller, instruction.Operand);
        var isCreation = instruction.Code == OpCodes.Newobj;
        var isOwn = target.Module == module;
        var arguments = Pop(stack, target.GetParameters().Length);
        var instance = target.IsStatic || isCreation ? null : Pop(stack, 1)[0];
        var call = new Call(caller, target, instance, arguments);

        calls.Add(call);
        if (isOwn)
            foreach (var (index, argument) in arguments.Index())
                Assign(Parameter(target, index + (target.IsStatic ? 0 : 1)), argument);
        if (isCreation) stack.Push(null);
        else if (target is MethodInfo { ReturnType: var type } && type != typeof(void)) stack.Push(ResultOf(call));
    }

    object? ResultOf(Call call)
    {
        if (resultOf?.Invoke(call) is not { } sources) return call.Target.Module == module ? Result(call.Target) : null;
        var result = new object();
        foreach (var source in sources) Assign(result, source);
        return result;
    }

    MemberInfo Resolve(MethodBase context, int token) => module.ResolveMember(
        token, context.DeclaringType!.GetGenericArguments(), context.IsGenericMethod ? context.GetGenericArguments() : null)!;

    /// <summary>Returns the values in the order in which they were pushed. A handler's exception is never on the stack.</summary>
    static object?[] Pop(Stack<object?> stack, int count)
    {
        var values = new object?[count];
        for (var i = count - 1; i >= 0; i--) stack.TryPop(out values[i]);
        return values;
    }

    void Assign(object? target, object? value)
    {
        if (target == null || target == Null || value == null) return;
        sources.TryAdd(target, []);
        sources[target].Add(value);
    }
}
