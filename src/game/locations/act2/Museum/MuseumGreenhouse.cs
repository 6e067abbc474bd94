namespace Clv;

/// <summary>The plants of the greenhouse are flat and turn with whoever looks; once their glass is gone they get wet, and in the end they have left.</summary>
public class MuseumGreenhouse : VexelBehavior
{
    /// <summary>Those in front come first.</summary>
    public Node[] billboards = [];
    public Material wetMaterial;
    /// <summary>How they lie: once upright, their angles cannot be read back one by one.</summary>
    Vector3[] laid;

    protected override void Start() => laid = Array.ConvertAll(billboards, b => b.LocalEuler);

    public void OnDwellingPhase(string name)
    {
        switch (name)
        {
            case "WithoutFront": Soak(3); break;
            case "WithoutFrontAndMiddle": Soak(9); break;
            case "TreesOnly": Soak(12); break;
            case "HalfTrees": Hide(6); break;
            case "NoTrees": Hide(12); break;
        }
    }

    void Soak(int count)
    {
        foreach (var plant in billboards.Take(count)) plant.Get<Renderer>().SetSharedMaterials(wetMaterial);
    }

    void Hide(int count)
    {
        foreach (var plant in billboards.Take(count)) plant.Active = false;
    }

    protected override void Update()
    {
        if (Camera.Main is not { } camera) return;
        float turn = camera.node.LocalEuler.Y + 180;
        for (int i = 0; i < billboards.Length; i++) billboards[i].LocalEuler = laid[i] with { Z = turn };
    }
}
