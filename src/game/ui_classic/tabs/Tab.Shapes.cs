using System.Text;

namespace Clv;

// The parts of a tab, from back to front: shadow, background with arrows, then name and action symbols.
public partial class Tab
{
    /// <summary>A part of the tab, on a node of its own. The static sizes are in pixels, and shared by all tabs.</summary>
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

        /// <summary>Measures the part and makes room for it on the tab.</summary>
        public virtual void Reshape() { }
        /// <summary>Arranges the part, once the tab's size is known.</summary>
        public virtual void Layout() { }

        public virtual void Update()
        {
            render.enabled = tab.visible;
            foreach (var material in render.Materials) material.colour = material.colour with { A = tab.fade };
        }

        /// <summary>Adds a surface that its shader positions around the node.</summary>
        protected void AddRenderer(string material)
        {
            render = (Renderer)node.Add(new Renderer { mesh = Resources.Find<Mesh>("HintMesh"), neverCulled = true, enabled = false });
            render.material = Resources.Find<Material>(material).Copy();
        }

        protected void SetOffset(Vector2 offset) => node.LocalPosition = new Vector3(offset * View.frag, -epsilon);
    }

    public sealed class Octo : Shape
    {
        const int MinSize = 64;
        const float PointerSpeed = 8;
        /// <summary>How far the arrow on each side is visible, from 0 to 1: below, on the left, above and on the right.</summary>
        Vector4 weights = default;
        /// <summary>Distance of the arrows' tips from the middle of their side, in pixels.</summary>
        Vector2 tipOffsets;

        public Octo(Tab tab) : base(tab, "Octo", 0) => AddRenderer("TabOcto");

        public override void Reshape() => tab.Extend(MinSize, MinSize, false);
        public override void Layout()
        {
            render.material.Set("_Extent", new Vector4(tab.area / 2, 0, 0));
            render.material.Set("_Corner", triangle / 2);
        }

        public override void Update()
        {
            base.Update();
            var targetWeights = Vector4.Zero;
            if (tab.arrow is { } arrow)
            {
                targetWeights[(int)arrow.side / 90] = 1;
                if (arrow.side is ActorTabPlacement.Above or ActorTabPlacement.Below) tipOffsets.X = arrow.arrowOffset;
                else tipOffsets.Y = arrow.arrowOffset;
            }
            for (int i = 0; i < 4; i++) weights[i] = Motion.MoveTowards(weights[i], targetWeights[i], PointerSpeed * Clock.Delta);
            render.material.Set("_Triangle", weights * triangle);
            render.material.Set("_Tips", new Vector4(MathF.Round(tipOffsets.X), MathF.Round(tipOffsets.Y), 0, 0));
        }
    }

    public sealed class Disc : Shape
    {
        public Disc(Tab tab) : base(tab, "Disc", epsilon) => AddRenderer("TabDisc");

        public override void Layout() => render.material.Set("_Scale", new Vector4(tab.area + new Vector2(glow), 0, 0));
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
            // Large text may be too wide for a narrow window.
            int maxWidth = View.width - 2 * (Tab.margin + triangle + margin + 1);
            if (width > maxWidth)
            {
                meta.SetText(meta.Wrap(text, maxWidth));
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

        public override void Layout() => offset = new Vector2(-width / 2, MathF.Round(tab.size.Y / 2));

        public override void Update()
        {
            base.Update();
            SetOffset(offset);
        }
    }

    public sealed class Options : Shape
    {
        static readonly string tag_focus = $"<color={ColorUtils.ToHex(ColorTheme.focus)}>", tag_selected = $"<color={ColorUtils.ToHex(ColorTheme.selected)}>";

        readonly BitmapText text;
        readonly Symbol symbol;
        public int width, height;
        public Vector2 offset;
        (int selected, bool isHeld) drawnState = (-1, false);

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

        public override void Layout() => offset = new Vector2(-width / 2, -height / 2 - (string.IsNullOrEmpty(tab.text) ? 0 : tab.label.height / 2));

        /// <summary>Writes the row of symbols with one of them highlighted, -1 for none.</summary>
        public void Highlight(int selected, bool isHeld)
        {
            var row = new StringBuilder();
            for (int i = 0; i < tab.actions.Length; i++)
            {
                string name = tab.actions[i];
                if (!Symbol.lookup.TryGetValue(name, out string glyph)) throw new InvalidOperationException(name + " not found");
                if (i == selected) row.Append(isHeld ? tag_selected : tag_focus).Append(glyph).Append("</color>");
                else row.Append(glyph);
            }
            text.text = row.ToString();
        }

        public override void Update()
        {
            // With touch, the chosen symbol stays highlighted while the tab fades out. It is reset when the tab appears again.
            if (Pointer.discrete && tab.visible && !render.enabled) Highlight(-1, false);
            if (drawnState != (tab.selected, tab.held))
            {
                drawnState = (tab.selected, tab.held);
                Highlight(tab.selected, tab.held);
            }
            base.Update();
            SetOffset(offset);
        }
    }
}
