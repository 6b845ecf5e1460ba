/** What a tooltip says, taken apart: "Angle — drag round to turn it (Shift: steps of 15°)". */
export interface TipWords {
  name: string | null;
  explanation: string;
  shortcut: string | null;
}

const SHORTCUT = /\s*\(((?:Ctrl|Cmd|⌘|⌥|⇧|Shift|Alt)[^()]{0,14}|[A-Z\d])\)$/;
const BETWEEN = ' — ';
const LONGEST_NAME = 40;

export function tipWords(title: string): TipWords {
  const keys = SHORTCUT.exec(title);
  const rest = (keys ? title.slice(0, keys.index) : title).trim();
  const shortcut = keys?.[1] ?? null;
  const end = rest.indexOf(BETWEEN);
  if (end < 1 || end > LONGEST_NAME) return { name: null, explanation: rest, shortcut };
  const more = rest.slice(end + BETWEEN.length);
  return { name: rest.slice(0, end), explanation: more.charAt(0).toUpperCase() + more.slice(1), shortcut };
}
