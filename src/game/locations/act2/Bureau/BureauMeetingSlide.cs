namespace Clv;

/// <summary>A slide, made of surfaces that darken and lines that fade out.</summary>
public class BureauMeetingSlide
{
    public Node[] albedo = [], alpha = [];

    public void SetActive(bool visible)
    {
        foreach (var part in albedo) part.IsActive = visible;
        foreach (var part in alpha) part.IsActive = visible;
    }

    public void SetIntensity(float intensity)
    {
        foreach (var part in albedo) SetProperty(part, "_Albedo");
        foreach (var part in alpha) SetProperty(part, "_Alpha");

        void SetProperty(Node part, string property)
        {
            var renderer = part.Get<Renderer>();
            renderer.material.Set(property, intensity);
            // Invisible parts are not drawn at all.
            renderer.enabled = intensity > 0;
        }
    }

    public void SetPosition(Vector3 position)
    {
        foreach (var part in albedo) part.LocalPosition = position;
        foreach (var part in alpha) part.LocalPosition = position;
    }
}
