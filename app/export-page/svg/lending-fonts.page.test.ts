import { expect, test } from 'vitest';
import { Lenders } from './lending-fonts.ts';

const FILES = { Regular: 'inter-400', Bold: 'inter-700' };
const addressOf = (name: string) => `/content/assets/fonts/${name}.ttf`;

/** A font of the computer that has a regular and a bold file. */
const installed = Object.entries(FILES).map(([style, name]) => ({
  family: 'Lending',
  style,
  postscriptName: name,
  blob: async () => (await fetch(addressOf(name))).blob(),
}));

async function show(family: string, name: string, weight: string): Promise<void> {
  document.fonts.add(await new FontFace(family, `url(${addressOf(name)})`, { weight }).load());
}

test('a lent sign comes from the file that the browser draws it with, which it may thicken although there is a bold one', async () => {
  await show('Lending', FILES.Regular, 'normal');
  await show('Lending', FILES.Bold, 'bold');
  // As the browser shows signs that it takes from the bold file, and from the regular one.
  await show('Bold', FILES.Bold, 'normal');
  await show('Thickened', FILES.Regular, 'normal');
  const drawnIn = async (stack: string, isBold: boolean) => {
    const borrowed = { sign: 'ß', stack, cut: { isBold, isItalic: false } };
    const face = await new Lenders(installed, [borrowed]).faceFor(borrowed);
    return [face?.font['OS/2'].usWeightClass, face?.isBold];
  };
  expect(await drawnIn('Thickened', false)).toEqual([400, false]);
  expect(await drawnIn('Bold', true)).toEqual([700, false]);
  expect(await drawnIn('Thickened', true)).toEqual([400, true]);
});

test('of all families only the one that lends a sign is read, and of its files only what the sign takes', async () => {
  await show('Lending', FILES.Regular, 'normal');
  const read: string[] = [];
  const files = ['Lacking', 'Lending'].flatMap((family) =>
    installed.map((file) => {
      const blob = (): Promise<Blob> => {
        read.push(`${family} ${file.style}`);
        return file.blob();
      };
      return { ...file, family, blob };
    }),
  );
  const lender = async (stack: string) => {
    const borrowed = { sign: 'ß', stack, cut: { isBold: false, isItalic: false } };
    return new Lenders(files, [borrowed]).faceFor(borrowed);
  };
  // The browser takes it from a font that isn't among these.
  expect([!!(await lender('Lacking')), read]).toEqual([false, []]);
  expect([!!(await lender('Lending')), read]).toEqual([true, ['Lending Regular']]);
});
