namespace Clv;

/// <summary>Endless rain. Each layer has three sheets above one another, which fall and start again at the top.</summary>
public class RainEmitter : VexelBehavior
{
    const int SheetsInLayer = 3;

    /// <summary>The sheet that is copied for all others.</summary>
    public Node rainSheet;
    public int layers = 1;
    public float layerDepth = 1;
    /// <summary>In metres per second.</summary>
    public float speed = 1;
    public Node[] sheets = [];
    public Vector3 particleExtents;

    float SheetHeight => 2 * particleExtents.Y;

    protected override void Start()
    {
        particleExtents = rainSheet.Get<RainSheet>().particleExtents;
        sheets = new Node[SheetsInLayer * layers];
        for (int i = 0; i < sheets.Length; i++)
        {
            var sheet = sheets[i] = Templates.Copy(rainSheet, node);
            sheet.name = $"RainSheet{i + 1}";
            sheet.layer = node.layer;
            sheet.LocalPosition = new Vector3(0, SheetHeight * (1 - i % SheetsInLayer), layerDepth * (i / SheetsInLayer));
            sheet.LocalRotation = Quaternion.Identity;
            sheet.IsActive = true;
        }
    }

    protected override void Update()
    {
        float columnHeight = SheetsInLayer * SheetHeight;
        if (columnHeight <= 0) return;
        for (int i = 0; i < sheets.Length; i++)
        {
            float fallenDistance = (2 * SheetHeight * i + Clock.Cycle(speed, columnHeight)) % columnHeight;
            sheets[i].LocalPosition = sheets[i].LocalPosition with { Y = (fallenDistance > 0 ? columnHeight - fallenDistance : 0) - SheetHeight };
        }
    }
}
