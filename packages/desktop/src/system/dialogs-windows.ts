/*
 * Shows file choosers and question boxes with Windows Forms, by running PowerShell on commands
 * that are put together here. Both methods hand their values over as DIALOG_ variables, whose
 * names must match those in the script lines. What the script prints comes back as lines, and none
 * at all stands for a cancelled dialog or a failed run.
 */
import type { SystemDialogs } from './dialogs.ts';
import { runProgram } from './run-program.ts';

/** The values travel in the environment, so nothing in them can be read as script. */
async function script(lines: string[], values: Record<string, string>): Promise<string[]> {
  // The lines are joined with semicolons into one command, so each entry has to be made of whole
  // statements. The topmost owner keeps a file dialog from opening behind other windows.
  const command = [
    '[Console]::OutputEncoding = [Text.Encoding]::UTF8',
    'Add-Type -AssemblyName System.Windows.Forms',
    '$owner = New-Object Windows.Forms.Form -Property @{ TopMost = $true }',
    ...lines,
  ].join('; ');
  // Windows Forms dialogs need a single-threaded apartment, hence -STA.
  const args = ['-NoProfile', '-STA', '-Command', command];
  const { code, output } = await runProgram('powershell.exe', args, values);
  return code === 0 ? output.split(/\r?\n/).filter(Boolean) : [];
}

/**
 * Relies on the line before it having created $dialog. FileNames prints one path per line, for a
 * single file too.
 */
const OPEN_OR_SAVE = [
  '$dialog.Title = $env:DIALOG_TITLE',
  '$dialog.InitialDirectory = $env:DIALOG_FOLDER',
  '$dialog.FileName = $env:DIALOG_NAME',
  '$dialog.Filter = $env:DIALOG_FILTERS',
  'if ($dialog.ShowDialog($owner) -eq "OK") { $dialog.FileNames }',
];

const CHOOSE = {
  open: ['$dialog = New-Object Windows.Forms.OpenFileDialog', ...OPEN_OR_SAVE],
  'open-several': [
    '$dialog = New-Object Windows.Forms.OpenFileDialog -Property @{ Multiselect = $true }',
    ...OPEN_OR_SAVE,
  ],
  save: ['$dialog = New-Object Windows.Forms.SaveFileDialog', ...OPEN_OR_SAVE],
  folder: [
    '$dialog = New-Object Windows.Forms.FolderBrowserDialog',
    '$dialog.Description = $env:DIALOG_TITLE',
    '$dialog.SelectedPath = $env:DIALOG_FOLDER',
    'if ($dialog.ShowDialog($owner) -eq "OK") { $dialog.SelectedPath }',
  ],
};

/** Dialogs of the system's forms library. */
export const windowsDialogs: SystemDialogs = {
  choose({ kind, title, folder, fileName = '', filters }) {
    // A filter named Pictures with png and jpg becomes "Pictures|*.png;*.jpg"; the same bar then
    // joins one filter to the next.
    const patterns = filters.map(
      ({ name, extensions }) => `${name}|${extensions.map((extension) => `*.${extension}`).join(';')}`,
    );
    return script(CHOOSE[kind], {
      DIALOG_TITLE: title,
      DIALOG_FOLDER: folder,
      DIALOG_NAME: fileName,
      DIALOG_FILTERS: patterns.join('|'),
    });
  },
  async ask({ title, text, buttons, cancelId }) {
    // Labels travel one per line, so a label can't contain a line break. The click handler reads
    // $this because $button names the last button made by the time anyone clicks. The pressed
    // label is kept in the form's Tag and printed after closing.
    const [pressed] = await script(
      [
        '$form = New-Object Windows.Forms.Form -Property @{ Text = $env:DIALOG_TITLE; TopMost = $true; AutoSize = $true; Padding = 16; StartPosition = "CenterScreen"; FormBorderStyle = "FixedDialog" }',
        '$rows = New-Object Windows.Forms.FlowLayoutPanel -Property @{ FlowDirection = "TopDown"; AutoSize = $true }',
        '$rows.Controls.Add((New-Object Windows.Forms.Label -Property @{ Text = $env:DIALOG_TEXT; AutoSize = $true; MaximumSize = "420,0" }))',
        '$row = New-Object Windows.Forms.FlowLayoutPanel -Property @{ AutoSize = $true }',
        'foreach ($label in ($env:DIALOG_BUTTONS -split "`n")) { $button = New-Object Windows.Forms.Button -Property @{ Text = $label; AutoSize = $true }; $button.Add_Click({ $form.Tag = $this.Text; $form.Close() }); $row.Controls.Add($button) }',
        '$rows.Controls.Add($row); $form.Controls.Add($rows); [void]$form.ShowDialog(); $form.Tag',
      ],
      { DIALOG_TITLE: title, DIALOG_TEXT: text, DIALOG_BUTTONS: buttons.join('\n') },
    );
    // Closing the window without pressing a button leaves the Tag empty, so no label is found and
    // the cancelling index is answered.
    const id = buttons.indexOf(pressed!);
    return id >= 0 ? id : cancelId;
  },
};
