using System.Reflection;

namespace Engine;

/// <summary>What the engine knows about a type of behaviour: its callbacks, its order number and its singleton fields.</summary>
sealed class BehaviourType
{
    static readonly Dictionary<Type, BehaviourType> known = [];
    static readonly string[] ofContacts = ["OnTriggerEnter", "OnTriggerStay", "OnTriggerExit", "OnCollisionEnter", "OnCollisionExit"];

    public readonly int order;
    public readonly bool physics, update, late, onTop, beforeCull, beforeDraw, afterRender;
    /// <summary>Whether it has methods for contacts.</summary>
    public readonly bool contacts;
    readonly List<FieldInfo> singletons = [];

    BehaviourType(Type type)
    {
        order = type.GetCustomAttribute<OrderAttribute>(true)?.Number ?? 0;
        var methods = new List<MethodInfo>();
        for (var t = type; t != typeof(Behaviour); t = t.BaseType)
            methods.AddRange(t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly));
        physics = Overrides(nameof(Behaviour.PhysicsStep));
        update = Overrides(nameof(Behaviour.Update));
        late = Overrides(nameof(Behaviour.LateUpdate));
        onTop = Overrides(nameof(Behaviour.DrawOnTop));
        beforeCull = Overrides(nameof(Behaviour.BeforeCull));
        beforeDraw = Overrides(nameof(Behaviour.BeforeDraw));
        afterRender = Overrides(nameof(Behaviour.AfterRender));
        contacts = methods.Exists(m => ofContacts.Contains(m.Name));
        for (var t = type; t != typeof(Behaviour); t = t.BaseType)
            singletons.AddRange(t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(f => f.IsDefined(typeof(SingletonAttribute))));

        bool Overrides(string moment) => methods.Exists(m => m.Name == moment && m.GetBaseDefinition().DeclaringType == typeof(Behaviour));
    }

    public void FillSingletons(Behaviour b)
    {
        foreach (var field in singletons)
            if (field.GetValue(null) is not IDestroyable { IsDestroyed: false }) field.SetValue(null, b);
    }

    public static BehaviourType Of(Type type) => known.TryGetValue(type, out var found) ? found : known[type] = new BehaviourType(type);
}

/// <summary>Calls the behaviours at each point of a frame, sorted by order number, then by creation.</summary>
static class FrameCallbacks
{
    sealed class CallbackList(Action<Behaviour> call)
    {
        readonly List<Behaviour> members = [], joining = [];
        bool leaving;

        public void Join(Behaviour b) => joining.Add(b);

        public void Leave(Behaviour b)
        {
            if (joining.Remove(b)) return;
            int at = members.IndexOf(b);
            if (at < 0) return;
            members[at] = null;
            leaving = true;
        }

        public void Call()
        {
            Settle();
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

        void Settle()
        {
            if (leaving)
            {
                members.RemoveAll(static b => b == null);
                leaving = false;
            }
            if (joining.Count == 0) return;
            joining.Sort(Compare);
            foreach (var b in joining)
            {
                int at = members.Count;
                while (at > 0 && Compare(members[at - 1], b) > 0) at--;
                members.Insert(at, b);
            }
            joining.Clear();
        }
    }

    static readonly CallbackList physics = new(static b => b.PhysicsStep());
    static readonly CallbackList update = new(static b => b.Update());
    static readonly CallbackList late = new(static b => b.LateUpdate());
    static readonly CallbackList onTop = new(static b => b.DrawOnTop());
    static readonly List<Behaviour> starting = [], startingNow = [];

    public static int Compare(Behaviour a, Behaviour b)
    {
        int byOrder = a.type.order.CompareTo(b.type.order);
        return byOrder != 0 ? byOrder : a.sequence.CompareTo(b.sequence);
    }

    public static void Join(Behaviour b)
    {
        if (!b.started) starting.Add(b);
        if (b.type.physics) physics.Join(b);
        if (b.type.update) update.Join(b);
        if (b.type.late) late.Join(b);
        if (b.type.onTop) onTop.Join(b);
    }

    public static void Leave(Behaviour b)
    {
        if (!b.started) starting.Remove(b);
        if (b.type.physics) physics.Leave(b);
        if (b.type.update) update.Leave(b);
        if (b.type.late) late.Leave(b);
        if (b.type.onTop) onTop.Leave(b);
    }

    public static void PhysicsStep() => Call(physics);
    public static void Update() => Call(update);
    public static void LateUpdate() => Call(late);
    public static void DrawOnTop() => Call(onTop);

    static void Call(CallbackList group)
    {
        Starts();
        group.Call();
    }

    /// <summary>Starts all new behaviours, including those that are enabled by another one's start.</summary>
    public static void Starts()
    {
        while (starting.Count > 0)
        {
            startingNow.Clear();
            startingNow.AddRange(starting);
            starting.Clear();
            startingNow.Sort(Compare);
            foreach (var b in startingNow.ToArray())
            {
                if (b.started || b.IsDestroyed) continue;
                if (!b.isActiveAndEnabled) continue;
                b.started = true;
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
