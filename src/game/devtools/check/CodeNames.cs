/*
 * Reads the instructions of every method in the game's own assembly to learn what its string
 * constants and string fields are used for. ReadMethod keeps the loaded texts in a list that
 * imitates the evaluation stack, and the next call, store or return takes them off. The name of
 * the called method decides the usage, by way of usageByMethod. The result is computed once, on
 * the first access to All, and GetTexts and GetUsages only filter it.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Clv;

/// <summary>Finds out how the code uses the names in its string constants, and in fields. Reads the compiled game, so that no list of names has to be maintained.</summary>
static class CodeNames
{
    /// <summary>
    /// Other covers a text whose consumer says nothing about its meaning, such as a store, a return
    /// or a call missing from usageByMethod.
    /// </summary>
    public enum Usage { Other, RaisesEvent, ListensToEvent, SetsVariable, ChangesVariables, ReadsCondition, RunsScript, LoadsScene }

    /// <summary>One use of a string constant or of a text field.</summary>
    public readonly record struct Reference(Type Caller, Usage Usage, string Text, FieldInfo Field);

    /// <summary>
    /// The key is the bare method name, so overloads and methods of the same name in other classes
    /// count too. A new method that takes names must be entered here, or its texts end up as Other.
    /// </summary>
    static readonly Dictionary<string, Usage> usageByMethod = new()
    {
        [nameof(EventManager.TriggerEvent)] = Usage.RaisesEvent,
        [nameof(EventManager.TriggerEventSafely)] = Usage.RaisesEvent,
        [nameof(EventManager.AddEventListener)] = Usage.ListensToEvent,
        [nameof(GameStateManager.SetGameVar)] = Usage.SetsVariable,
        [nameof(GameStateManager.ApplyVariableChange)] = Usage.ChangesVariables,
        [nameof(GameStateManager.CheckCondition)] = Usage.ReadsCondition,
        [nameof(GameStateManager.GetGameVar)] = Usage.ReadsCondition,
        [nameof(BlockingManager.QueueScript)] = Usage.RunsScript,
        ["RunScript"] = Usage.RunsScript,
        [nameof(Stage.LoadScene)] = Usage.LoadsScene,
        [nameof(SceneChangeManager.TravelToScene)] = Usage.LoadsScene,
        [nameof(SceneChangeManager.PausableLoadScene)] = Usage.LoadsScene,
    };

    /// <summary>
    /// Codes of two bytes have 0xfe as their high byte and are negative as a short: ceq is 0xfe01,
    /// or -511.
    /// </summary>
    static readonly Dictionary<short, OpCode> opCodes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)).ToDictionary(code => code.Value);

    public static IReadOnlyList<Reference> All => field ??= FindReferences();

    /// <summary>Returns all string constants, or only those with one of the given uses.</summary>
    public static HashSet<string> GetTexts(params Usage[] usages) => [.. All.Where(m => m.Text != null && (usages.Length == 0 || usages.Contains(m.Usage))).Select(m => m.Text)];

    /// <summary>Returns how the text in a field is used.</summary>
    public static IEnumerable<Usage> GetUsages(FieldInfo field) => All.Where(m => m.Field?.HasSameMetadataDefinitionAs(field) == true).Select(m => m.Usage).Distinct();

    static List<Reference> FindReferences()
    {
        // DeclaredOnly keeps inherited methods from being read again for each derived type.
        const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var references = new List<Reference>();
        foreach (var type in typeof(CodeNames).Assembly.GetTypes())
        {
            // Lambdas and iterators have their code in nested types. The outermost type is
            // recorded as the caller, so that searches by class name find them.
            var owner = type;
            while (owner.DeclaringType != null) owner = owner.DeclaringType;
            // Constructors are included because field initialisers run in them.
            foreach (var method in type.GetMethods(DeclaredMembers).Concat<MethodBase>(type.GetConstructors(DeclaredMembers)))
                if (method.GetMethodBody() is { } body) ReadMethod(method, body.GetILAsByteArray(), owner, references);
        }
        return references;
    }

    /// <summary>Collects string constants and text fields until an instruction consumes them, and records how they are used.</summary>
    static void ReadMethod(MethodBase method, byte[] body, Type owner, List<Reference> references)
    {
        // Tokens inside generic code can only be resolved with the type arguments around them.
        var typeArguments = method.DeclaringType.GetGenericArguments();
        // Constructors don't support GetGenericArguments, so they must not reach that call.
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        // Loaded texts that nothing has consumed yet, with the newest last, as on the stack.
        var pending = new List<(string text, FieldInfo field)>();
        for (int position = 0; position < body.Length;)
        {
            // After a 0xfe the second byte is the low one: the bytes FE 01 are looked up as
            // 0xfe01. Other codes are a single byte.
            var code = opCodes[body[position] == 0xfe ? BitConverter.ToInt16([body[position + 1], 0xfe]) : body[position]];
            position += code.Size;
            // Only operands that name a string, field or method are read as tokens.
            int token = code.OperandType is OperandType.InlineString or OperandType.InlineField or OperandType.InlineMethod ? BitConverter.ToInt32(body, position) : 0;
            if (code.OperandType == OperandType.InlineString) pending.Add((method.Module.ResolveString(token), null));
            else if (code.OperandType == OperandType.InlineField && code.StackBehaviourPush != StackBehaviour.Push0)
            {
                // An instruction that stores a field pushes nothing and so doesn't get here. It is
                // handled as a store below.
                if (method.Module.ResolveField(token, typeArguments, methodArguments) is { } field && field.FieldType == typeof(string)) pending.Add((null, field));
            }
            else if (code == OpCodes.Call || code == OpCodes.Callvirt || code == OpCodes.Newobj) HandleCall(method.Module.ResolveMethod(token, typeArguments, methodArguments));
            else if (code.FlowControl == FlowControl.Return || code.Name.StartsWith("st")) Consume(pending.Count, Usage.Other);
            // Has to match the exact size of the operand, or the following bytes would be read as
            // instructions. A switch holds a count and four bytes per target, so 3 targets take 16
            // bytes.
            position += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, position),
                _ => 4,
            };
        }

        void HandleCall(MethodBase calledMethod)
        {
            // Only string parameters matter, since numbers and objects never enter the pending
            // list.
            int textCount = calledMethod.GetParameters().Count(p => p.ParameterType == typeof(string));
            // An argument may have been computed instead of loaded, so there can be fewer pending
            // texts than parameters.
            if (!usageByMethod.TryGetValue(calledMethod.Name, out var usage)) Consume(Math.Min(pending.Count, textCount), Usage.Other);
            else
            {
                // The variable's name comes first. The rest belongs to its value.
                if (usage == Usage.SetsVariable && textCount == 2) Consume(Math.Max(pending.Count - 1, 0), Usage.Other);
                // Takes everything pending, not just as many as there are parameters: for a call
                // with (x ? "a" : "b") both texts have been loaded, and both have this usage. For
                // a variable set to a constant, as in ("met", "true"), "true" is already gone as
                // Other and "met" remains.
                Consume(pending.Count, usage);
            }
        }

        // Takes the newest entries, as a call takes its arguments from the top of the stack. The
        // count must not exceed what is pending, which the callers ensure with Min and Max.
        void Consume(int count, Usage usage)
        {
            foreach (var (text, field) in pending[^count..]) references.Add(new Reference(owner, usage, text, field));
            pending.RemoveRange(pending.Count - count, count);
        }
    }
}
