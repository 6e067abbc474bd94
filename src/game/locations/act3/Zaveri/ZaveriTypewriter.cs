namespace Clv;

/// <summary>The typewriter beside the machine. In the Classic style, it types the machine's lines.</summary>
public class ZaveriTypewriter : VexelBehavior
{
    /// <summary>Height of a row of text, as a fraction of the page's texture.</summary>
    const float RowHeight = 0.0625f;
    /// <summary>Distance that a row of keys moves down when one of its keys is pressed.</summary>
    const float KeyTravel = 0.06f;
    /// <summary>Speed at which the row moves up again, in units per second.</summary>
    const float KeyReturnSpeed = 0.4f;

    public Node typewriter, carriage, paper;
    /// <summary>The parent of the rows of keys. The last row is the space bar.</summary>
    public Node keys;
    /// <summary>Half the distance that the carriage moves.</summary>
    public float carriageExtent = 0.5f;
    /// <summary>0 for the width of the dialog window.</summary>
    public int maxColumns;
    public int row, column;
    float columnWidth, columnPosition, columnPositionVelocity, rowPosition, rowPositionVelocity, pageTilt, pageJolt, pageJoltVelocity;
    Node[] allKeys;
    Material page;

    protected override void Start()
    {
        if (maxColumns == 0) maxColumns = DialogManager.main.GetColumnWidthFromResolution();
        columnWidth = 2 * carriageExtent / maxColumns;
        allKeys = [.. keys.Children];
        page = paper.Get<Renderer>().material;
        EventManager.AddEventListener("typewriter-on-key", OnTypeCharacter);
        EventManager.AddEventListener("typewriter-on-return", OnCarriageReturn);
    }

    public void OnTypeCharacter()
    {
        Jolt(0.5f);
        if (++column == maxColumns)
        {
            ZaveriTypewriterSound.main.OnPlayReturn();
            OnCarriageReturn();
        }
        if (allKeys.Length == 0) return;
        var key = SharedRandom.Value > 0.85f ? allKeys[^1] : allKeys[SharedRandom.Range(0, allKeys.Length - 1)];
        key.LocalPosition = new Vector3(0, 0, -KeyTravel);
    }

    public void OnCarriageReturn()
    {
        Jolt(1);
        row++;
        column = 0;
    }

    void Jolt(float strength)
    {
        pageJolt = strength;
        pageTilt = 2 * SharedRandom.Value - 1;
    }

    protected override void Update()
    {
        columnPosition = Maths.DampedSpring(columnPosition, columnWidth * column, ref columnPositionVelocity, 0.2f, 2, Clock.Delta);
        rowPosition = Maths.DampedSpring(rowPosition, RowHeight * row, ref rowPositionVelocity, 0.1f);
        pageJolt = Maths.DampedSpring(pageJolt, 0, ref pageJoltVelocity, 0.2f);

        float tilt = Math.Clamp(pageTilt, 0, 1);
        carriage.LocalPosition = new Vector3(columnPosition - carriageExtent, 0, 0);
        paper.LocalScale = new Vector3(1, 1, 1 + 0.1f * Math.Clamp(pageJolt, 0, 1));
        paper.LocalEuler = new Vector3(0, (2 * tilt - 1) * pageJolt, 0);
        typewriter.LocalPosition = new Vector3((0.01f * tilt - 0.005f) * pageJolt, 0, 0);
        typewriter.LocalEuler = new Vector3(0, (0.5f * tilt - 0.25f) * pageJolt, 0);
        page.textureOffset = new Vector2(0, -rowPosition);
        foreach (var key in allKeys) key.LocalPosition = new Vector3(0, 0, Motion.MoveTowards(key.LocalPosition.Z, 0, KeyReturnSpeed * Clock.Delta));
    }
}
