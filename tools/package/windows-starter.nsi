; Vantelle.exe: runs the application without the black window that Node would open.
Unicode true
!include FileFunc.nsh
Name "Vantelle"
Icon "${ICON}"
OutFile "${OUT}"
RequestExecutionLevel user
SilentInstall silent

Section
  ${GetParameters} $0
  ExecShell "open" "$EXEDIR\node.exe" '"$EXEDIR\dist\main.js" $0' SW_HIDE
SectionEnd
