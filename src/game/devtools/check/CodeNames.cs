using System.Reflection;
using System.Reflection.Emit;

namespace Clv;

/// <summary>Finds out how the code uses the names in its string constants, and in fields. Reads the compiled game, so that no list has to be maintained.</summary>
static class CodeNames
{
    public enum Use { Other, Raises, Hears, Sets, Changes, Asks, Runs, Goes }

    /// <summary>One use of a string constant, or of a field that contains one.</summary>
    public readonly record struct Reference(Type By, Use Use, string Text, FieldInfo Field);

    static readonly Dictionary<string, Use> uses = new()
    {
        [nameof(EventManager.TriggerEvent)] = Use.Raises,
        [nameof(EventManager.TriggerEventSafely)] = Use.Raises,
        [nameof(EventManager.AddEventListener)] = Use.Hears,
        [nameof(GameStateManager.SetGameVar)] = Use.Sets,
        [nameof(GameStateManager.ApplyVariableChange)] = Use.Changes,
        [nameof(GameStateManager.CheckCondition)] = Use.Asks,
        [nameof(GameStateManager.GetGameVar)] = Use.Asks,
        [nameof(BlockingManager.QueueScript)] = Use.Runs,
        ["RunScript"] = Use.Runs,
        [nameof(Stage.LoadScene)] = Use.Goes,
        [nameof(SceneChangeManager.TravelToScene)] = Use.Goes,
        [nameof(SceneChangeManager.PausableLoadScene)] = Use.Goes,
    };

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)).ToDictionary(code => code.Value);

    public static IReadOnlyList<Reference> All => field ??= Read();

    /// <summary>Returns all string constants, or only those with one of the given uses.</summary>
    public static HashSet<string> Texts(params Use[] uses) => [.. All.Where(m => m.Text != null && (uses.Length == 0 || uses.Contains(m.Use))).Select(m => m.Text)];

    /// <summary>Returns how the text in a field is used.</summary>
    public static IEnumerable<Use> Of(FieldInfo field) => All.Where(m => m.Field?.HasSameMetadataDefinitionAs(field) == true).Select(m => m.Use).Distinct();

    static List<Reference> Read()
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<Reference>();
        foreach (var type in typeof(CodeNames).Assembly.GetTypes())
        {
            var owner = type;
            while (owner.DeclaringType != null) owner = owner.DeclaringType;
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                if (method.GetMethodBody() is { } body) Read(method, body.GetILAsByteArray(), owner, found);
        }
        return found;
    }

    /// <summary>Collects string constants and fields until a call consumes them, and records what that call does with them.</summary>
    static void Read(MethodBase method, byte[] body, Type owner, List<Reference> found)
    {
        var types = method.DeclaringType.GetGenericArguments();
        var own = method.IsGenericMethod ? method.GetGenericArguments() : null;
        var waiting = new List<(string text, FieldInfo field)>();
        for (int at = 0; at < body.Length;)
        {
            var code = codes[body[at] == 0xfe ? BitConverter.ToInt16([body[at + 1], 0xfe]) : body[at]];
            at += code.Size;
            int token = code.OperandType is OperandType.InlineString or OperandType.InlineField or OperandType.InlineMethod ? BitConverter.ToInt32(body, at) : 0;
            if (code.OperandType == OperandType.InlineString) waiting.Add((method.Module.ResolveString(token), null));
            else if (code.OperandType == OperandType.InlineField && code.StackBehaviourPush != StackBehaviour.Push0)
            {
                if (method.Module.ResolveField(token, types, own) is { } field && field.FieldType == typeof(string)) waiting.Add((null, field));
            }
            else if (code == OpCodes.Call || code == OpCodes.Callvirt || code == OpCodes.Newobj) Call(method.Module.ResolveMethod(token, types, own));
            else if (code.FlowControl == FlowControl.Return || code.Name.StartsWith("st")) Take(waiting.Count, Use.Other);
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }

        void Call(MethodBase called)
        {
            int texts = called.GetParameters().Count(p => p.ParameterType == typeof(string));
            if (!uses.TryGetValue(called.Name, out var use)) Take(Math.Min(waiting.Count, texts), Use.Other);
            else
            {
                // The variable's name comes first. The rest belongs to its value.
                if (use == Use.Sets && texts == 2) Take(Math.Max(waiting.Count - 1, 0), Use.Other);
                Take(waiting.Count, use);
            }
        }

        void Take(int count, Use use)
        {
            foreach (var (text, field) in waiting[^count..]) found.Add(new Reference(owner, use, text, field));
            waiting.RemoveRange(waiting.Count - count, count);
        }
    }
}
