/*
 * Checks how scenes, templates, meshes and paths are built from text files. A test writes the
 * files it needs with Write, builds a scene from XML with Enter, then looks up nodes and compares
 * their components with the values in the text. Ferry and Stop serve as targets whose members are
 * filled in by name. Mistakes in a scene are collected in the list errors, and the tests that
 * provoke one check it and clear the list.
 */
namespace Tests.Engine;

public class SceneFileTests : ContentStage
{
    public enum Mood { Calm, Restless }

    /// <summary>
    /// A plain class rather than a component, filled from nested elements. Its wait keeps the value
    /// 1 where the element doesn't give one.
    /// </summary>
    public class Stop
    {
        public string name;
        public float wait = 1;
        public Node spot;
    }

    /// <summary>
    /// Has one member for each kind of value that the test below sets: numbers, enum, colour,
    /// lists, references to nodes and components, nested objects and a property.
    /// </summary>
    public class Ferry : Behaviour
    {
        public float speed;
        public Mood mood;
        public Colour flag;
        public Vector3[] course;
        public List<string> crew;
        public List<Light> lamps;
        public Node harbour;
        public Stop home;
        public List<Stop> stops;
        public string song;
        public TextAsset log;
        public int Draught { get; set; }
        public bool createdWithFields;
        /// <summary>
        /// Records whether the fields were already filled in when Create ran, including references
        /// to other nodes. A loader that sets them later would leave this false.
        /// </summary>
        protected override void Create() => createdWithFields = harbour != null && stops.Count == 2 && stops[1].spot != null;
    }

    [Fact]
    public void SceneFileSetsFieldsOfManyKinds()
    {
        // The attribute place of the include element replaces {place}, so this node becomes North.
        Write("Shared/Harbour.xml", "<shared><palette lamp='#ffcc00'/><node name='{place}'><node name='Pier' at='1 0 0'/><node name='Mole'/></node></shared>");
        Write("Log.txt", "calm");
        // Names with spaces need commas between them, as in crew. The spot of the first stop is a
        // path from the root, that of the second starts at the Ferry node and goes up one level.
        // The enum value is written in lower case.
        Enter("""
            <scene>
              <include file="Shared/Harbour.xml" place="North"/>
              <node name="Ferry" at="0 1 2" turn="90" tag="Player" layer="3">
                <Ferry speed="2.5" mood="restless" flag="lamp 0.5" course="0 0 0, 1 0 2" crew="Ann, Old Bo" lamps="Bow Stern"
                       harbour="/North" Draught="4" log="Log">
                  <home name="North" wait="3"/>
                  <stops name="Pier" spot="/North/Pier"/>
                  <stops name="Mole" spot="../North/Mole"/>
                  <song>one
                two</song>
                </Ferry>
                <node name="Bow"><Light intensity="2"/></node>
                <node name="Stern" active="no"><Light intensity="3"/></node>
              </node>
            </scene>
            """);
        var node = Stage.FindTagged("Player");
        var ferry = node.Get<Ferry>();
        Assert.True(ferry.createdWithFields);
        Assert.Equal((new Vector3(0, 1, 2), 3), (node.Position, node.layer));
        // A turn of 90 degrees about the vertical axis makes the node look to the right.
        Assert.True(Vector3.Distance(Axis.Right, node.Forward) < 1e-5f);
        Assert.Equal((2.5f, Mood.Restless, 4, "calm"), (ferry.speed, ferry.mood, ferry.Draught, ferry.log.Text));
        // The palette colour gets an opacity of 0.5, which is 80 in hexadecimal.
        Assert.Equal("#ffcc0080", ferry.flag.ToString());
        Assert.Equal([Vector3.Zero, new Vector3(1, 0, 2)], ferry.course);
        Assert.Equal(["Ann", "Old Bo"], ferry.crew);
        // Stern is inactive, and its light still has to be found.
        Assert.Equal([2, 3], ferry.lamps.Select(l => l.intensity));
        Assert.Equal(("North", 3f), (ferry.home.name, ferry.home.wait));
        Assert.Equal([("Pier", "Pier"), ("Mole", "Mole")], ferry.stops.Select(s => (s.name, s.spot.name)));
        // The line break inside the element's text must survive.
        Assert.Contains("\n", ferry.song);
    }

    [Fact]
    public void MeshesAndPathsAreFoundByName()
    {
        // Boxes stand on their origin: the first reaches from y 0 to 1, the one in the group from
        // 1 to 2, which gives the height of 2 checked below.
        Write("Meshes/Boats.xml", "<meshes><mesh name='Boat'><box size='2 1 4'/><group at='0 1 0'><box size='1 1 1'/></group></mesh></meshes>");
        // A point has three coordinates and may have a radius as a fourth number, as at the end of
        // Straight.
        Write("Paths/Lake.txt", """
            # Two ways over the water.
            path Straight
              0 0 0
              0 0 9  2
            path Round closed
              5 0 0
              0 0 5
              -5 0 0
              0 0 -5
            """);
        // The mesh is referred to by its own name, not by that of its file, while the path library
        // goes by the file name without folder and ending.
        Enter("<scene><node name='Ferry'><MeshCollider mesh='Boat'/><NavAgent/><CharacterPlatformMovement/><CharacterManager pathLibrary='Lake'/></node></scene>");
        Assert.Equal(new Vector3(2, 2, 4), Stage.Find("Ferry").Get<MeshCollider>().mesh.Bounds.Size);
        var paths = Stage.Find("Ferry").Get<Clv.CharacterManager>().pathLibrary;
        Assert.Equal((9f, 2f), (paths.FindByName("Straight").length, paths.FindByName("Straight").Sample(9).radius));
        // The four points lie on a circle of radius 5 with a circumference of 31.4. Straight lines
        // between them would add up to 28.3, outside the tolerance, so the path has to be curved.
        Assert.Equal(MathF.Tau * 5, paths.FindByName("Round").length, 1f);
    }

    /// <summary>
    /// The second value is a part of the expected message, in many cases the correct name that is
    /// suggested for a misspelt one.
    /// </summary>
    [Theory]
    [InlineData("<node name='A' att='1 0 0'/>", "\"at\"")]
    [InlineData("<node name='A'><Lihgt/></node>", "\"Light\"")]
    [InlineData("<node name='A'><Light intensty='2'/></node>", "\"intensity\"")]
    [InlineData("<node name='A'><Light intensity='two'/></node>", "\"two\" is not a number")]
    [InlineData("<node name='A'><Light kind='Spto'/></node>", "\"Spot\"")]
    [InlineData("<node name='A'><Light colour='lamb'/></node>", "\"lamp\"")]
    [InlineData("<node name='A'><NavLink start='Strat'/></node><node name='Start'/>", "\"/Start\"")]
    [InlineData("<node name='A'><Joint connectedBody='.'/></node>", "/A has no RigidBody")]
    [InlineData("<copy of='Lmap'/>", "\"Lamp\"")]
    [InlineData("<copy of='Lamp' colur='1'/>", "\"colur\"")]
    [InlineData("<include file='Shared/Non.xml'/>", "Shared/Non.xml")]
    public void MistakeIsReportedWithLineAndRestOfSceneIsBuilt(string mistake, string expected)
    {
        Enter($"<scene>\n<palette lamp='#fff'/><template name='Lamp'><node name='Lamp'/></template>\n{mistake}\n<node name='Z'/></scene>");
        Assert.NotNull(Stage.Find("Z"));
        // One mistake must lead to exactly one message, without others that follow from it.
        string error = Assert.Single(errors);
        errors.Clear();
        Assert.StartsWith("Scenes/Test/scene.xml:3: ", error);
        Assert.Contains(expected, error);
    }

    /// <summary>
    /// Unlike a wrong name, XML that can't be parsed leaves nothing to build. The file has to be
    /// read completely before the old scene is removed.
    /// </summary>
    [Fact]
    public void InvalidXmlKeepsPreviousScene()
    {
        Enter("<scene><node name='A'/></scene>");
        Write("Scenes/Broken/scene.xml", "<scene>\n<node></scene>");
        Assert.False(Stage.Enter("Broken"));
        Assert.NotNull(Stage.Find("A"));
        Assert.StartsWith("Scenes/Broken/scene.xml:2: ", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void ReloadShowsChangedSceneFile()
    {
        Enter("<scene><node name='Before'/></scene>");
        // Overwrites the file that Enter has just loaded, so a reload from remembered content
        // would bring back Before.
        File.WriteAllText(Path.Combine(Resources.Folder, "Scenes/Test/scene.xml"), "<scene><node name='After'/></scene>");
        Clv.DebugCommands.ReloadScene();
        Stage.Step();
        Assert.NotNull(Stage.Find("After"));
    }

    /// <summary>
    /// Covers three ways to vary a template: parameters, attributes of its components, and changes
    /// to nodes inside it. Copies made at run time follow.
    /// </summary>
    [Fact]
    public void CopiesOverrideValuesOfTemplate()
    {
        // The text after the bar is the default: without power the intensity is 1.
        Write("Templates/Lamp.xml", """
            <template>
              <node name="Lamp"><Light intensity="{power|1}" range="7"/><node name="Foot"><NavLink start="." end="/Lamp"/></node></node>
            </template>
            """);
        Enter("""
            <scene>
              <copy of="Lamp"/>
              <copy of="Lamp" name="Second" at="2 0 0" power="5"><Light range="9"/><change node="Foot" at="0 1 0"/></copy>
            </scene>
            """);
        var first = Stage.Find("Lamp").Get<Light>();
        var second = Stage.Find("Second").Get<Light>();
        // The first copy keeps the template's values. The second gets its intensity from the
        // parameter and its range from the overriding Light element.
        Assert.Equal((1, 7, 5, 9), (first.intensity, first.range, second.intensity, second.range));
        // The foot is raised by 1 relative to the lamp, which itself is at x 2.
        Assert.Equal(new Vector3(2, 1, 0), Stage.Find("Second/Foot").Position);
        var third = Templates.Create("Lamp", first.node);
        Assert.True(third.Get<Light>().IsActiveAndEnabled);
        // Added after the scene was built, so Templates.Copy has to copy the node as it is now and
        // not as its template describes it.
        second.node.Add<BitmapText>().text = "Ferry";
        var copy = Templates.Copy(second.node);
        // A reference to a node within the copied part must lead to the copy's own node, not back
        // to the one it was copied from.
        Assert.Equal((5, copy.Find("Foot")), (copy.Get<Light>().intensity, copy.Find("Foot").Get<NavLink>().start));
        copy.Get<BitmapText>().text += " here";
        Assert.Equal(("Ferry", "Ferry here"), (second.Get<BitmapText>().text, copy.Get<BitmapText>().text));
        // With a shared mesh, a new text in the copy would also change what the original shows.
        Assert.NotSame(second.Get<BitmapText>().mesh, copy.Get<BitmapText>().mesh);
    }

    /// <summary>
    /// Shapes without a name become part of the mesh of House, with one material for each kind of
    /// surface. The named plane becomes a child node of its own.
    /// </summary>
    [Fact]
    public void UnnamedShapesAreMergedIntoMeshOfNode()
    {
        Write("Materials/Few.xml", "<materials><material name='Solid'/><material name='Line' shader='Line'/><material name='Glass'/></materials>");
        Enter("""
            <scene>
              <node name="House" at="10 0 0">
                <box size="4 3 4" outline="#fff" collide="yes"/>
                <group at="0 3 0" material="Glass"><prism repeat="3 1 2" step="1 0 1"/></group>
                <plane name="Yard" size="8 8" walk="yes" area="8"/>
              </node>
            </scene>
            """);
        var house = Stage.Find("House");
        Assert.Equal(["Solid", "Line", "Glass"], house.Get<Renderer>().SharedMaterials.Select(m => m.name));
        // The prisms start at the group's origin and repeat with a step of 1, so the third is
        // centred at x 2 and ends at 2.5. They stand on the box of height 3 and reach y 4. The
        // depth of 2 comes from the box.
        Assert.Equal(new Vector3(2.5f, 4, 2), house.Get<Renderer>().mesh.Bounds.Max, AreClose);
        // The collider of the unnamed box gets its own child, named after the element.
        Assert.Equal(["box", "Yard"], house.Children.Select(c => c.name));
        // Bounds are in world space: the house is at x 10, and half the height of the box is 1.5.
        Assert.Equal(new Vector3(10, 1.5f, 0), house.FindChild("box").Get<BoxCollider>().Bounds.Centre);
        Assert.Equal((4, 8), (house.FindChild("Yard").Get<NavMesh>().outline.Length, house.FindChild("Yard").Get<NavMesh>().area));
    }

    static bool AreClose(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-3f;
}
