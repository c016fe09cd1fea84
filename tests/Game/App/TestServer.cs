using System.Net;
using System.Net.Sockets;
using System.Text;
using Verdanova.Engine;

namespace Verdanova.Tests;

/// <summary>
/// A local web server for a single page, which answers one request. Creating it puts the game online, and makes the game use this
/// server instead of the developer's.
/// </summary>
sealed class TestServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0); // port 0 lets the system choose a free one

    public TestServer(string page, string answer, int status)
    {
        listener.Start();
        Device.Settings.Set("WebServer", $"http://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}");
        Device.Platform.IsOnline = true;
        _ = AnswerRequest(page, answer, status);
    }

    public void Dispose() => listener.Dispose();

    async Task AnswerRequest(string page, string answer, int status)
    {
        using var client = await listener.AcceptTcpClientAsync();
        using var reader = new StreamReader(client.GetStream());
        var request = await reader.ReadLineAsync();
        while (await reader.ReadLineAsync() is { Length: > 0 }) { }
        if (request != $"GET {page} HTTP/1.1")
            status = 404;
        var head = $"HTTP/1.1 {status} Answer\r\nContent-Length: {answer.Length}\r\nConnection: close\r\n\r\n";
        await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(head + answer));
    }
}
