namespace Clv;

/// <summary>Walks as always, with the arm that holds the lamp laid over it.</summary>
public class GasStationRavidaPlatformMovement : CharacterPlatformMovement
{
    GasStationRavida ravida;
    ClipState lampState, idleLampState, walkLampState, runLampState;

    protected override void Start()
    {
        base.Start();
        ravida = Get<GasStationRavida>();
        lampState = myAnimation["GasStationRavidaLamp"];
        idleLampState = myAnimation["RavidaIdleLamp"];
        walkLampState = myAnimation["RavidaWalkLamp"];
        runLampState = myAnimation["RavidaRunLamp"];
        idleLampState.layer = 11;
        walkLampState.layer = runLampState.layer = 1;
        myAnimation.SyncLayer(1);
    }

    protected override void Update()
    {
        base.Update();
        idleLampState.Follow(idleState, ravida.lamp);
        walkLampState.Follow(walkState, ravida.lamp);
        runLampState.Follow(runState, ravida.lamp);
    }

    public void OnLampStart()
    {
        bool raised = lampState.normalizedTime >= 0 && lampState.speed > 0;
        foreach (var pose in (ClipState[])[idleLampState, walkLampState, runLampState])
        {
            pose.enabled = raised;
            pose.weight = 0;
        }
    }

    public void OnLampEnd() { }
}
