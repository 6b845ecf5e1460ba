; Installs Vantelle for one person. /S asks and shows nothing; /start opens the application after that.
Unicode true
!include FileFunc.nsh
!include LogicLib.nsh
!define UNINSTALL "Software\Microsoft\Windows\CurrentVersion\Uninstall\Vantelle"
!define LINKS "Software\Classes\vantelle"
Name "Vantelle"
Icon "${ICON}"
UninstallIcon "${ICON}"
OutFile "${OUT}"
; The folder can't be chosen: it holds nothing but the application.
InstallDir "$LOCALAPPDATA\Programs\Vantelle"
RequestExecutionLevel user
SetCompressor /SOLID lzma
Page instfiles
UninstPage uninstConfirm
UninstPage instfiles

; Nothing is touched before the application has ended. An update comes while it still closes.
!macro WaitForEnd
  StrCpy $0 0
  ${Do}
    ClearErrors
    ${IfNot} ${FileExists} "$INSTDIR\node.exe"
      ${ExitDo}
    ${EndIf}
    FileOpen $1 "$INSTDIR\node.exe" a
    ${IfNot} ${Errors}
      FileClose $1
      ${ExitDo}
    ${EndIf}
    IntOp $0 $0 + 1
    ${If} $0 > 60
      MessageBox MB_OK|MB_ICONEXCLAMATION "Vantelle is open. Close it, then try again." /SD IDOK
      Abort
    ${EndIf}
    Sleep 500
  ${Loop}
!macroend

Section
  !insertmacro WaitForEnd
  ; The earlier version takes its own files away.
  ${If} ${FileExists} "$INSTDIR\Uninstall.exe"
    ExecWait '"$INSTDIR\Uninstall.exe" /S _?=$INSTDIR'
  ${EndIf}
  !include "${WORK}/put.nsh"
  SetOutPath "$INSTDIR"
  WriteUninstaller "$INSTDIR\Uninstall.exe"
  CreateShortcut "$SMPROGRAMS\Vantelle.lnk" "$INSTDIR\Vantelle.exe"
  WriteRegStr HKCU "${UNINSTALL}" "DisplayName" "Vantelle"
  WriteRegStr HKCU "${UNINSTALL}" "DisplayVersion" "${VERSION}"
  WriteRegStr HKCU "${UNINSTALL}" "DisplayIcon" "$INSTDIR\Vantelle.exe"
  WriteRegStr HKCU "${UNINSTALL}" "UninstallString" '"$INSTDIR\Uninstall.exe"'
  WriteRegStr HKCU "${LINKS}" "" "URL:Vantelle"
  WriteRegStr HKCU "${LINKS}" "URL Protocol" ""
  WriteRegStr HKCU "${LINKS}\shell\open\command" "" '"$INSTDIR\Vantelle.exe" "%1"'
  ; The key store and the trained networks are reached through programs that need it. Windows comes without it.
  ${IfNot} ${FileExists} "$WINDIR\Sysnative\msvcp140_atomic_wait.dll"
    MessageBox MB_YESNO|MB_ICONINFORMATION "To keep passwords and to remove backgrounds, Vantelle needs the Microsoft Visual C++ Redistributable (x64), which this computer lacks. Open Microsoft's page to download it?" /SD IDNO IDNO later
    ExecShell "open" "https://learn.microsoft.com/cpp/windows/latest-supported-vc-redist"
    later:
  ${EndIf}
  ${GetParameters} $0
  ClearErrors
  ${GetOptions} $0 "/start" $1
  ${IfNot} ${Errors}
    Exec '"$INSTDIR\Vantelle.exe"'
  ${EndIf}
SectionEnd

Section Uninstall
  !insertmacro WaitForEnd
  !include "${WORK}/remove.nsh"
  Delete "$INSTDIR\Uninstall.exe"
  RMDir "$INSTDIR"
  Delete "$SMPROGRAMS\Vantelle.lnk"
  DeleteRegKey HKCU "${UNINSTALL}"
  DeleteRegKey HKCU "${LINKS}"
SectionEnd
