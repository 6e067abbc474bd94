namespace Engine;

/// <summary>Finds colliders that touch, and calls methods of their nodes: "enter" once, "stay" at every step (triggers only), "exit" once.</summary>
static class Contacts
{
    sealed class Contact
    {
        public Collider a, b;
        public long key;
        public int step;
        public bool isReported, hasEnded, isSolid;
    }

    /// <summary>A collider at the current step. Two colliders that both have no body are never compared.</summary>
    readonly record struct TrackedCollider(Collider Collider, Bounds Bounds, RigidBody Body, bool Listens);

    static readonly List<Contact> all = [];
    static readonly Dictionary<long, Contact> byPair = [];
    static readonly List<TrackedCollider> withBody = [], withoutBody = [];
    static int step;

    public static void Step(List<Collider> colliders, bool hasBodies)
    {
        if (!hasBodies && all.Count == 0) return;
        step++;
        UpdateColliders(colliders);
        FindContacts();
        ReportContacts();
    }

    /// <summary>Ends the contacts of a collider that was deactivated, even if it is active again before the next step.</summary>
    public static void EndContacts(Collider collider)
    {
        foreach (var contact in all)
            if (!contact.hasEnded && (contact.a == collider || contact.b == collider))
            {
                contact.hasEnded = true;
                byPair.Remove(contact.key);
            }
    }

    static void UpdateColliders(List<Collider> colliders)
    {
        withBody.Clear();
        withoutBody.Clear();
        foreach (var collider in colliders)
        {
            var body = Physics.BodyOf(collider);
            (body == null ? withoutBody : withBody).Add(new TrackedCollider(collider, collider.Bounds, body, Listens(collider.node)));
        }
    }

    static bool Listens(Node node)
    {
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Behaviour { type.contacts: true }) return true;
        return false;
    }

    static void FindContacts()
    {
        for (int i = 0; i < withBody.Count; i++)
        {
            var one = withBody[i];
            for (int j = i + 1; j < withBody.Count; j++)
                if (withBody[j].Body != one.Body) CheckPair(one, withBody[j]);
            foreach (var other in withoutBody) CheckPair(one, other);
        }
    }

    static void CheckPair(in TrackedCollider one, in TrackedCollider other)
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
            contact = new Contact { a = a, b = b, key = key, isSolid = solid };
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

    static void ReportContacts()
    {
        // The called methods may activate or deactivate colliders. The list itself changes only here and while contacts are searched.
        int kept = 0, count = all.Count;
        for (int i = 0; i < count; i++)
        {
            var contact = all[i];
            if (!contact.hasEnded && contact.step == step)
            {
                all[kept++] = contact;
                continue;
            }
            byPair.Remove(contact.key);
            if (contact.isReported) Report(contact, "OnTriggerExit", "OnCollisionExit");
        }
        all.RemoveRange(kept, count - kept);
        for (int i = 0; i < all.Count; i++)
        {
            var contact = all[i];
            if (contact.hasEnded) continue;
            if (!contact.isReported)
            {
                contact.isReported = true;
                Report(contact, "OnTriggerEnter", "OnCollisionEnter");
            }
            if (!contact.hasEnded && !contact.isSolid) Report(contact, "OnTriggerStay", null);
        }
    }

    static void Report(Contact contact, string trigger, string collision)
    {
        if (contact.isSolid)
        {
            ReportCollision(contact.a, contact.b, collision);
            ReportCollision(contact.b, contact.a, collision);
            return;
        }
        contact.a.node.Send(trigger, contact.b);
        contact.b.node.Send(trigger, contact.a);
    }

    static void ReportCollision(Collider mine, Collider other, string method)
    {
        var point = other.ClosestPoint(mine.Bounds.Center);
        mine.node.Send(method, new Collision
        {
            Mine = mine,
            Other = other,
            Point = point,
            Normal = (mine.Bounds.Center - point).Normalized(),
        });
    }
}
