namespace Clv;

/// <summary>The flat plants of the greenhouse, which turn to the camera. They get wet once the glass is gone, and disappear in the end.</summary>
public class MuseumGreenhouse : VexelBehavior
{
    /// <summary>The plants in front come first.</summary>
    public Node[] billboards = [];
    public Material wetMaterial;
    /// <summary>Initial rotations. The Euler angles of an upright plant cannot be read back one by one.</summary>
    Vector3[] initialAngles;

    protected override void Start() => initialAngles = Array.ConvertAll(billboards, b => b.LocalEuler);

    public void OnDwellingPhase(string name)
    {
        switch (name)
        {
            case "WithoutFront": MakePlantsWet(3); break;
            case "WithoutFrontAndMiddle": MakePlantsWet(9); break;
            case "TreesOnly": MakePlantsWet(12); break;
            case "HalfTrees": HidePlants(6); break;
            case "NoTrees": HidePlants(12); break;
        }
    }

    void MakePlantsWet(int count)
    {
        foreach (var plant in billboards.Take(count)) plant.Get<Renderer>().SetSharedMaterials(wetMaterial);
    }

    void HidePlants(int count)
    {
        foreach (var plant in billboards.Take(count)) plant.IsActive = false;
    }

    protected override void Update()
    {
        if (Camera.Main is not { } camera) return;
        float angle = camera.node.LocalEuler.Y + 180;
        for (int i = 0; i < billboards.Length; i++) billboards[i].LocalEuler = initialAngles[i] with { Z = angle };
    }
}
