/*
 * Tests one file of menus without opening any of them. Run loads the file, collects the names of
 * its menus, and then goes through the parent, commands and rows of each menu. Text that begins
 * with Menu.methodPrefix is compared with the menu methods found by reflection, while other
 * commands are read as script lines. Conditions and assignments go to the shared StoryNames, which
 * also takes the reports. The checks of rows and scripts rely on the two fields that Run sets, so
 * they have to be called from it.
 */
using System.Reflection;

namespace Clv;

/// <summary>Checks a file of Classic menus: their names, types of rows, links to other menus, methods that they call, conditions and scripts.</summary>
sealed class MenuCheck(TextAsset file, StoryNames story)
{
    const string Folder = "Menus", FileExtension = ".json", NoAct = "none", Window = "[WINDOW]", Parent = "[PARENT]";

    static readonly string[] rowTypes = [.. TypeRegistry.All.Where(type => type.IsSubclassOf(typeof(MenuWidget))).Select(type => type.Name[MenuWidgetData.TemplatePrefix.Length..])];
    /// <summary>Methods that menus can call, by name.</summary>
    static readonly ILookup<string, MethodInfo> menuMethods = TypeRegistry.All.Where(type => !type.ContainsGenericParameters)
        .SelectMany(Menu.MethodAttribute.GetMenuMethods).DistinctBy(method => (method.DeclaringType, method.Name)).ToLookup(method => method.Name);

    string[] menus;
    MenuData menu;

    /// <summary>
    /// Only files directly in a folder of this name count, wherever that folder is:
    /// "Menus/Main.json" matches, but "Menus/Old/Main.json" does not.
    /// </summary>
    public static IEnumerable<TextAsset> Files => Resources.GetTexts("").Where(text => text.Path.EndsWith(FileExtension) && text.Path.Split('/') is [.., Folder, _]);

    /// <summary>Identifiers of all English texts in a menu file.</summary>
    public static IEnumerable<string> GetIdentifiers(TextAsset file) => MenuGroupData.Load(file).menus.SelectMany(menu => menu.widgets.Select(widget => widget.tid).Append(menu.title_tid));

    public void Run()
    {
        var group = MenuGroupData.Load(file);
        // All names are collected before any menu is checked, so that a menu can refer to one
        // further down.
        menus = Array.ConvertAll(group.menus, entry => entry.name);
        foreach (var duplicates in menus.GroupBy(name => name).Where(same => same.Count() > 1)) Report(duplicates.Key, $"\"{duplicates.Key}\" is defined twice");
        foreach (var entry in group.menus)
        {
            // GetSource reads this field to find the right part of the file, so it has to be set
            // before the first check of the menu.
            menu = entry;
            if (entry.parent != "") story.RequireKnown("menu", entry.parent, menus, GetSource(entry.parent));
            foreach (string command in entry.enter.Concat(entry.exit))
                if (IsCall(command)) CheckCall(command, null);
                else CheckScript(command);
            foreach (var widget in entry.widgets) CheckRow(widget);
        }
    }

    void CheckRow(MenuWidgetData widget)
    {
        if (widget.type != "") story.RequireKnown("type of row", widget.type, rowTypes, GetSource(widget.type));
        if (widget.tid == "") CheckCall(widget.text, typeof(string));
        foreach (string text in new[] { widget.initial, widget.condition, widget.locked }) CheckCall(text, typeof(string));
        // Only a single option can be a call that returns the whole list.
        if (widget.options is [var optionsCall]) CheckCall(optionsCall, typeof(string[]));
        // Methods of these three types need one more parameter: with "name:2" after the prefix, a
        // Toggle needs two, other rows one.
        CheckCall(widget.update, null, widget.type is "Toggle" or "Enum" or "Confirm" ? 1 : 0);
        foreach (string condition in new[] { widget.condition, widget.locked })
            if (!IsCall(condition)) story.AddCondition(condition, NoAct, GetSource(condition));
        foreach (string lines in widget.blocking) CheckScript(lines);
    }

    static bool IsCall(string text) => text.StartsWith(Menu.methodPrefix);

    /// <summary>Checks that a menu method with this name, number of parameters and return type exists.</summary>
    void CheckCall(string text, Type returnType, int valueCount = 0)
    {
        if (!IsCall(text)) return;
        var pieces = text[Menu.methodPrefix.Length..].Split(':');
        if (pieces.Length > 1) valueCount++;
        // Parameters are compared only if the name is known. Methods of the same name in several
        // types are all tried, and one match is enough.
        if (!menuMethods.Contains(pieces[0])) story.RequireKnown("[Menu.Method]", pieces[0], [.. menuMethods.Select(group => group.Key)], GetSource(text));
        else if (!menuMethods[pieces[0]].Any(method => method.GetParameters().Length == valueCount && (returnType == null || method.ReturnType == returnType)))
            Report(text, $"No method \"{pieces[0]}\" takes {valueCount} arguments{(returnType == null ? "" : $" and returns {(returnType.IsArray ? "a list" : "a text")}")}");
    }

    void CheckScript(string lines)
    {
        foreach (string line in lines.Split(['\n', ';']))
        {
            // Expanding "[m]" first lets the cases below see one form: "[m] Enter Options ?x"
            // becomes "Menu Message [WINDOW] Enter Options" with the condition "x".
            var pieces = line.Replace("[m]", $"Menu Message {Window}").Split(" ?", 2);
            if (pieces.Length > 1) story.AddCondition(pieces[1].Trim(), NoAct, GetSource(lines));
            // The order matters: "[PARENT]" has to be caught before the case that looks up a menu
            // by its name, and both before the one for other methods.
            switch (BlockingManager.Tokenize(pieces[0]))
            {
                case []: break;
                case [_]: Report(lines, $"\"{line}\" needs a thread and a command"); break;
                case [_, "Set", var name, var value]: story.AddAssignment(name, value.Contains('[') ? null : value, NoAct, GetSource(lines)); break;
                case [_, "Message", Window, "Enter", Parent]:
                    if (menu.parent == "") Report(lines, $"The menu \"{menu.name}\" has no parent");
                    break;
                case [_, "Message", Window, "Enter", var next]: story.RequireKnown("menu", next, menus, GetSource(lines)); break;
                case [_, "Message", Window, var method, .. var text]:
                    if (!TypeRegistry.All.Any(type => type.IsSubclassOf(typeof(Behaviour)) && Messages.Accepts(type, method, text.Count > 0 ? typeof(string) : null)))
                        Report(lines, $"No component has the method \"{method}\"");
                    break;
                case [_, var word, ..]: story.RequireKnown("script command", word.TrimEnd('*'), [.. BlockingManager.Keywords.Keys], GetSource(lines)); break;
            }
        }
    }

    /// <summary>Finds the first line of the menu that contains the text.</summary>
    string GetSource(string text)
    {
        var lines = file.Text.Split('\n');
        // An earlier menu may contain the same text, so the search starts at the name of the
        // current one. If no line matches, -1 is raised to 0, because FindIndex throws on a
        // negative start.
        int firstLine = Math.Max(Array.FindIndex(lines, line => line.Contains("\"name\"") && line.Contains($"\"{menu?.name}\"")), 0);
        return $"{file.Path}:{Array.FindIndex(lines, firstLine, line => line.Contains($"\"{text}\"")) + 1}";
    }

    void Report(string text, string problem) => story.Report(GetSource(text), problem);
}
