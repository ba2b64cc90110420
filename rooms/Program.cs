using System.Net;
using Oathfield.Engine.Rooms;
using Oathfield.Rooms;

IPEndPoint? place = new(IPAddress.Loopback, Wire.DefaultPort);
if (args is not [] && (args is not ["--listen", var given] || !IPEndPoint.TryParse(given, out place)))
{
    Console.Error.WriteLine("play rooms [--listen ADDRESS[:PORT]]    0.0.0.0 opens the service to other machines");
    return 2;
}

using var service = new RoomService(Console.WriteLine);
if (!service.Start(place.Address, place.Port == 0 ? Wire.DefaultPort : place.Port))
{
    Console.Error.WriteLine("That address and port cannot be had.");
    return 1;
}

bool stopping = false;
Console.CancelKeyPress += (_, cancel) => cancel.Cancel = stopping = true;
Console.WriteLine($"Rooms are open at {place.Address}:{service.Port}.");
while (!stopping)
{
    service.Poll();
    Thread.Sleep(2);
}
return 0;
