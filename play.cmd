@echo off
rem Builds the game, starts the servers of this machine unless they run, and opens it. What follows reaches it as its launch arguments.
where dotnet >nul 2>nul || (echo Vorrelund is built with the .NET 10 SDK. Please install it first. & exit /b 1)
dotnet build "%~dp0server" --nologo -v quiet || exit /b 1
dotnet "%~dp0server\bin\Debug\net10.0\Vorrelund.Server.dll" --play %*
