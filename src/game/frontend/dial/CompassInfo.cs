namespace Clv;

/// <summary>Shows whether a section was started or finished, and the number of its current scene.</summary>
public class CompassInfo : VexelBehavior
{
    /// <summary>Angle between two digits of a Roman numeral, in degrees.</summary>
    public static float theta = 5;
    public string numeral;
    public Renderer started, finished;

    protected override void Create()
    {
        started = AddMark("Started");
        finished = AddMark("Finished");
    }

    Renderer AddMark(string progress)
    {
        var mark = Templates.Create("CompassProgress_" + progress, node);
        mark.name = progress;
        var renderer = mark.Get<Renderer>();
        renderer.enabled = false;
        return renderer;
    }

    public void SetNumeral(int number)
    {
        numeral = TextUtils.GetRomanNumeral(number);
        foreach (var old in node.Children.Where(child => child.name.StartsWith("Scene")).ToList()) old.DestroyNow();
        Templates.Create("CompassRoman_Scene", node).name = "Scene";
        for (int i = 0; i < numeral.Length; i++)
        {
            var digit = Templates.Create("CompassRoman_" + numeral[i], node);
            digit.name = "SceneNumeral_" + numeral[i];
            digit.LocalEuler = new Vector3(0, 0, i * theta - theta * (numeral.Length - 1) * 0.5f);
        }
    }
}
