namespace Clv;

/// <summary>A variant of a template that was generated beforehand, so that it could be translated.</summary>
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

    /// <summary>Reads the variants of each template.</summary>
    public static Dictionary<string, List<TemplateBake>> LoadJson(TextAsset file) =>
        Json.Read<TemplateBakeListJson>(file).values.GroupBy(bake => bake.templateId).ToDictionary(group => group.Key, group => group.ToList());
}
