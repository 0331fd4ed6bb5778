/*
 * Decodes the IL bytes of a method into instructions. AllOf walks the bytes from the start: each
 * opcode determines the size of its operand, and both together determine where the next
 * instruction begins, so one wrong size would garble all that follows.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Quarnel.Pack.Check;

/// <summary>One IL instruction.</summary>
/// <param name="Operand">
/// A token, an index or a jump target, also where the instruction implies it, as <c>ldloc.2</c> does.
/// </param>
readonly record struct Instruction(int Offset, OpCode Code, int Operand)
{
    const byte TwoBytePrefix = 0xFE;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>The name without its variant: "ldloc" for <c>ldloc.2</c> and <c>ldloc.s</c>.</summary>
    public string Name => Code.Name!.Split('.')[0];

    public int? JumpTarget => IsJump(Code) ? Operand : null;

    /// <summary>Not meaningful for calls and returns, which depend on the method's signature.</summary>
    public int PopCount => Code.StackBehaviourPop == StackBehaviour.Pop0 ? 0 : $"{Code.StackBehaviourPop}".Split('_').Length;

    /// <inheritdoc cref="PopCount"/>
    public int PushCount => Code.StackBehaviourPush switch
    {
        StackBehaviour.Push0 => 0,
        StackBehaviour.Push1_push1 => 2,
        _ => 1,
    };

    /// <summary>
    /// Yields nothing for a method without a body, such as an abstract one.
    /// </summary>
    public static IEnumerable<Instruction> AllOf(MethodBase method)
    {
        var bytes = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var offset = 0; offset < bytes.Length;)
        {
            // A two-byte code joins the prefix and the second byte: FE 01 becomes 0xFE01, which as
            // a short is -511, the key of ceq.
            var code = codes[(short)(bytes[offset] == TwoBytePrefix ? TwoBytePrefix << 8 | bytes[offset + 1] : bytes[offset])];
            var start = offset + code.Size;
            var size = OperandSize(code, bytes, start);
            // A jump reads its single byte as signed because it can lead backwards. For a switch
            // the operand is the number of its cases, and of an eight-byte constant only the first
            // four bytes are kept.
            var operand = size switch
            {
                0 => char.IsDigit(code.Name![^1]) ? code.Name[^1] - '0' : 0,
                1 => IsJump(code) ? (sbyte)bytes[start] : bytes[start],
                2 => BitConverter.ToUInt16(bytes, start),
                _ => BitConverter.ToInt32(bytes, start),
            };
            // A jump counts from the end of its instruction: br.s at offset 10 with the operand 5
            // leads to 10 + 2 + 5 = 17.
            yield return new Instruction(offset, code, IsJump(code) ? start + size + operand : operand);
            offset = start + size;
        }
    }

    static bool IsJump(OpCode code) => code.OperandType is OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget;

    /// <summary>
    /// A switch with 3 cases takes 4 + 4 × 3 = 16 bytes, the count and then the targets.
    /// </summary>
    static int OperandSize(OpCode code, byte[] bytes, int start) => code.OperandType switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, start),
        _ => 4,
    };
}
