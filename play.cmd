@echo off
rem Opens the game on Windows: ".\play". Every other way to start: ".\play --help".
rem The program names this command to those who want to join its server.
set "ZARVO_PLAY=%~dpn0"
powershell -NoProfile -ExecutionPolicy Bypass -File "%~dp0.ci\build.ps1" && "%~dp0program\bin\ready\zarvo.exe" %*
set code=%errorlevel%
if %code% equ 0 exit /b 0
rem After a double click the window would close before anybody could read why.
setlocal EnableDelayedExpansion
if not "!cmdcmdline:%~nx0=!" == "!cmdcmdline!" pause
exit /b %code%
