/*
 * Finds by reflection which callbacks a behaviour type has, and calls them in a fixed order.
 * BehaviourType is built once per type and cached; Join and Leave use its flags to enter a
 * behaviour only in the lists it needs. Each per-frame method first runs StartPending and then its
 * CallbackList, so Start precedes the first callback. A list takes in newcomers at the start of a
 * pass and blanks out leavers, so callbacks may enable or disable behaviours while it runs.
 */
using System.Reflection;

namespace Engine;

/// <summary>Properties of a type of behaviour, found by reflection: its callbacks, its order number and its singleton fields.</summary>
sealed class BehaviourType
{
    static readonly Dictionary<Type, BehaviourType> cache = [];
    static readonly string[] contactMethods = ["OnTriggerEnter", "OnTriggerStay", "OnTriggerExit", "OnCollisionEnter", "OnCollisionExit"];

    public readonly int Order;
    public readonly bool HasPhysicsStep, HasUpdate, HasLateUpdate, HasDrawOnTop, HasBeforeCull, HasBeforeDraw, HasAfterRender;
    /// <summary>Whether it has methods for contacts.</summary>
    public readonly bool HandlesContacts;
    readonly List<FieldInfo> singletons = [];

    BehaviourType(Type type)
    {
        Order = type.GetCustomAttribute<OrderAttribute>(true)?.Number ?? 0;
        var methods = new List<MethodInfo>();
        // Reflection returns private methods only for the class that declares them, so each level
        // below Behaviour is read by itself. The type must derive from Behaviour, or the walk runs
        // into null.
        for (var t = type; t != typeof(Behaviour); t = t.BaseType)
            methods.AddRange(t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly));
        HasPhysicsStep = Overrides(nameof(Behaviour.PhysicsStep));
        HasUpdate = Overrides(nameof(Behaviour.Update));
        HasLateUpdate = Overrides(nameof(Behaviour.LateUpdate));
        HasDrawOnTop = Overrides(nameof(Behaviour.DrawOnTop));
        HasBeforeCull = Overrides(nameof(Behaviour.BeforeCull));
        HasBeforeDraw = Overrides(nameof(Behaviour.BeforeDraw));
        HasAfterRender = Overrides(nameof(Behaviour.AfterRender));
        HandlesContacts = methods.Exists(m => contactMethods.Contains(m.Name));
        for (var t = type; t != typeof(Behaviour); t = t.BaseType)
            singletons.AddRange(t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(f => f.IsDefined(typeof(SingletonAttribute))));

        // The base definition rules out methods that only share the name: a class that declares
        // its own Update(int) does not get HasUpdate from it.
        bool Overrides(string callback) => methods.Exists(m => m.Name == callback && m.GetBaseDefinition().DeclaringType == typeof(Behaviour));
    }

    public void FillSingletons(Behaviour b)
    {
        // The first living instance keeps the field; a later one takes it when it is null or holds
        // a destroyed object.
        foreach (var field in singletons)
            if (field.GetValue(null) is not IDestroyable { IsDestroyed: false }) field.SetValue(null, b);
    }

    public static BehaviourType Get(Type type) => cache.TryGetValue(type, out var found) ? found : cache[type] = new BehaviourType(type);
}

/// <summary>Calls Start, PhysicsStep, Update, LateUpdate and DrawOnTop of the active behaviours, sorted by order number, then by creation.</summary>
static class FrameCallbacks
{
    sealed class CallbackList(Action<Behaviour> call)
    {
        readonly List<Behaviour> members = [], added = [];
        bool hasRemovedMembers;

        public void Join(Behaviour b) => added.Add(b);

        public void Leave(Behaviour b)
        {
            // A behaviour that joined since the last pass is only in added, not in both lists.
            if (added.Remove(b)) return;
            int index = members.IndexOf(b);
            if (index < 0) return;
            // Blanked instead of removed, so that the indexes of a running Call stay valid and no
            // other member is skipped.
            members[index] = null;
            hasRemovedMembers = true;
        }

        public void Call()
        {
            ApplyChanges();
            for (int i = 0; i < members.Count; i++)
            {
                var b = members[i];
                if (b == null) continue;
                try
                {
                    call(b);
                }
                catch (Exception failure)
                {
                    Log.Failure(failure, b);
                }
            }
        }

        void ApplyChanges()
        {
            // Blanks go first, because Compare would fail on null.
            if (hasRemovedMembers)
            {
                members.RemoveAll(static b => b == null);
                hasRemovedMembers = false;
            }
            if (added.Count == 0) return;
            added.Sort(Compare);
            foreach (var b in added)
            {
                // Searches backwards for the last member that does not come after it. With orders
                // 0, 0, 5 in the list, a newer behaviour of order 0 passes the 5 and is inserted
                // at index 2.
                int index = members.Count;
                while (index > 0 && Compare(members[index - 1], b) > 0) index--;
                members.Insert(index, b);
            }
            added.Clear();
        }
    }

    static readonly CallbackList physics = new(static b => b.PhysicsStep());
    static readonly CallbackList update = new(static b => b.Update());
    static readonly CallbackList lateUpdate = new(static b => b.LateUpdate());
    static readonly CallbackList onTop = new(static b => b.DrawOnTop());
    static readonly List<Behaviour> pendingStarts = [], currentStarts = [];

    public static int Compare(Behaviour a, Behaviour b)
    {
        int byOrder = a.type.Order.CompareTo(b.type.Order);
        return byOrder != 0 ? byOrder : a.sequence.CompareTo(b.sequence);
    }

    public static void Join(Behaviour b)
    {
        // A behaviour deactivated before its Start leaves this list and rejoins at the next
        // activation, so Start waits until it is active.
        if (!b.isStarted) pendingStarts.Add(b);
        if (b.type.HasPhysicsStep) physics.Join(b);
        if (b.type.HasUpdate) update.Join(b);
        if (b.type.HasLateUpdate) lateUpdate.Join(b);
        if (b.type.HasDrawOnTop) onTop.Join(b);
    }

    public static void Leave(Behaviour b)
    {
        if (!b.isStarted) pendingStarts.Remove(b);
        if (b.type.HasPhysicsStep) physics.Leave(b);
        if (b.type.HasUpdate) update.Leave(b);
        if (b.type.HasLateUpdate) lateUpdate.Leave(b);
        if (b.type.HasDrawOnTop) onTop.Leave(b);
    }

    public static void PhysicsStep() => Call(physics);
    public static void Update() => Call(update);
    public static void LateUpdate() => Call(lateUpdate);
    public static void DrawOnTop() => Call(onTop);

    static void Call(CallbackList callbacks)
    {
        // Runs before the list applies its changes, so behaviours that a Start enables still take
        // part in this pass.
        StartPending();
        callbacks.Call();
    }

    /// <summary>Starts all new behaviours, including those that are enabled by another one's start.</summary>
    public static void StartPending()
    {
        while (pendingStarts.Count > 0)
        {
            currentStarts.Clear();
            currentStarts.AddRange(pendingStarts);
            pendingStarts.Clear();
            currentStarts.Sort(Compare);
            foreach (var b in currentStarts.ToArray())
            {
                // A behaviour that another's Start disabled and enabled again is pending a second
                // time; the flag keeps it from starting twice.
                if (b.isStarted || b.IsDestroyed) continue;
                if (!b.isActiveAndEnabled) continue;
                // Set before the call, so a Start that throws is logged and not tried again.
                b.isStarted = true;
                try
                {
                    b.Start();
                }
                catch (Exception failure)
                {
                    Log.Failure(failure, b);
                }
            }
        }
    }
}
