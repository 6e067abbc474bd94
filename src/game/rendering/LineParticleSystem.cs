/*
 * Simulates a burst of LineParticle objects and shows them through one line mesh. Emit replaces
 * the previous burst and reserves two vertices per particle, then Update advances the particles
 * and Draw copies their end points and colours into those vertices. The particle list and the mesh
 * must keep the same order and count, because Draw finds vertices by particle index. The renderer
 * is enabled only while a burst is running.
 */
namespace Clv;

/// <summary>Emits bursts of slightly randomised streaks, for sparks and splashes.</summary>
public class LineParticleSystem : VexelBehavior
{
    public Colour color = Colour.White, endColor = Colour.Clear;
    public int particleCount;
    public Vector3 baseVelocity, acceleration;
    /// <summary>
    /// Each component is drawn separately between its minimum and maximum, then added to the base
    /// value. Positions have no base, so their range alone decides where streaks start.
    /// </summary>
    public Vector3 minPositionRandom, maxPositionRandom, minVelocityRandom, maxVelocityRandom, minAccelerationRandom, maxAccelerationRandom;
    public float baseParticleLifeSpan = 1, minLifeSpanRandom, maxLifeSpanRandom;
    public float particleLength, minLengthRandom, maxLengthRandom;
    /// <summary>Range of a random value that is added to all four channels of the colour.</summary>
    public float minColorValueRandom, maxColorValueRandom;

    public readonly List<LineParticle> particles = [];
    protected readonly Mesh mesh = new() { Name = "Streaks", IsDynamic = true };
    bool activeParticles;

    /// <summary>
    /// Assigned once, since later bursts refill this same mesh.
    /// </summary>
    protected override void Create() => myRenderer.mesh = mesh;

    public virtual void Emit()
    {
        particles.Clear();
        mesh.Clear();
        var lines = mesh.AddPart(Primitive.Lines);
        for (int i = 0; i < particleCount; i++)
        {
            particles.Add(CreateParticle());
            // These placeholders give Draw entries to overwrite. The normals keep their default
            // values.
            mesh.Positions.AddRange([default, default]);
            mesh.Normals.AddRange([default, default]);
            mesh.Colours.AddRange([default, default]);
            // Particle 3 owns vertices 6 and 7.
            lines.Indices.AddRange([2 * i, 2 * i + 1]);
        }
        Draw();
        activeParticles = myRenderer.enabled = true;
    }

    LineParticle CreateParticle()
    {
        // One offset serves all channels, so alpha shifts along with the brightness.
        float colourOffset = SharedRandom.Range(minColorValueRandom, maxColorValueRandom);
        return new LineParticle(
            GetRandomVector(minPositionRandom, maxPositionRandom),
            baseVelocity + GetRandomVector(minVelocityRandom, maxVelocityRandom),
            acceleration + GetRandomVector(minAccelerationRandom, maxAccelerationRandom),
            particleLength + SharedRandom.Range(minLengthRandom, maxLengthRandom),
            Colour.From(color.Vector + new Vector4(colourOffset)),
            baseParticleLifeSpan + SharedRandom.Range(minLifeSpanRandom, maxLifeSpanRandom),
            endColor);

        static Vector3 GetRandomVector(Vector3 min, Vector3 max) => new(SharedRandom.Range(min.X, max.X), SharedRandom.Range(min.Y, max.Y), SharedRandom.Range(min.Z, max.Z));
    }

    protected override void Update()
    {
        if (!activeParticles) return;
        activeParticles = false;
        foreach (var particle in particles)
        {
            // The flag is read before the particle moves, so a streak that expires in this frame
            // is still drawn in its final state. The renderer is switched off one update later,
            // when no particle was active beforehand.
            activeParticles |= particle.active;
            particle.Update();
        }
        Draw();
        if (!activeParticles) myRenderer.enabled = false;
    }

    void Draw()
    {
        for (int i = 0; i < particles.Count; i++)
        {
            var particle = particles[i];
            mesh.Positions[2 * i] = particle.startPoint;
            mesh.Positions[2 * i + 1] = particle.endPoint;
            mesh.Colours[2 * i] = mesh.Colours[2 * i + 1] = particle.particleColor;
        }
        mesh.MarkChanged();
    }
}
