namespace Clv;

/// <summary>A slide, made of surfaces that darken and lines that fade out.</summary>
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
        foreach (var part in albedo) Set(part, "_Albedo");
        foreach (var part in alpha) Set(part, "_Alpha");

        void Set(Node part, string value)
        {
            var renderer = part.Get<Renderer>();
            renderer.material.Set(value, light);
            // Invisible parts are not drawn at all.
            renderer.enabled = light > 0;
        }
    }

    public void SetPosition(Vector3 place)
    {
        foreach (var part in albedo) part.LocalPosition = place;
        foreach (var part in alpha) part.LocalPosition = place;
    }
}
