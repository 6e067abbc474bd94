/*
 * Measures a notebook of 40 notes: the frame in which it first opens, in the Modern and Classic
 * styles, and a frame while it is open. FullNotebook.Enter loads a scene and replaces the document
 * data with generated notes, without opening them. The benchmarks then open the notebook through
 * the viewer, either within the measurement or before it.
 */
using Clv;
using Ziruvodo;
using Ziruvodo.Data;

namespace Bench;

/// <summary>A notebook with 40 notes, in a scene where it has not been opened yet.</summary>
static class FullNotebook
{
    /// <summary>
    /// The number of the note fills both places marked 0, its id and the start of its text, so that
    /// all 40 ids differ.
    /// </summary>
    const string Note = "<note id='{0}' gamevar='none:note-lens' condition='!none:nil'><text>{0}. Bait, four hundred miles from the sea. The fish all face the same way. Every eighteen seconds they think better of it.</text><text>🐟</text></note>";

    public static void Enter()
    {
        Stage.Enter("TabGallery");
        ZiruvodoData.main = ZiruvodoData.Parse(new TextAsset("Notes", $"<notes>{string.Concat(Enumerable.Range(1, 40).Select(i => string.Format(Note, i)))}</notes>"));
        Stage.Play(0.2f);
    }
}

public class FirstOpening : Benchmark
{
    public override string Description => "the frame in which a notebook of 40 notes first opens";
    public override string Unit => "ms";
    public override double Limit => 16;
    public override int Order => 26;

    public override void Prepare()
    {
        Stage.RenderBackend = null;
        Stage.Reset();
    }

    public override double Run()
    {
        // Enters the scene anew in each run, outside the measured part, so that ViewDocument meets
        // a notebook that is not open yet.
        FullNotebook.Enter();
        return ThreadTimer.MeasureSlowestFrame(() => ZiruvodoUtility.viewer.ViewDocument("notebook"));
    }
}

/// <summary>Measures the first opening of the notebook in the Classic style.</summary>
public class FirstClassicOpening : FirstOpening
{
    public override string Description => "the same in the Classic style";

    public override double Run()
    {
        // The style is chosen before the base class enters the scene and opens the notebook.
        // Afterwards it is set to Modern, whatever it was before.
        GameSettings.main.epoch = Epoch.Classic;
        double maxFrameTime = base.Run();
        GameSettings.main.epoch = Epoch.Modern;
        return maxFrameTime;
    }
}

public class NotebookFrames : FrameBenchmark
{
    public override string Description => "one frame of the open notebook, stepped and drawn at 1280 x 720";
    public override int Order => 27;

    protected override void Enter()
    {
        Stage.Reset();
        FullNotebook.Enter();
        ZiruvodoUtility.viewer.ViewDocument("notebook");
        // Gets the costly opening over with, so that the measured frames show the notebook already
        // open.
        Stage.Play(1);
    }
}
