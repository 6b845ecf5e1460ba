/** The account that the chat's work runs on. */
export interface ChatAccount {
  type: string;
  email?: string | null;
  plan?: string | null;
}

/** The pictures that can go with one message. The window looks at once, and the host once more. */
export const ATTACHED = {
  most: 4,
  bytes: 10 * 1024 * 1024,
  /** Their types, with the endings of their files. */
  endings: { 'image/png': 'png', 'image/jpeg': 'jpg', 'image/webp': 'webp', 'image/gif': 'gif' } as Readonly<
    Record<string, string>
  >,
} as const;

export const NOT_ATTACHED = {
  tooMany: `Attach up to ${ATTACHED.most} pictures to one message.`,
  tooBig: 'That picture is too big to attach (10 MB at most).',
  ofOtherKind: 'Only PNG, JPG, WebP or GIF pictures can be attached.',
} as const;

export type WorkStatus = 'running' | 'completed' | 'failed';

/** One line of a design's conversation. */
export type ChatLine =
  /** `pics`: small copies of the pictures that went with the message, as data URLs. */
  | { kind: 'you'; text: string; pics?: string[] }
  | { kind: 'ai'; id: string; text: string }
  | { kind: 'step'; id: string; text: string; failed: boolean }
  | ChatPicture
  | { kind: 'note'; text: string };

/** A picture that the assistant made. */
export interface ChatPicture {
  kind: 'picture';
  id: string;
  path: string | null;
  /** A small copy as a data URL. */
  thumb: string | null;
  /** What it shows, in the assistant's words. */
  prompt: string | null;
  status: WorkStatus;
  /** The person has put it on the page. */
  added?: boolean;
  /** The assistant has. */
  placed?: boolean;
}

/** What happens while the assistant works on a message about a design. */
export type TurnEvent = { design: string } & (
  | { kind: 'text'; itemId: string; delta: string }
  | { kind: 'text'; itemId: string; text: string; final: true }
  | { kind: 'tool'; itemId: string; tool: string; status: WorkStatus; error: string | null }
  | {
      kind: 'image';
      itemId: string;
      status: WorkStatus;
      path: string | null;
      prompt: string | null;
      error: string | null;
      thumb?: string;
    }
  | { kind: 'done'; status: string; error: string | null }
);

export interface InstallProgress {
  /** Bytes. */
  received: number;
  total: number;
  phase: 'download' | 'unpack';
}

export type ChatEvent =
  | TurnEvent
  | { kind: 'error'; message: string }
  | { kind: 'account'; account: ChatAccount | null }
  | ({ kind: 'install' } & InstallProgress)
  /** The assistant's program has ended; null when a signal ended it. */
  | { kind: 'exit'; code: number | null };

/** The assistant's program as it can be downloaded for this computer. */
export interface ChatDownload {
  version: string;
  mb: number;
}

export interface ChatAvailable {
  installed: boolean;
  outdated: boolean;
  download: ChatDownload | null;
}

export interface ChatStatus {
  installed: boolean;
  account: ChatAccount | null;
  /** The design that the assistant works on now. */
  workingOn: string | null;
}

/** What went well, or a sentence that says why not. */
export type ChatAnswer<Given = unknown> = ({ ok: true } & Given) | { ok: false; message: string };

export type ChatChannels = {
  /** Whether the assistant's program is there, or only one that is too old, and the download that this computer could have. */
  'chat:available': () => ChatAvailable;
  /** Starts the program when it is there. */
  'chat:status': () => ChatAnswer<ChatStatus>;
  /** Opens the sign-in in the browser; answers when that is over. */
  'chat:sign-in': () => ChatAnswer<{ account: ChatAccount | null }>;
  'chat:cancel-sign-in': () => void;
  'chat:sign-out': () => ChatAnswer;
  /** Hands a message over, with pictures as data URLs. What comes of it arrives as events. */
  'chat:send': (text: string, pictures: string[], designId: string) => ChatAnswer;
  'chat:stop': () => void;
  /** Forgets a design's conversation. */
  'chat:new': (designId: string) => ChatAnswer;
  'chat:history': (designId: string) => { lines: ChatLine[] };
  'chat:save-history': (designId: string, lines: ChatLine[]) => void;
  /** Puts a picture that the chat made on the page of the design that is open. */
  'chat:picture': (designId: string, path: string) => ChatAnswer;
  'chat:install': () => ChatAnswer;
};

export const chatOperations = {
  chat: {
    available: 'chat:available',
    status: 'chat:status',
    signIn: 'chat:sign-in',
    cancelSignIn: 'chat:cancel-sign-in',
    signOut: 'chat:sign-out',
    send: 'chat:send',
    stop: 'chat:stop',
    startAnew: 'chat:new',
    history: 'chat:history',
    saveHistory: 'chat:save-history',
    placePicture: 'chat:picture',
    install: 'chat:install',
  },
} as const;
