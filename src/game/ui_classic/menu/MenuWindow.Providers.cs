using System.Reflection;

namespace Clv.UI.Classic;

// Calls from menus to the game: methods marked [Menu.Method], found by name.
public partial class MenuWindow
{
    public record Binding(string name, object obj, MethodInfo meth);

    /// <summary>Null until a provider has registered.</summary>
    public Dictionary<string, Binding> bindings;

    /// <summary>Adds a provider's marked methods. They replace methods of the same name from earlier providers.</summary>
    public void Register(object provider)
    {
        bindings ??= [];
        foreach (var method in Menu.MethodAttribute.GetMenuMethods(provider.GetType())) bindings[method.Name] = new Binding(method.Name, provider, method);
    }

    /// <summary>Returns a text, an array of texts, or null.</summary>
    public object Call(string method) => bindings != null && bindings.TryGetValue(method, out var binding)
        ? Call(binding)
        : throw new Menu.Exception($"Couldn't find method binding '{method}', maybe it's not decorated with [Menu.Method]?");

    public object Call(string method, string value) => Call(bindings[method], value);
    public object Call(string method, string key, string value) => Call(bindings[method], key, value);

    static object Call(Binding binding, params object[] arguments) =>
        binding.meth.Invoke(binding.obj, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
