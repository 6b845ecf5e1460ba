/** A Windows icon that holds one PNG of 256 pixels. */
export function windowsIcon(png: Buffer): Buffer {
  const head = Buffer.alloc(22);
  head.writeUInt16LE(1, 2); // an icon
  head.writeUInt16LE(1, 4); // with one picture; its width and height of 0 stand for 256
  head.writeUInt16LE(1, 10);
  head.writeUInt16LE(32, 12);
  head.writeUInt32LE(png.length, 14);
  head.writeUInt32LE(head.length, 18);
  return Buffer.concat([head, png]);
}

/** A macOS icon that holds one PNG of 256 pixels. */
export function macIcon(png: Buffer): Buffer {
  const block = (name: string, content: Buffer): Buffer => {
    const head = Buffer.from(`${name}size`);
    head.writeUInt32BE(content.length + head.length, 4);
    return Buffer.concat([head, content]);
  };
  return block('icns', block('ic08', png));
}
