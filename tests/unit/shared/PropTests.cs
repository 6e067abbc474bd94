/*
 * Checks four scene props by building small node trees, advancing simulated time where the prop
 * moves, and reading back transforms, mesh corners and renderer flags. Objects made inside a build
 * callback are assigned to locals declared outside it, so that the later steps and assertions can
 * reach them. The expected numbers follow from the sizes, counts and angles in the setup, so the
 * two have to be changed together.
 */
using Clv;

namespace Tests.Shared;

public class PropTests : TestStage
{
    [Fact]
    public void DestinationMarkerIsReused()
    {
        Quiots.Instantiate();
        // Kept from before the loop, so the assertions below would fail if a later Instantiate put
        // another marker in its place.
        var first = Quiots.main;
        for (int walk = 0; walk < 2; walk++)
        {
            Quiots.Instantiate();
            Quiots.main.Place(new Vector3(walk, 0, 0), new Vector3(9, 0, 0));
            Quiots.main.Display();
            // In the second round this also proves that Display resets the hit left over from the
            // first round.
            Assert.False(Quiots.main.horseshoeHasHit);
            Stage.Play(1);
            Assert.True(first.visible && first.horseshoeHasHit);
            Assert.InRange(first.ringTransform.LocalScale.X, 0.6f, 1.9f);
        }
        Assert.Single(Stage.FindAll<Quiots>());
        // The ring is still growing one second after Display. Two more seconds let it settle at
        // scale 2 and the marker hide itself.
        Stage.Play(2);
        Assert.False(first.visible);
        Assert.Equal(2, first.ringTransform.LocalScale.X, 0.01f);
    }

    [Fact]
    public void RainSheetsFallWithoutGaps()
    {
        Stage.Build(() =>
        {
            var sheet = new Node("Sheet");
            sheet.Add(new RainSheet { particleCount = 5, particleExtents = new Vector3(2, 1, 0) });
            new Node("Rain").Add(new RainEmitter { rainSheet = sheet, layers = 2, layerDepth = 3 });
        });
        var sheets = Stage.Find("Rain").Children;
        for (int look = 0; look < 20; look++)
        {
            // An uneven interval samples the fall at different phases, including moments after a
            // sheet has jumped back to the top.
            Stage.Play(0.37f);
            // Sorting makes the check independent of which of the layer's three sheets is lowest.
            // Neighbours must stay 2 apart, twice the vertical extent of 1.
            var heights = sheets.Take(3).Select(s => s.LocalPosition.Y).Order().ToArray();
            Assert.Equal(2, heights[1] - heights[0], 0.001f);
            Assert.Equal(2, heights[2] - heights[1], 0.001f);
            Assert.InRange(heights[0], -2, 0.001f);
        }
        Assert.Equal([0, 0, 0, 3, 3, 3], sheets.Select(s => s.LocalPosition.Z));
        // Five particles with two vertices each.
        Assert.Equal(10, sheets[0].Get<Renderer>().mesh.Positions.Count);
    }

    [Theory]
    [InlineData(0, null, 0, 1)]
    [InlineData(0.1f, null, 0.5f, 1)]
    [InlineData(0.1f, 0f, 0, 1)]
    [InlineData(0, 0.8f, 0.8f, 0.5f)]
    [InlineData(0, null, 0, 0)]
    public void SpokesBlurWithHandleAndGlareFadesWithAngle(float handle, float? manual, float blur, float glare)
    {
        Motorcycle motorcycle = null;
        Node AddPart(string name, bool isEnabled = false)
        {
            var part = new Node(name);
            part.Add(new Renderer { enabled = isEnabled });
            part.Get<Renderer>().SetSharedMaterials(new Material());
            return part;
        }
        // The camera stands in front of the headlight and looks back at it when turned by 180
        // degrees. A glare of 0.5 gives 198 degrees, which is 18 off the axis or 0.1 of half a
        // turn, and 0 gives 216, exactly at the limit.
        Stage.Build(() => motorcycle = (Motorcycle)new Node("Motorcycle").Add(new Motorcycle
        {
            spokesSolid = [AddPart("Solid", true)], spokesTransparent = [AddPart("Transparent")], blur = AddPart("Blur"), glare = AddPart("Glare", true),
            spokeBlurHandle = new Node("Handle"), headlight = new Node("Headlight"),
            // The headlight stops dazzling at 0.2 of half a turn.
            currentCamera = new Node("Eye") { LocalPosition = new Vector3(0, 0, 5), LocalEuler = new Vector3(0, 180 + 36 * (1 - glare), 0) },
            manualBlur = manual != null, blurAmount = manual ?? 0,
        }));
        Stage.Step();
        motorcycle.spokeBlurHandle.LocalPosition = new Vector3(0, handle, 0);
        Stage.Step();
        Assert.Equal(blur, motorcycle.blurAmount, 0.001f);
        Assert.Equal((blur == 0, blur > 0), (motorcycle.spokesSolidRenderers[0].enabled, motorcycle.isBlurred));
        // For a blur of 0 this only proves that one of the two renderers is off.
        Assert.Equal(blur > 0, motorcycle.spokesTransparentRenderers[0].enabled && motorcycle.blurRenderer.enabled);
        Assert.Equal(glare, motorcycle.glareRenderer.material.GetFloat("_Albedo"), 0.001f);
    }

    [Fact]
    public void OldestFootprintIsReplacedInFullBlock()
    {
        Footprints mud = null;
        Stage.Build(() =>
        {
            var ground = new Node("Mud");
            ground.Add(new BoxCollider { size = new Vector3(40, 0.1f, 40), centre = new Vector3(0, -0.05f, 0) });
            mud = (Footprints)ground.Add(new Footprints
            {
                footprintsPerBlock = 3, materials = [new Material()],
                initialFootprints = new TextAsset("Before", "Somebody was here.\n1 0 1 0 0 1 0.1 0.2\n2 0 1 0 0 1 0.1\n2 0 1 0 0 1 0.1 0.2 \n"),
            });
        });
        void Step(float x, float height = 0) => mud.AddFootprint(new Vector3(x, height, 1), Axis.Forward, default);
        // Four corners make one footprint, and the first of them carries the toe position. Quads
        // that are not yet used read as 0.
        float[] GetToes(int cell) => [.. mud.blocks[cell << 16].mesh.Positions.Where((_, corner) => corner % 4 == 0).Select(p => p.X)];

        Step(4.9f);
        Step(3);
        // The 1 comes from the initial text. Its heading, the row with seven numbers and the row
        // with a trailing space leave no footprint.
        Assert.Equal([1, 4.9f, 3], GetToes(0));
        // The block now holds three footprints, so this one overwrites the oldest, at 1. The next
        // two steps fall into neighbouring cells, which are 5 wide and rounded down: 5 belongs to
        // cell 1 and -0.1 to cell -1.
        Step(2);
        Step(5);
        Step(-0.1f);
        Step(1, 9.1f);
        Step(1, -1.1f);
        // Unchanged by the steps at heights 9.1 and -1.1, which would otherwise have overwritten
        // 4.9 and 3.
        Assert.Equal([2, 4.9f, 3], GetToes(0));
        Assert.Equal([5, 0, 0], GetToes(1));
        Assert.Equal([-0.1f, 0, 0], GetToes(-1));
        // Without a size, the toe is 0.1 metres ahead of the centre.
        Assert.Equal(1.1f, mud.blocks[0].mesh.Positions[0].Z, 0.001f);
    }
}
