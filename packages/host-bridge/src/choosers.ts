import type { ChooseFiles, ChooserChannels, StoredFile, StoredFiles } from './files.ts';

const ONE = { addImage: 'image:add', addVideo: 'video:add', addAudio: 'audio:add' } as const;
/** These only fill the library. */
const FOR_LATER = { addClips: 'video:add', addShapes: 'shape:add', addTracks: 'audio:add' } as const;
const SEVERAL = { addImages: 'image:add', addVideos: 'video:add', ...FOR_LATER } as const;

/** What a chooser's channel answers for one file. */
type FileOf<Channel extends keyof ChooserChannels> = Exclude<
  ReturnType<ChooserChannels[Channel]>,
  StoredFiles<unknown> | null
>;

/** The window's choosers: each lets the person choose one file or several, and answers null when they cancel. */
export type Choosers = {
  [Name in keyof typeof ONE]: (designId: string) => Promise<FileOf<(typeof ONE)[Name]> | null>;
} & {
  [Name in keyof typeof SEVERAL]: (
    designId: string,
    options?: Pick<ChooseFiles, 'max' | 'forLater' | 'paths'>,
  ) => Promise<StoredFiles<FileOf<(typeof SEVERAL)[Name]>> | null>;
} & {
  /** Stores clips that were dropped on the window; null when none of them lies on the computer. */
  addClipFiles: AddFiles;
  /** The same for pictures. */
  addPictureFiles: AddFiles;
};

type AddFiles = (
  designId: string,
  files: readonly File[],
  max?: number,
) => Promise<StoredFiles<StoredFile> | null>;

/** Makes the choosers over the page's line to the host. */
export function makeChoosers(link: {
  invoke(channel: string, ...args: unknown[]): Promise<unknown>;
  pathForFile(file: File): Promise<string | null>;
}): Choosers {
  const choosers = (table: Record<string, string>, options: ChooseFiles) =>
    Object.entries(table).map(([name, channel]) => [
      name,
      (designId: string, more?: ChooseFiles) => link.invoke(channel, designId, { ...more, ...options }),
    ]);
  const adder =
    (channel: keyof ChooserChannels): AddFiles =>
    async (designId, files, max) => {
      const found = await Promise.all(files.map((file) => link.pathForFile(file).catch(() => null)));
      const paths = found.filter(Boolean) as string[];
      if (!paths.length) return null;
      const options: ChooseFiles = { multiple: true, paths, ...(max && { max }) };
      return (await link.invoke(channel, designId, options)) as StoredFiles<StoredFile>;
    };
  return {
    ...Object.fromEntries([
      ...choosers(ONE, {}),
      ...choosers(SEVERAL, { multiple: true }),
      ...choosers(FOR_LATER, { multiple: true, forLater: true }),
    ]),
    addClipFiles: adder('video:add'),
    addPictureFiles: adder('image:add'),
  } as Choosers;
}
