using System.Text;
using kx.core;
using Zarvo.Engine;

namespace com.services;

/// <summary>The desktop's way to a service that has no library for it: each call is one JSON post. Without an address nothing is sent.</summary>
/// <param name="setting">The name of the setting that holds the address.</param>
sealed class ServiceChannel(string setting)
{
    readonly string address = Settings.Get(setting);

    public void Post(string call, params (string Name, string? Value)[] members)
    {
        if (address.Length > 0) WebRequest.Post(address, Encoding.UTF8.GetBytes(Json.Object([("call", call), .. members])), "application/json");
    }
}
