using System.Text;

namespace Clv;

// What a tab is made of, from behind: a soft darkness, the plate with its pointer, the name, the signs.
public partial class Tab
{
    /// <summary>One part, on a node of its own. Sizes are pixels, and all tabs share them.</summary>
    public abstract class Shape
    {
        static readonly int[] glows = [16, 24, 32], margins = [12, 20, 40], triangles = [12, 16, 24];
        public static int glow = glows[1], margin = margins[1], triangle = triangles[1];

        protected readonly Tab tab;
        protected readonly Node node;
        protected Renderer render;

        protected Shape(Tab tab, string name, float depth)
        {
            this.tab = tab;
            node = new Node(name, tab.node) { layer = ScreenManager.layer, LocalPosition = new Vector3(0, 0, depth) };
        }

        public static void Rescale()
        {
            int step = Math.Sign(TextSettings.scale.GetValueOrDefault("Tab")) + 1;
            (glow, margin, triangle) = (glows[step], margins[step], triangles[step]);
        }

        /// <summary>Measures itself and makes room on the plate.</summary>
        public virtual void Reshape() { }
        /// <summary>Once the plate's size is known.</summary>
        public virtual void Place() { }

        public virtual void Update()
        {
            render.enabled = tab.visible;
            foreach (var material in render.Materials) material.colour = material.colour with { A = tab.fade };
        }

        /// <summary>A surface that its shader places around the node.</summary>
        protected void Show(string material)
        {
            render = (Renderer)node.Add(new Renderer { mesh = Resources.Find<Mesh>("HintMesh"), neverCulled = true, enabled = false });
            render.material = Resources.Find<Material>(material).Copy();
        }

        protected void Stand(Vector2 offset) => node.LocalPosition = new Vector3(offset * View.frag, -epsilon);
    }

    public sealed class Octo : Shape
    {
        const int least = 64;
        const float pointerSpeed = 8;
        /// <summary>How far each pointer is out: of a tab above its actor, to his right, below and to his left.</summary>
        Vector4 weights = default;
        /// <summary>How far from the middle of their side their tips are.</summary>
        Vector2 tips;

        public Octo(Tab tab) : base(tab, "Octo", 0) => Show("TabOcto");

        public override void Reshape() => tab.Extend(least, least, false);
        public override void Place()
        {
            render.material.Set("_Extent", new Vector4(tab.area / 2, 0, 0));
            render.material.Set("_Corner", triangle / 2);
        }

        public override void Update()
        {
            base.Update();
            var aim = Vector4.Zero;
            if (tab.pointing is { } pointing)
            {
                aim[(int)pointing.side / 90] = 1;
                if (pointing.side is ActorTabPlacement.Above or ActorTabPlacement.Below) tips.X = pointing.tip;
                else tips.Y = pointing.tip;
            }
            for (int i = 0; i < 4; i++) weights[i] = Motion.MoveTowards(weights[i], aim[i], pointerSpeed * Clock.Delta);
            render.material.Set("_Triangle", weights * triangle);
            render.material.Set("_Tips", new Vector4(MathF.Round(tips.X), MathF.Round(tips.Y), 0, 0));
        }
    }

    public sealed class Disc : Shape
    {
        public Disc(Tab tab) : base(tab, "Disc", epsilon) => Show("TabDisc");

        public override void Place() => render.material.Set("_Scale", new Vector4(tab.area + new Vector2(glow), 0, 0));
    }

    public sealed class Label : Shape
    {
        readonly TextMeta meta;
        public int width, height;
        Vector2 offset;

        public Label(Tab tab) : base(tab, "Label", -epsilon)
        {
            render = (Renderer)node.Add(new BitmapText { align = Align.Center, enabled = false });
            meta = (TextMeta)node.Add(new TextMeta { group = "Tab" });
        }

        public override void Reshape()
        {
            string text = LocManager.main.Exists() ? LocManager.main.FinalLocStringFixes(tab.text ?? "") : tab.text;
            meta.SetText(text);
            Measure();
            // Large letters, and a narrow window.
            int most = View.width - 2 * (Tab.margin + triangle + margin + 1);
            if (width > most)
            {
                meta.SetText(meta.Wrap(text, most));
                Measure();
            }
            if (width == 0) return;
            tab.Extend(width, 0, false);
            tab.Extend(0, height, true);
        }

        void Measure()
        {
            var size = meta.mesh.Measure();
            (width, height) = ((int)size.X, (int)size.Y);
        }

        public override void Place() => offset = new Vector2(-width / 2, MathF.Round(tab.size.Y / 2));

        public override void Update()
        {
            base.Update();
            Stand(offset);
        }
    }

    public sealed class Options : Shape
    {
        static readonly string tag_focus = $"<color={ColorUtils.ToHex(ColorTheme.focus)}>", tag_selected = $"<color={ColorUtils.ToHex(ColorTheme.selected)}>";

        readonly BitmapText text;
        readonly Symbol symbol;
        public int width, height;
        public Vector2 offset;
        (int selected, bool held) drawn = (-1, false);

        public Options(Tab tab) : base(tab, "Options", -epsilon)
        {
            render = text = (BitmapText)node.Add(new BitmapText { anchor = Anchor.LowerLeft, colour = ColorTheme.option, enabled = false });
            symbol = (Symbol)node.Add(new Symbol { group = "Tab", scale = 1 });
        }

        public override void Reshape()
        {
            Highlight(tab.selected, tab.held);
            width = (int)text.Measure().X;
            height = symbol.size;
            tab.Extend(width, height, false);
        }

        public override void Place() => offset = new Vector2(-width / 2, -height / 2 - (string.IsNullOrEmpty(tab.text) ? 0 : tab.label.height / 2));

        /// <summary>Writes the row with one sign lit, -1 for none.</summary>
        public void Highlight(int selected, bool held)
        {
            var row = new StringBuilder();
            for (int i = 0; i < tab.actions.Length; i++)
            {
                string name = tab.actions[i];
                if (!Symbol.lookup.TryGetValue(name, out string sign)) throw new InvalidOperationException(name + " not found");
                if (i == selected) row.Append(held ? tag_selected : tag_focus).Append(sign).Append("</color>");
                else row.Append(sign);
            }
            text.text = row.ToString();
        }

        public override void Update()
        {
            // What a finger has tapped stays lit while the tab goes.
            if (Pointer.discrete && tab.visible && !render.enabled) Highlight(-1, false);
            if (drawn != (tab.selected, tab.held))
            {
                drawn = (tab.selected, tab.held);
                Highlight(tab.selected, tab.held);
            }
            base.Update();
            Stand(offset);
        }
    }
}
