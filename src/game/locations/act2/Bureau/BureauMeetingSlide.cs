namespace Clv;

/// <summary>One picture of the meeting: faces that darken, and lines that fade.</summary>
public class BureauMeetingSlide
{
    public Node[] albedo = [], alpha = [];

    public void SetActive(bool shown)
    {
        foreach (var part in albedo) part.Active = shown;
        foreach (var part in alpha) part.Active = shown;
    }

    public void SetIntensity(float light)
    {
        foreach (var part in albedo) part.Get<Renderer>().material.Set("_Albedo", light);
        foreach (var part in alpha) part.Get<Renderer>().material.Set("_Alpha", light);
    }

    public void SetPosition(Vector3 place)
    {
        foreach (var part in albedo) part.LocalPosition = place;
        foreach (var part in alpha) part.LocalPosition = place;
    }
}
