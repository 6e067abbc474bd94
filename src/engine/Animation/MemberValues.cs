/*
 * Converts the values of fields and properties to four-channel vectors and back, so that they can
 * be blended as numbers. ToVector reads a boxed value, and GetSetter returns a delegate that
 * converts a blended vector to the member's type and stores it. Building a setter emits IL, so
 * each is cached by its member. It takes the owner as an argument, so one setter serves all
 * instances.
 */
using System.Numerics;
using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>Compiled setters for fields and properties. They write values every frame without allocating memory.</summary>
static class MemberValues
{
    static readonly Dictionary<MemberInfo, Action<object, Vector4>> setters = [];

    public static bool CanHold(Type type) =>
        type == typeof(float) || type == typeof(int) || type == typeof(bool) || type == typeof(Colour)
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4);

    /// <summary>
    /// Unused channels are 0. Null and types that CanHold rejects give a zero vector.
    /// </summary>
    public static Vector4 ToVector(object value) => value switch
    {
        float f => new Vector4(f, 0, 0, 0),
        int i => new Vector4(i, 0, 0, 0),
        bool b => new Vector4(b ? 1 : 0, 0, 0, 0),
        Vector2 v => new Vector4(v, 0, 0),
        Vector3 v => new Vector4(v, 0),
        Vector4 v => v,
        Colour c => c.Vector,
        _ => default,
    };

    public static Action<object, Vector4> GetSetter(Member member) =>
        setters.TryGetValue(member.Info, out var setter) ? setter : setters[member.Info] = CreateSetter(member);

    static Action<object, Vector4> CreateSetter(Member member)
    {
        if (member.Type == typeof(float)) return CreateTypedSetter<float>(member, static v => v.X);
        // Rounds to the nearest integer, and halves to the even one: 2.5 becomes 2, 3.5 becomes 4.
        if (member.Type == typeof(int)) return CreateTypedSetter<int>(member, static v => (int)MathF.Round(v.X));
        if (member.Type == typeof(bool)) return CreateTypedSetter<bool>(member, static v => v.X >= 0.5f);
        if (member.Type == typeof(Vector2)) return CreateTypedSetter<Vector2>(member, static v => new Vector2(v.X, v.Y));
        if (member.Type == typeof(Vector3)) return CreateTypedSetter<Vector3>(member, static v => new Vector3(v.X, v.Y, v.Z));
        if (member.Type == typeof(Colour)) return CreateTypedSetter<Colour>(member, static v => Colour.From(v));
        // Vector4 is the only type of CanHold left here. A new type needs a case in CanHold, in
        // ToVector and above.
        return CreateTypedSetter<Vector4>(member, static v => v);
    }

    static Action<object, Vector4> CreateTypedSetter<T>(Member member, Func<Vector4, T> convert)
    {
        // The last argument skips visibility checks, so that the method can also call a setter
        // that is not public.
        var method = new DynamicMethod(member.Name, null, [typeof(object), typeof(T)], member.Info.DeclaringType, true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, member.Info.DeclaringType);
        code.Emit(OpCodes.Ldarg_1);
        if (member.Info is FieldInfo field) code.Emit(OpCodes.Stfld, field);
        else code.Emit(OpCodes.Callvirt, ((PropertyInfo)member.Info).SetMethod);
        code.Emit(OpCodes.Ret);
        var setter = method.CreateDelegate<Action<object, T>>();
        return (owner, value) => setter(owner, convert(value));
    }
}
