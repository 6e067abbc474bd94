namespace Engine;

/// <summary>Finds colliders that touch, and calls methods of their nodes: "enter" once, "stay" at every step (triggers only), "exit" once.</summary>
static class Contacts
{
    sealed class Contact
    {
        public Collider a, b;
        public long key;
        public int step;
        public bool told, over, solid;
    }

    /// <summary>A collider at the current step. Two colliders that both have no body are never compared.</summary>
    readonly record struct TrackedCollider(Collider Collider, Bounds Bounds, RigidBody Body, bool Listens);

    static readonly List<Contact> all = [];
    static readonly Dictionary<long, Contact> byPair = [];
    static readonly List<TrackedCollider> moving = [], still = [];
    static int step;

    public static void Step(List<Collider> colliders, bool anythingMoves)
    {
        if (!anythingMoves && all.Count == 0) return;
        step++;
        Look(colliders);
        Meet();
        Tell();
    }

    /// <summary>Ends the contacts of a collider that was deactivated, even if it is active again before the next step.</summary>
    public static void Forget(Collider collider)
    {
        foreach (var contact in all)
            if (!contact.over && (contact.a == collider || contact.b == collider))
            {
                contact.over = true;
                byPair.Remove(contact.key);
            }
    }

    static void Look(List<Collider> colliders)
    {
        moving.Clear();
        still.Clear();
        foreach (var collider in colliders)
        {
            var body = Physics.BodyOf(collider);
            (body == null ? still : moving).Add(new TrackedCollider(collider, collider.Bounds, body, Listens(collider.node)));
        }
    }

    static bool Listens(Node node)
    {
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Behaviour { type.contacts: true }) return true;
        return false;
    }

    static void Meet()
    {
        for (int i = 0; i < moving.Count; i++)
        {
            var one = moving[i];
            for (int j = i + 1; j < moving.Count; j++)
                if (moving[j].Body != one.Body) Meet(one, moving[j]);
            foreach (var other in still) Meet(one, other);
        }
    }

    static void Meet(in TrackedCollider one, in TrackedCollider other)
    {
        // Most colliders have no components that handle contacts.
        if (!one.Listens && !other.Listens || !one.Bounds.Intersects(other.Bounds)) return;
        bool solid = !one.Collider.trigger && !other.Collider.trigger;
        if (solid && one.Body.kinematic && other.Body is null or { kinematic: true }) return;
        if (!Touch(one, other)) return;
        var (a, b) = one.Collider.number < other.Collider.number ? (one.Collider, other.Collider) : (other.Collider, one.Collider);
        long key = (long)a.number << 32 | (uint)b.number;
        if (!byPair.TryGetValue(key, out var contact))
        {
            contact = new Contact { a = a, b = b, key = key, solid = solid };
            byPair[key] = contact;
            all.Add(contact);
        }
        contact.step = step;
    }

    static bool Touch(in TrackedCollider one, in TrackedCollider other)
    {
        int mine = one.Collider.Pieces, others = other.Collider.Pieces;
        for (int i = 0; i < mine; i++)
        {
            var piece = one.Collider.Piece(i);
            for (int j = 0; j < others; j++)
                if (Hull.Touch(piece, other.Collider.Piece(j))) return true;
        }
        // A small collider deep inside a closed mesh touches none of its triangles.
        return others > 1 && other.Collider.Contains(one.Bounds.Center) || mine > 1 && one.Collider.Contains(other.Bounds.Center);
    }

    static void Tell()
    {
        // The called methods may activate or deactivate colliders. The list itself changes only here and while contacts are searched.
        int kept = 0, count = all.Count;
        for (int i = 0; i < count; i++)
        {
            var contact = all[i];
            if (!contact.over && contact.step == step)
            {
                all[kept++] = contact;
                continue;
            }
            byPair.Remove(contact.key);
            if (contact.told) Both(contact, "OnTriggerExit", "OnCollisionExit");
        }
        all.RemoveRange(kept, count - kept);
        for (int i = 0; i < all.Count; i++)
        {
            var contact = all[i];
            if (contact.over) continue;
            if (!contact.told)
            {
                contact.told = true;
                Both(contact, "OnTriggerEnter", "OnCollisionEnter");
            }
            if (!contact.over && !contact.solid) Both(contact, "OnTriggerStay", null);
        }
    }

    static void Both(Contact contact, string trigger, string collision)
    {
        if (contact.solid)
        {
            One(contact.a, contact.b, collision);
            One(contact.b, contact.a, collision);
            return;
        }
        contact.a.node.Send(trigger, contact.b);
        contact.b.node.Send(trigger, contact.a);
    }

    static void One(Collider mine, Collider other, string operation)
    {
        var point = other.ClosestPoint(mine.Bounds.Center);
        mine.node.Send(operation, new Collision
        {
            Mine = mine,
            Other = other,
            Point = point,
            Normal = (mine.Bounds.Center - point).Normalized(),
        });
    }
}
