using System.Reflection;

namespace Clv.UI.Classic;

// What menus ask and tell the game: operations marked [Menu.Method], by name.
public partial class MenuWindow
{
    public record Binding(string name, object obj, MethodInfo meth);

    /// <summary>Null until somebody has registered.</summary>
    public Dictionary<string, Binding> bindings;

    /// <summary>Takes the marked operations of a provider. Who registers later replaces namesakes.</summary>
    public void Register(object provider)
    {
        bindings ??= [];
        foreach (var method in Menu.MethodAttribute.In(provider.GetType())) bindings[method.Name] = new Binding(method.Name, provider, method);
    }

    /// <summary>Returns a text, several, or nothing.</summary>
    public object Call(string method) => bindings != null && bindings.TryGetValue(method, out var binding)
        ? Call(binding)
        : throw new Menu.Exception($"Couldn't find method binding '{method}', maybe it's not decorated with [Menu.Method]?");

    public object Call(string method, string value) => Call(bindings[method], value);
    public object Call(string method, string key, string value) => Call(bindings[method], key, value);

    static object Call(Binding binding, params object[] arguments) =>
        binding.meth.Invoke(binding.obj, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
