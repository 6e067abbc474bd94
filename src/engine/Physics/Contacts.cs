/*
 * Keeps a list of touching collider pairs from step to step and turns changes in it into calls on
 * their nodes. Step takes a snapshot of the colliders, searches for touching pairs and stamps
 * their contacts with the step number, then reports. A contact without the current stamp has
 * ended. Colliders deactivated between steps, or by a called method, are marked through
 * EndContacts, and the next report deals with them.
 */
namespace Engine;

/// <summary>Finds colliders that touch, and calls methods of their nodes: "enter" once, "stay" at every step (triggers only), "exit" once.</summary>
static class Contacts
{
    sealed class Contact
    {
        public Collider A, B;
        public long Key;
        public int Step;
        /// <summary>
        /// IsReported is set when "enter" is sent, so that "exit" goes only to contacts that were
        /// announced. IsSolid is fixed at creation: a later change of a trigger flag does not alter
        /// which methods this contact calls.
        /// </summary>
        public bool IsReported, HasEnded, IsSolid;
    }

    /// <summary>A collider at the current step. Two colliders that both have no body are never compared.</summary>
    readonly record struct TrackedCollider(Collider Collider, Bounds Bounds, RigidBody Body, bool HandlesContacts);

    static readonly List<Contact> all = [];
    static readonly Dictionary<long, Contact> byPair = [];
    static readonly List<TrackedCollider> withBody = [], withoutBody = [];
    static int step;

    public static void Step(List<Collider> colliders, bool hasBodies)
    {
        // Without bodies no new contact can arise, but existing ones still need a pass to end
        // them.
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
            if (!contact.HasEnded && (contact.A == collider || contact.B == collider))
            {
                // The contact stays in the list, so that "exit" can still be sent; the list is not
                // changed here because a report may be looping over it. Without its pair entry,
                // the next search creates a new contact instead of renewing this one.
                contact.HasEnded = true;
                byPair.Remove(contact.Key);
            }
    }

    static void UpdateColliders(List<Collider> colliders)
    {
        withBody.Clear();
        withoutBody.Clear();
        foreach (var collider in colliders)
        {
            // The body is looked up once per step and decides the list. Only colliders with a body
            // start a comparison.
            var body = Physics.GetBody(collider);
            (body == null ? withoutBody : withBody).Add(new TrackedCollider(collider, collider.Bounds, body, HandlesContacts(collider.node)));
        }
    }

    static bool HandlesContacts(Node node)
    {
        // Looks only at the collider's own node, not at its parents or children.
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Behaviour { type.HandlesContacts: true }) return true;
        return false;
    }

    static void FindContacts()
    {
        for (int i = 0; i < withBody.Count; i++)
        {
            var first = withBody[i];
            // Starting after i compares two colliders with bodies once, not in both orders.
            // Colliders of the same body are skipped, so the parts of one body do not touch each
            // other.
            for (int j = i + 1; j < withBody.Count; j++)
                if (withBody[j].Body != first.Body) CheckPair(first, withBody[j]);
            foreach (var second in withoutBody) CheckPair(first, second);
        }
    }

    static void CheckPair(in TrackedCollider first, in TrackedCollider second)
    {
        // Most colliders have no components that handle contacts.
        if (!first.HandlesContacts && !second.HandlesContacts || !first.Bounds.Intersects(second.Bounds)) return;
        bool isSolid = !first.Collider.trigger && !second.Collider.trigger;
        // Solid contacts need at least one simulated body. Triggers pass even when both sides are
        // kinematic or the other has no body.
        if (isSolid && first.Body.kinematic && second.Body is null or { kinematic: true }) return;
        if (!AreTouching(first, second)) return;
        // Ordering by number gives a pair the same key whichever collider comes first. Numbers 7
        // and 3 become a = 3 and b = 7, with 3 in the upper 32 bits and 7 in the lower.
        var (a, b) = first.Collider.number < second.Collider.number ? (first.Collider, second.Collider) : (second.Collider, first.Collider);
        long key = (long)a.number << 32 | (uint)b.number;
        if (!byPair.TryGetValue(key, out var contact))
        {
            contact = new Contact { A = a, B = b, Key = key, IsSolid = isSolid };
            byPair[key] = contact;
            all.Add(contact);
        }
        contact.Step = step;
    }

    static bool AreTouching(in TrackedCollider first, in TrackedCollider second)
    {
        int firstCount = first.Collider.PieceCount, secondCount = second.Collider.PieceCount;
        for (int i = 0; i < firstCount; i++)
        {
            // Pieces are in world space and are compared until the first touch, so a pair of
            // meshes can cost the product of their piece counts.
            var piece = first.Collider.GetPiece(i);
            for (int j = 0; j < secondCount; j++)
                if (ConvexShape.AreTouching(piece, second.Collider.GetPiece(j))) return true;
        }
        // A small collider deep inside a closed mesh touches none of its triangles.
        return secondCount > 1 && second.Collider.Contains(first.Bounds.Centre) || firstCount > 1 && first.Collider.Contains(second.Bounds.Centre);
    }

    static void ReportContacts()
    {
        // The called methods may activate or deactivate colliders. The list itself changes only here and while contacts are searched.
        int keptCount = 0, count = all.Count;
        // Moves the remaining contacts to the front. If the second of three has ended, the third
        // moves to slot 1 and RemoveRange(2, 1) cuts the tail. This pass comes first, so "exit"
        // calls precede the "enter" calls of the same step.
        for (int i = 0; i < count; i++)
        {
            var contact = all[i];
            if (!contact.HasEnded && contact.Step == step)
            {
                all[keptCount++] = contact;
                continue;
            }
            byPair.Remove(contact.Key);
            if (contact.IsReported) Report(contact, "OnTriggerExit", "OnCollisionExit");
        }
        all.RemoveRange(keptCount, count - keptCount);
        for (int i = 0; i < all.Count; i++)
        {
            var contact = all[i];
            if (contact.HasEnded) continue;
            if (!contact.IsReported)
            {
                contact.IsReported = true;
                Report(contact, "OnTriggerEnter", "OnCollisionEnter");
            }
            // Checked again because the "enter" method may have deactivated a collider. A new
            // trigger contact gets "enter" and "stay" in the same step.
            if (!contact.HasEnded && !contact.IsSolid) Report(contact, "OnTriggerStay", null);
        }
    }

    static void Report(Contact contact, string triggerMethod, string collisionMethod)
    {
        if (contact.IsSolid)
        {
            ReportCollision(contact.A, contact.B, collisionMethod);
            ReportCollision(contact.B, contact.A, collisionMethod);
            return;
        }
        contact.A.node.Send(triggerMethod, contact.B);
        contact.B.node.Send(triggerMethod, contact.A);
    }

    static void ReportCollision(Collider mine, Collider other, string method)
    {
        // The point is an estimate from the bounds, not a measured overlap. With mine centred at
        // (0, 2, 0) and the closest point of other at (0, 1, 0), the normal is (0, 1, 0), away
        // from other.
        var point = other.ClosestPoint(mine.Bounds.Centre);
        mine.node.Send(method, new Collision
        {
            Mine = mine,
            Other = other,
            Point = point,
            Normal = (mine.Bounds.Centre - point).Normalized(),
        });
    }
}
