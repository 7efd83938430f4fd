@echo off
setlocal
rem Opens the game on Windows: ".\play". Every other way to start: ".\play --help".
rem The program names this command to those who want to join its server.
set "ZARVO_PLAY=%~dpn0"
rem Behind a double click, the command line ends with this file's name, a quotation mark, a space and one more quotation mark.
set clicked=
set "line=%cmdcmdline:"=%"
if /i "%line:~-9%" == "play.cmd " set clicked=yes
powershell -NoProfile -ExecutionPolicy Bypass -File "%~dp0.ci\build.ps1"
if errorlevel 1 goto failed
if defined clicked goto leave
rem A server takes less memory when it compiles its code only once, and lets its heap grow in steps of 1 MB.
if "%~1" == "server" set "DOTNET_TieredCompilation=0" & set "DOTNET_GCRegionSize=100000"
"%~dp0program\bin\ready\zarvo.exe" %*
exit /b %errorlevel%

:leave
rem The game gets a console of its own, and closes it. This one would stay beside the game, and end it when somebody closes the window.
start "" "%~dp0program\bin\ready\zarvo.exe" %*
exit /b 0

:failed
rem After a double click the window would close before anybody could read why.
if defined clicked pause
exit /b 1
