namespace Clv;

/// <summary>A state of a house, and the nodes that are visible in it.</summary>
public class MuseumUpperDwellingPhase
{
    public string label = "";
    public Node[] gameObjects = [];
}

/// <summary>A house on the upper floor. After a visit by the player character, it changes to its next phase as soon as the camera leaves this volume, from which it can be seen.</summary>
public class MuseumUpperDwelling : VexelBehavior
{
    public MuseumUpperDwellingPhase[] phases = [];
    public int phaseIndex;
    public bool recentVisit;

    protected override void Start()
    {
        foreach (var phase in phases) SetShown(phase, false);
        if (phases.Length > 0) SetShown(phases[0], true);
    }

    void OnTriggerExit(Collider other)
    {
        if (!recentVisit || other.node.tag != "MainCamera") return;
        NextPhase();
        recentVisit = false;
    }

    public void NextPhase()
    {
        if (phaseIndex < phases.Length - 1) ChangePhase(phases[phaseIndex], phaseIndex + 1);
    }

    /// <summary>Selects a phase by its label or its index.</summary>
    public void SetPhase(string name)
    {
        int index = Array.FindIndex(phases, p => p.label == name);
        SetPhase(index < 0 && int.TryParse(name, out int number) ? number : index);
    }

    public void SetPhase(int index)
    {
        for (int i = 0; i < phases.Length; i++)
            if (i != index) SetShown(phases[i], false);
        if (index >= 0 && index < phases.Length) ChangePhase(null, index);
    }

    void ChangePhase(MuseumUpperDwellingPhase previousPhase, int index)
    {
        if (previousPhase != null) SetShown(previousPhase, false);
        phaseIndex = index;
        Send("OnDwellingPhase", phases[index].label);
        SetShown(phases[index], true);
    }

    static void SetShown(MuseumUpperDwellingPhase phase, bool shown)
    {
        foreach (var gameObject in phase.gameObjects) gameObject.IsActive = shown;
    }
}
