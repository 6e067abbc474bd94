namespace Clv;

/// <summary>A template that was put together beforehand, so that it could be translated.</summary>
public class TemplateBake
{
    internal class TemplateBakeListJson
    {
        public TemplateBake[] values = [];
    }

    public string us;
    public string templateId;
    public string tid;
    public string notes;

    /// <summary>By template.</summary>
    public static Dictionary<string, List<TemplateBake>> LoadJson(TextAsset file) =>
        Json.Read<TemplateBakeListJson>(file).values.GroupBy(bake => bake.templateId).ToDictionary(group => group.Key, group => group.ToList());
}
