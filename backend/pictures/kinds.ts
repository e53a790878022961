/** Read from the file's header, as clients can claim any type. */
export interface Picture {
  type: 'image/png' | 'image/jpeg' | 'image/webp';
  width: number;
  height: number;
}

/** Returns undefined for other files, and for those cut off before the size. */
export function pictureIn(file: Buffer): Picture | undefined {
  try {
    return png(file) ?? jpeg(file) ?? webp(file);
  } catch {
    // The file ends before its size.
    return undefined;
  }
}

function png(file: Buffer): Picture | undefined {
  if (file.toString('latin1', 0, 16) !== '\x89PNG\r\n\x1a\n\0\0\0\rIHDR') return undefined;
  return { type: 'image/png', width: file.readUInt32BE(16), height: file.readUInt32BE(20) };
}

/** A JPEG consists of segments, each with its length. A frame segment contains the size. */
function jpeg(file: Buffer): Picture | undefined {
  if (file.toString('latin1', 0, 3) !== '\xff\xd8\xff') return undefined;
  let at = 2;
  while (file.readUInt8(at) === 0xff) {
    const kind = file.readUInt8(at + 1);
    const beginsPicture = kind >= 0xc0 && kind <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(kind);
    if (beginsPicture)
      return { type: 'image/jpeg', width: file.readUInt16BE(at + 7), height: file.readUInt16BE(at + 5) };
    at += 2 + file.readUInt16BE(at + 2);
  }
  return undefined;
}

function webp(file: Buffer): Picture | undefined {
  const start = /^RIFF....WEBP(VP8.)/s.exec(file.toString('latin1', 0, 16));
  const type = 'image/webp';
  switch (start?.[1]) {
    case 'VP8 ':
      return { type, width: file.readUInt16LE(26) & 0x3fff, height: file.readUInt16LE(28) & 0x3fff };
    case 'VP8L': {
      const sides = file.readUInt32LE(21);
      return { type, width: (sides & 0x3fff) + 1, height: ((sides >> 14) & 0x3fff) + 1 };
    }
    case 'VP8X':
      return { type, width: file.readUIntLE(24, 3) + 1, height: file.readUIntLE(27, 3) + 1 };
  }
  return undefined;
}
