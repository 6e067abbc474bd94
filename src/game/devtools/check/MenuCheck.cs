using System.Reflection;

namespace Clv;

/// <summary>Checks a Classic menu: types of rows, links to other menus, methods that it calls, and scripts.</summary>
sealed class MenuCheck(TextAsset file, StoryNames story)
{
    const string Folder = "Menus", Ending = ".json", NoAct = "none", Window = "[WINDOW]", Parent = "[PARENT]";

    static readonly string[] kinds = [.. TypeRegistry.All.Where(type => type.IsSubclassOf(typeof(MenuWidget))).Select(type => type.Name[MenuWidgetData.templatePrefix.Length..])];
    /// <summary>Methods that menus can call, by name.</summary>
    static readonly ILookup<string, MethodInfo> offered = TypeRegistry.All.Where(type => !type.ContainsGenericParameters)
        .SelectMany(Menu.MethodAttribute.In).DistinctBy(method => (method.DeclaringType, method.Name)).ToLookup(method => method.Name);

    string[] menus;
    MenuData menu;

    public static IEnumerable<TextAsset> Files => Resources.TextsIn("").Where(text => text.path.EndsWith(Ending) && text.path.Split('/') is [.., Folder, _]);

    /// <summary>Identifiers of all English texts in a menu file.</summary>
    public static IEnumerable<string> Identifiers(TextAsset file) => MenuGroupData.Load(file).menus.SelectMany(menu => menu.widgets.Select(widget => widget.tid).Append(menu.title_tid));

    public void Run()
    {
        var group = MenuGroupData.Load(file);
        menus = Array.ConvertAll(group.menus, one => one.name);
        foreach (var twice in menus.GroupBy(name => name).Where(same => same.Count() > 1)) Report(twice.Key, $"\"{twice.Key}\" is defined twice");
        foreach (var one in group.menus)
        {
            menu = one;
            if (one.parent != "") story.Know("menu", one.parent, menus, Where(one.parent));
            foreach (string command in one.enter.Concat(one.exit))
                if (IsCall(command)) Call(command, null);
                else Script(command);
            foreach (var widget in one.widgets) Check(widget);
        }
    }

    void Check(MenuWidgetData widget)
    {
        if (widget.type != "") story.Know("type of row", widget.type, kinds, Where(widget.type));
        if (widget.tid == "") Call(widget.text, typeof(string));
        foreach (string text in new[] { widget.initial, widget.condition, widget.locked }) Call(text, typeof(string));
        if (widget.options is [var only]) Call(only, typeof(string[]));
        Call(widget.update, null, widget.type is "Toggle" or "Enum" or "Confirm" ? 1 : 0);
        foreach (string condition in new[] { widget.condition, widget.locked })
            if (!IsCall(condition)) story.Ask(condition, NoAct, Where(condition));
        foreach (string lines in widget.blocking) Script(lines);
    }

    static bool IsCall(string text) => text.StartsWith(Menu.methodPrefix);

    /// <summary>Some methods also receive the value of the row.</summary>
    void Call(string text, Type answer, int values = 0)
    {
        if (!IsCall(text)) return;
        var pieces = text[Menu.methodPrefix.Length..].Split(':');
        if (pieces.Length > 1) values++;
        if (!offered.Contains(pieces[0])) story.Know("[Menu.Method]", pieces[0], [.. offered.Select(one => one.Key)], Where(text));
        else if (!offered[pieces[0]].Any(method => method.GetParameters().Length == values && (answer == null || method.ReturnType == answer)))
            Report(text, $"No method \"{pieces[0]}\" takes {values} arguments{(answer == null ? "" : $" and returns {(answer.IsArray ? "a list" : "a text")}")}");
    }

    void Script(string lines)
    {
        foreach (string line in lines.Split(['\n', ';']))
        {
            var pieces = line.Replace("[m]", $"Menu Message {Window}").Split(" ?", 2);
            if (pieces.Length > 1) story.Ask(pieces[1].Trim(), NoAct, Where(lines));
            switch (BlockingManager.Tokenize(pieces[0]))
            {
                case []: break;
                case [_]: Report(lines, $"\"{line}\" needs a thread and a command"); break;
                case [_, "Set", var name, var value]: story.Set(name, value.Contains('[') ? null : value, NoAct, Where(lines)); break;
                case [_, "Message", Window, "Enter", Parent]:
                    if (menu.parent == "") Report(lines, $"The menu \"{menu.name}\" has no parent");
                    break;
                case [_, "Message", Window, "Enter", var next]: story.Know("menu", next, menus, Where(lines)); break;
                case [_, "Message", Window, var operation, .. var text]:
                    if (!TypeRegistry.All.Any(type => type.IsSubclassOf(typeof(Behaviour)) && Messages.Accepts(type, operation, text.Count > 0 ? typeof(string) : null)))
                        Report(lines, $"No component has the method \"{operation}\"");
                    break;
                case [_, var word, ..]: story.Know("script command", word.TrimEnd('*'), [.. BlockingManager.keywords.Keys], Where(lines)); break;
            }
        }
    }

    /// <summary>Finds the first line of the menu that contains the text.</summary>
    string Where(string text)
    {
        var lines = file.text.Split('\n');
        int first = Math.Max(Array.FindIndex(lines, line => line.Contains("\"name\"") && line.Contains($"\"{menu?.name}\"")), 0);
        return $"{file.path}:{Array.FindIndex(lines, first, line => line.Contains($"\"{text}\"")) + 1}";
    }

    void Report(string text, string problem) => story.Report(Where(text), problem);
}
