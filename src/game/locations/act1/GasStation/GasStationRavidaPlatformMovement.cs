/*
 * Lets three lamp clips follow the idle, walk and run states of the base class, with
 * GasStationRavida's animated lamp value passed to each Follow.
 */
namespace Clv;

/// <summary>Blends the arm that holds the lamp over the usual clips.</summary>
public class GasStationRavidaPlatformMovement : CharacterPlatformMovement
{
    GasStationRavida ravida;
    ClipState idleLampState, walkLampState, runLampState;

    protected override void Start()
    {
        base.Start();
        ravida = Get<GasStationRavida>();
        idleLampState = myAnimation["RavidaIdleLamp"];
        walkLampState = myAnimation["RavidaWalkLamp"];
        runLampState = myAnimation["RavidaRunLamp"];
        idleLampState.Layer = 11;
        // Walk and run share layer 1, so that the SyncLayer call below covers both.
        walkLampState.Layer = runLampState.Layer = 1;
        myAnimation.SyncLayer(1);
    }

    protected override void Update()
    {
        // The base class goes first, so that the lamp clips follow this frame's states.
        base.Update();
        idleLampState.Follow(idleState, ravida.lamp);
        walkLampState.Follow(walkState, ravida.lamp);
        runLampState.Follow(runState, ravida.lamp);
    }
}
