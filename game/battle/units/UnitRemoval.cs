/// <summary>Takes a battle object out of the scene: on every peer when online, else here.</summary>
public static class UnitRemoval
{
    public static void Destroy(Entity entity)
    {
        if (Network.IsConnected && entity.Get<NetView>().Alive())
        {
            Network.Destroy(entity);
        }
        else
        {
            entity.Destroy();
        }
    }
}
