using Clv;

namespace Ziruvodo.Modern;

/// <summary>A single sheet. It shows its front, and its back while the player inspects it.</summary>
public class TwoSided : ZiruvodoDocument
{
    const float FlipSmoothTime = 0.1f, FlipThreshold = 0.01f;
    /// <summary>Growth of the sheet halfway through its turn, as a fraction of its size.</summary>
    const float Growth = 0.08f;

    /// <summary>Sideways movement of the sheet as it turns.</summary>
    public float flipOffset = 0.1f;
    public float flipSoundVolume = 1;
    /// <summary>If not set, the sheet sounds like a page of a book.</summary>
    public Sound[] flipSoundClips = [];

    public Rectangle boundsTransform;
    public Node contentTransform, frontTransform, backTransform;
    public readonly List<SdfText> allTextMeshes = [];
    public bool isViewingBack, doFlip;
    /// <summary>0 shows the front, 1 the back.</summary>
    public float flipPosition;
    float flipPositionVel;

    public override void Init()
    {
        boundsTransform = Find("Bounds").Get<Rectangle>();
        contentTransform = Find("Content");
        (frontTransform, backTransform) = (contentTransform.Find("Front"), contentTransform.Find("Back"));
        foreach (var side in (Node[])[frontTransform, backTransform])
        {
            foreach (var text in side.GetAllInChildren<LocText>()) text.TranslateText();
            allTextMeshes.AddRange(side.GetAllInChildren<SdfText>());
        }
        backTransform.LocalRotation = Rotations.FromAxisAngle(Axis.Up, 180);
        SetFlipState(0);
        UpdateRenderers();
    }

    public override void StartViewing() => ShowSubtitle();
    public override void StopViewing() => ClearSubtitle();
    public override void EnterInspection() => FlipToOtherSide();

    public override void CancelInspection()
    {
        if (isViewingBack) FlipToOtherSide();
        ExitInspection();
    }

    public override void UpdateWhileVisible() => FlipUpdate();

    public override void UpdateFontWeights()
    {
        foreach (var text in allTextMeshes) SelectFontWeight(text);
    }

    public override Vector2 GetDocumentSize() => boundsTransform.Size * new Vector2(node.LocalScale.X, node.LocalScale.Y) + new Vector2(2 * documentPadding);
    public override bool IsPointerOverDocument() => IsLocalPointInDocument(GetLocalPointerPosition());

    public virtual bool IsLocalPointInDocument(Vector3 point)
    {
        var halfSize = boundsTransform.Size / 2;
        var padding = documentPadding / node.LocalScale.X;
        return MathF.Abs(point.X) <= padding + halfSize.X && MathF.Abs(point.Y) <= padding + halfSize.Y;
    }

    public override void PointerPress() { }
    public override void PointerUpdate() { }

    public override void PointerRelease()
    {
        if (tapDeflect.wasTap) PutDown();
    }

    public override void Next() => PutDown();
    public override void Previous() => PutDown();

    void PutDown()
    {
        FlipToOtherSide();
        ExitInspection();
    }

    // ---- turning

    public void FlipToOtherSide()
    {
        if (doFlip) return;
        doFlip = true;
        isViewingBack = !isViewingBack;
        PlayFlipSound();
        ShowSubtitle();
    }

    void FlipUpdate()
    {
        if (!doFlip) return;
        float target = isViewingBack ? 1 : 0;
        flipPosition = Maths.DampedSpring(flipPosition, target, ref flipPositionVel, FlipSmoothTime);
        doFlip = MathF.Abs(target - flipPosition) >= FlipThreshold;
        if (!doFlip) flipPosition = target;
        SetFlipState(flipPosition);
    }

    /// <summary>Turns the sheet over in the middle half of the movement.</summary>
    void SetFlipState(float position)
    {
        float turnedFraction = Math.Clamp((position - 0.25f) / 0.5f, 0, 1), lift = MathF.Sin(turnedFraction * MathF.PI);
        contentTransform.LocalRotation = Rotations.FromAxisAngle(Axis.Up, 180 * turnedFraction);
        contentTransform.LocalScale = new Vector3(1 + Growth * lift);
        contentTransform.LocalPosition = contentTransform.LocalPosition with { X = flipOffset * lift };
    }

    public void PlayFlipSound()
    {
        if (flipSoundClips.Length > 0) ZiruvodoSounds.PlayRandomSound(flipSoundClips, flipSoundVolume);
        else sounds.PlayFlipSound();
    }

    /// <summary>In all languages but English, shows a subtitle for the text that is drawn on the sheet.</summary>
    public void ShowSubtitle()
    {
        if (LocManager.main.NotEnglish) Subtitler.main.Set(isViewingBack ? backTransform : frontTransform, float.PositiveInfinity);
    }

    public void ClearSubtitle() => Subtitler.main.ClearLoc();
}
