using System.Globalization;

namespace Clv;

/// <summary>Writes the running time and the title of a tape into the image. Each tape has its own time.</summary>
public class LabVideoTitler : VexelBehavior
{
    /// <summary>Difference between the width of the bar and that of the title, in metres.</summary>
    const float TitleMargin = 0.6f;

    [Singleton] public static LabVideoTitler main;

    /// <summary>The parent of clock and titles.</summary>
    public Node components;
    /// <summary>Meshes of the digits 0 to 9.</summary>
    public Mesh[] numbers = [];
    /// <summary>The six digits: two each for hours, minutes and seconds.</summary>
    public Node[] numbersDisplay = [];
    /// <summary>The parent of the titles, whose node names scripts use.</summary>
    public Node titlesGroup;
    /// <summary>A bar behind the title, one metre wide, which is scaled to its width.</summary>
    public Node titleKnockout;
    public readonly Dictionary<string, float> videoTime = [];
    public bool visible = true, timeIsPassing = true;
    public string tape = "initial";
    public Node currentTitle;

    Renderer[] digitRenderers = [];
    double loadTime;

    public float time
    {
        get => videoTime[tape];
        private set => videoTime[tape] = value;
    }

    protected override void Create()
    {
        loadTime = Clock.Time;
        digitRenderers = Array.ConvertAll(numbersDisplay, digit => digit.Get<Renderer>());
        foreach (var title in titlesGroup.Children) title.Get<Renderer>().enabled = false;
        titleKnockout.IsActive = false;
        SetTape("initial");
        Hide();
    }

    // ---- script methods

    public void Show() => components.IsActive = visible = true;
    public void Hide() => components.IsActive = visible = false;

    public void SetTape(string name)
    {
        tape = name;
        videoTime.TryAdd(name, 0);
    }

    public void PauseTime() => timeIsPassing = false;
    public void ResetTime() => time = 0;
    public void SetTime(string seconds) => time = ParseSeconds(seconds);
    public void SetTimeDelta(string seconds) => time += ParseSeconds(seconds);
    public void SetTimeSinceSceneStart() => time = Clock.Since(loadTime);

    static int ParseSeconds(string seconds) => int.Parse(seconds, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    public void SetTitle(string name)
    {
        var title = titlesGroup.Children.FirstOrDefault(child => child.name == name);
        if (title == null) return;
        if (currentTitle.Exists() && currentTitle != title) currentTitle.Get<Renderer>().enabled = false;
        currentTitle = title;
        var renderer = title.Get<Renderer>();
        renderer.enabled = true;
        title.Get<LocText>()?.TranslateText();
        if (renderer is SdfText text) text.Rebuild();
        titleKnockout.IsActive = true;
        titleKnockout.LocalScale = new Vector3(renderer.mesh.Bounds.Size.X + TitleMargin, 1, 1);
    }

    public void ClearTitle()
    {
        if (currentTitle.Exists()) currentTitle.Get<Renderer>().enabled = false;
        titleKnockout.IsActive = false;
    }

    // ---- update

    protected override void Update()
    {
        if (!visible || !timeIsPassing) return;
        time += Clock.Delta;
        int s = (int)time;
        ShowNumber(0, s / 3600 % 60);
        ShowNumber(2, s / 60 % 60);
        ShowNumber(4, s % 60);
    }

    void ShowNumber(int firstDigit, int number)
    {
        digitRenderers[firstDigit].mesh = numbers[number / 10];
        digitRenderers[firstDigit + 1].mesh = numbers[number % 10];
    }
}
