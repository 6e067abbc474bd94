using System.Numerics;

namespace Engine;

/// <summary>The only kind of object in a scene: a name, a parent, a transform and components.</summary>
public sealed class Node : IDestroyable
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    Vector3 position, scale = Vector3.One;
    Quaternion rotation = Quaternion.Identity;
    Matrix4x4 toWorld, toLocal;
    bool isWorldValid, isLocalValid, isActive = true;
    internal bool isActiveInScene;

    public string name;
    public string tag = "Untagged";
    /// <summary>0 to 31, for rendering and physics.</summary>
    public int layer;
    /// <summary>Whether the node survives a change of scene. Only used for root nodes.</summary>
    public bool persistent;
    /// <summary>File and line that define the node, for messages.</summary>
    public string source;

    public Node Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;
    public bool IsDestroyed { get; internal set; }
    /// <summary>Increases with every change of the transform, so that others can notice one.</summary>
    public int TransformVersion { get; private set; }

    /// <summary>Creates a node below a parent, or at the root of the running scene.</summary>
    public Node(string name, Node parent = null) : this(name, parent, parent?.isActiveInScene ?? true) { }

    internal Node(string name, Node parent, bool isActiveInScene)
    {
        this.name = name;
        Parent = parent;
        if (parent != null)
        {
            parent.children.Add(this);
            layer = parent.layer;
        }
        else Stage.roots.Add(this);
        this.isActiveInScene = isActiveInScene && !Lifecycle.IsBuilding;
    }

    // ---- transform

    public Vector3 LocalPosition { get => position; set { if (position != value) { position = value; OnTransformChanged(); } } }
    public Quaternion LocalRotation { get => rotation; set { if (rotation != value) { rotation = value; OnTransformChanged(); } } }
    public Vector3 LocalScale { get => scale; set { if (scale != value) { scale = value; OnTransformChanged(); } } }
    /// <summary>In degrees. Rotates about z, then x, then y; reads back as 0 to 360.</summary>
    public Vector3 LocalEuler { get => rotation.ToEuler(); set => LocalRotation = Rotations.FromEuler(value); }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Vector3.Transform(value, Parent.ToLocal);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? rotation : Quaternion.Normalize(Parent.Rotation * rotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 Euler { get => Rotation.ToEuler(); set => Rotation = Rotations.FromEuler(value); }

    /// <summary>Scale in the world, never negative. Approximate if an ancestor is scaled unevenly and a node below it is rotated.</summary>
    public Vector3 WorldScale => new(
        new Vector3(ToWorld.M11, ToWorld.M12, ToWorld.M13).Length(),
        new Vector3(ToWorld.M21, ToWorld.M22, ToWorld.M23).Length(),
        new Vector3(ToWorld.M31, ToWorld.M32, ToWorld.M33).Length());

    public Vector3 Right { get => Rotation.Rotate(Axis.Right); set => Rotation = Rotations.FromToRotation(Axis.Right, value); }
    public Vector3 Up { get => Rotation.Rotate(Axis.Up); set => Rotation = Rotations.FromToRotation(Axis.Up, value); }
    /// <summary>Setting it turns the node to look along this direction, with the world's up. A direction without length changes nothing.</summary>
    public Vector3 Forward { get => Rotation.Rotate(Axis.Forward); set => Rotation = Rotations.LookRotation(value) ?? Rotation; }

    /// <summary>For row vectors: a local point times this matrix is its position in the world.</summary>
    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            if (!isWorldValid)
            {
                toWorld = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation);
                toWorld.Translation = position;
                if (Parent != null) toWorld *= Parent.ToWorld;
                isWorldValid = true;
            }
            return ref toWorld;
        }
    }

    public ref readonly Matrix4x4 ToLocal
    {
        get
        {
            if (!isLocalValid)
            {
                if (!Matrix4x4.Invert(ToWorld, out toLocal)) toLocal = default;
                isLocalValid = true;
            }
            return ref toLocal;
        }
    }

    public Vector3 PointToWorld(Vector3 p) => Vector3.Transform(p, ToWorld);
    public Vector3 PointToLocal(Vector3 p) => Vector3.Transform(p, ToLocal);
    /// <summary>Rotated, but not scaled.</summary>
    public Vector3 DirectionToWorld(Vector3 d) => Rotation.Rotate(d);
    public Vector3 DirectionToLocal(Vector3 d) => Quaternion.Inverse(Rotation).Rotate(d);
    /// <summary>Rotated and scaled.</summary>
    public Vector3 VectorToWorld(Vector3 v) => Vector3.TransformNormal(v, ToWorld);
    public Vector3 VectorToLocal(Vector3 v) => Vector3.TransformNormal(v, ToLocal);

    /// <summary>Rotates about an axis of the node.</summary>
    public void Rotate(Vector3 axis, float degrees) => LocalRotation = Quaternion.Normalize(rotation * Rotations.FromAxisAngle(axis, degrees));
    /// <summary>Rotates in place about an axis of the world.</summary>
    public void RotateInWorld(Vector3 axis, float degrees) => Rotation = Quaternion.Normalize(Rotations.FromAxisAngle(axis, degrees) * Rotation);
    /// <summary>Rotates about a point of the world, which also moves the node.</summary>
    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Rotations.FromAxisAngle(axis, degrees);
        Position = point + turn.Rotate(Position - point);
        Rotation = Quaternion.Normalize(turn * Rotation);
    }
    public void Translate(Vector3 offset) => Position += offset;
    public void LookAt(Vector3 point, Vector3? up = null) => Rotation = Rotations.LookRotation(point - Position, up) ?? Rotation;
    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    void OnTransformChanged()
    {
        TransformVersion++;
        if (!isWorldValid && !isLocalValid && children.Count == 0) return;
        isWorldValid = isLocalValid = false;
        foreach (var child in children) child.InvalidateTransform();
    }

    void InvalidateTransform()
    {
        TransformVersion++;
        isWorldValid = isLocalValid = false;
        foreach (var child in children) child.InvalidateTransform();
    }

    // ---- hierarchy

    public Node Root => Parent == null ? this : Parent.Root;
    public string Path => Parent == null ? "/" + name : Parent.Path + "/" + name;

    public void SetParent(Node parent, bool keepTransform = true)
    {
        if (parent == Parent) return;
        for (var n = parent; n != null; n = n.Parent)
            if (n == this) throw new InvalidOperationException($"{Path} cannot be moved below itself");
        var (worldPosition, worldRotation, worldScale) = (Position, Rotation, WorldScale);
        (Parent == null ? Stage.roots : Parent.children).Remove(this);
        Parent = parent;
        (parent == null ? Stage.roots : parent.children).Add(this);
        if (keepTransform)
        {
            var parentScale = parent?.WorldScale ?? Vector3.One;
            scale = new Vector3(GetLocalScale(worldScale.X, parentScale.X, scale.X), GetLocalScale(worldScale.Y, parentScale.Y, scale.Y), GetLocalScale(worldScale.Z, parentScale.Z, scale.Z));
            InvalidateTransform();
            Position = worldPosition;
            Rotation = worldRotation;
        }
        else InvalidateTransform();
        Lifecycle.UpdateActivity(this);

        static float GetLocalScale(float size, float parentScale, float current) => parentScale == 0 ? current : MathF.CopySign(size / parentScale, current);
    }

    /// <summary>Position among its siblings, from 0.</summary>
    public int SiblingIndex
    {
        get => (Parent == null ? Stage.roots : Parent.children).IndexOf(this);
        set
        {
            var siblings = Parent == null ? Stage.roots : Parent.children;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    /// <summary>Whether the node itself is active. It is only active in the scene if all its ancestors are, too.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value || IsDestroyed) return;
            isActive = value;
            Lifecycle.UpdateActivity(this);
        }
    }

    public bool IsActiveInScene => isActiveInScene;
    public void SetActive(bool value) => IsActive = value;

    /// <summary>Finds a node below this one by its path, such as "Arm/Hand"; a leading "/" starts at the root. Inactive nodes are included.</summary>
    public Node Find(string path)
    {
        if (path.StartsWith('/')) return Stage.Find(path, true);
        var node = this;
        foreach (string step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            node = node.FindChild(step);
            if (node == null) return null;
        }
        return node;
    }

    public Node FindChild(string name)
    {
        foreach (var child in children)
            if (child.name == name && !child.IsDestroyed) return child;
        return null;
    }

    /// <summary>Finds the first node with this name below this one, depth first, or null.</summary>
    public Node FindDescendant(string name)
    {
        foreach (var child in children)
        {
            if (child.name == name) return child;
            if (child.FindDescendant(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>This node and its descendants, in scene order.</summary>
    public IEnumerable<Node> GetSelfAndDescendants(bool inactive = true)
    {
        if (!inactive && !isActiveInScene) yield break;
        yield return this;
        for (int i = 0; i < children.Count; i++)
            foreach (var node in children[i].GetSelfAndDescendants(inactive)) yield return node;
    }

    // ---- components

    public T Get<T>() where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found && !components[i].IsDestroyed) return found;
        return null;
    }

    public Component Get(Type type)
    {
        for (int i = 0; i < components.Count; i++)
            if (type.IsInstanceOfType(components[i]) && !components[i].IsDestroyed) return components[i];
        return null;
    }

    public List<T> GetAll<T>() where T : class => components.OfType<T>().Where(c => c.Exists()).ToList();

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Searches this node, then its ancestors.</summary>
    public T GetInParents<T>() where T : class
    {
        for (var ancestor = this; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Searches this node, then its descendants.</summary>
    public T GetInChildren<T>(bool inactive = true) where T : class
    {
        if (!inactive && !isActiveInScene) return null;
        if (Get<T>() is { } found) return found;
        foreach (var child in children)
            if (child.GetInChildren<T>(inactive) is { } below) return below;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool inactive = true) where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    internal void Collect<T>(List<T> found, bool inactive) where T : class
    {
        if (!inactive && !isActiveInScene) return;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T match && !components[i].IsDestroyed) found.Add(match);
        for (int i = 0; i < children.Count; i++) children[i].Collect(found, inactive);
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());
    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type));

    /// <summary>Adds a component whose fields are already set, so that its creation can use them.</summary>
    public Component Add(Component component)
    {
        component.node = this;
        components.Add(component);
        Lifecycle.OnComponentAdded(component);
        return component;
    }

    internal void Remove(Component component) => components.Remove(component);
    internal void Remove(Node child) => children.Remove(child);

    // ---- messages

    /// <summary>Calls the method with this name on every behaviour of this node, unless the node is inactive. Returns whether there was one.</summary>
    public bool Send(string method, object argument = null) => Messages.Send(this, method, argument);

    /// <summary>Calls the method on this node, then on its ancestors.</summary>
    public bool SendUp(string method, object argument = null)
    {
        bool wasHandled = false;
        for (var ancestor = this; ancestor != null; ancestor = ancestor.Parent) wasHandled |= Messages.Send(ancestor, method, argument);
        return wasHandled;
    }

    /// <summary>Calls the method on this node and all its active descendants.</summary>
    public bool SendDown(string method, object argument = null)
    {
        bool wasHandled = Messages.Send(this, method, argument);
        for (int i = 0; i < children.Count; i++)
            if (children[i].isActiveInScene) wasHandled |= children[i].SendDown(method, argument);
        return wasHandled;
    }

    // ---- destruction

    /// <summary>Destroys the node and its descendants at the end of the frame.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);
    public void DestroyNow() => Lifecycle.DestroyNow(this);

    public override string ToString() => Path;
}
