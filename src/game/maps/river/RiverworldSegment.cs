namespace Clv;

/// <summary>A segment of the river, with the path that boats follow from its start point to its end point.</summary>
public abstract class RiverworldSegment : VexelBehavior
{
    const float NoiseStep = 0.2f;
    const string LengthProperty = "_Length";

    public string id = "";
    public RiverworldSegment previous, next;
    /// <summary>The path's clip moves the target along the segment.</summary>
    public Node startpoint, endpoint, target;
    public float length = 1;
    /// <summary>Location of the start on the whole river.</summary>
    public float location;
    /// <summary>Distortion of the water at both ends.</summary>
    public float scaleStart, scaleEnd, deformationStart, deformationEnd;
    public float noiseLength = 1, noiseOffset;
    public readonly List<RiverworldFeature> features = [];
    public readonly Dictionary<string, RiverworldFeature> featureLookup = [];
    public readonly List<RiverworldDestination> destinations = [];
    public readonly Dictionary<string, RiverworldDestination> destinationLookup = [];
    public ClipState path;

    public bool isAttached => RiverworldManager.main.current == this || previous.Exists() || next.Exists();

    public virtual void Detach()
    {
        previous = next = null;
        foreach (var feature in features) feature.segment = null;
        features.Clear();
        featureLookup.Clear();
        destinations.Clear();
        destinationLookup.Clear();
    }

    /// <summary>Continues the values of neighbouring segments, and collects the features of this segment.</summary>
    public virtual void Configure()
    {
        if (previous.Exists())
        {
            location = previous.location + previous.length;
            noiseOffset = previous.noiseOffset + previous.noiseLength;
        }
        else if (next.Exists())
        {
            location = next.location - length;
            noiseOffset = next.noiseOffset - noiseLength;
        }
        scaleStart = previous.OrNull()?.scaleEnd ?? GetRandomScale();
        scaleEnd = next.OrNull()?.scaleStart ?? GetRandomScale();
        deformationStart = previous.OrNull()?.deformationEnd ?? GetRandomDeformation();
        deformationEnd = next.OrNull()?.deformationStart ?? GetRandomDeformation();
        foreach (var feature in node.GetAllInChildren<RiverworldFeature>())
        {
            feature.segment = this;
            features.Add(feature);
            featureLookup[feature.name] = feature;
            if (feature is not RiverworldDestination destination) continue;
            destinations.Add(destination);
            destinationLookup[destination.name] = destination;
        }

        static float GetRandomScale() => SharedRandom.Range(0f, 0.2f);
        // A third of all values are 0, where the water is only slightly distorted.
        static float GetRandomDeformation() => MathF.Max(0, -5 + 15 * SharedRandom.Value);
    }

    protected void PreparePath(string clipName)
    {
        path = myAnimation[clipName];
        path.Speed = 0;
        path.Time = 0;
        path.Weight = 1;
        path.Enabled = true;
        myAnimation.Sample();
        node.GetInChildren<RiverworldWater>()?.BuildMesh(this);
    }

    // ---- neighbours

    /// <summary>Connects a segment at the downstream end.</summary>
    public virtual void Append(RiverworldSegment segment)
    {
        next = segment;
        segment.previous = this;
        segment.Join(segment.startpoint, endpoint);
        segment.Configure();
    }

    /// <summary>Connects a segment at the upstream end.</summary>
    public virtual void Prepend(RiverworldSegment segment)
    {
        previous = segment;
        segment.next = this;
        segment.Join(segment.endpoint, startpoint);
        segment.Configure();
    }

    /// <summary>Moves and turns this segment, so that one of its ends meets the end of another segment.</summary>
    void Join(Node ownEnd, Node otherEnd)
    {
        node.Rotation = otherEnd.Rotation;
        node.Translate(otherEnd.Position - ownEnd.Position);
        float angle = Rotations.Angle(node.Forward, ownEnd.Forward);
        node.RotateAround(ownEnd.Position, Axis.Up, Vector3.Dot(node.Right, ownEnd.Forward) < 0 ? angle : -angle);
    }

    // ---- locations

    /// <summary>Converts a location on the river: 0 is the start of this segment, 1 its end.</summary>
    public virtual float GetRelativeLocation(float location) => (location - this.location) / length;

    /// <summary>Moves the target to this location on the path, and returns it. It is always the same node.</summary>
    public virtual Node GetTransformAt(float location)
    {
        path.NormalizedTime = GetRelativeLocation(location);
        myAnimation.Sample();
        return target;
    }

    public virtual float GetDistortionAt(float location)
    {
        float r = GetRelativeLocation(location), w = Math.Clamp(0.5f - 0.5f * MathF.Cos(MathF.PI * r), 0, 1);
        float scale = scaleStart + (scaleEnd - scaleStart) * w, deformation = deformationStart + (deformationEnd - deformationStart) * w;
        return (scale + 1) * (deformation + 1) * -0.5f * RiverworldNoise.Sample((noiseOffset + r) * NoiseStep);
    }

    public virtual float GetScaleAt(float location) => scaleStart + (scaleEnd - scaleStart) * Math.Clamp(GetRelativeLocation(location), 0, 1);

    /// <summary>Passes the properties of the segment to the water's materials. All other renderers keep their shared materials.</summary>
    public virtual void SetBaseShaderParameters(IEnumerable<Renderer> renderers)
    {
        foreach (var renderer in renderers)
        {
            if (!renderer.SharedMaterials.Any(material => material.Has(LengthProperty))) continue;
            foreach (var material in renderer.Materials)
            {
                material.Set(LengthProperty, length);
                material.Set("_NoiseOffset", noiseOffset);
                material.Set("_ScaleStart", scaleStart);
                material.Set("_ScaleEnd", scaleEnd);
                material.Set("_DeformationStart", deformationStart);
                material.Set("_DeformationEnd", deformationEnd);
            }
        }
    }
}
