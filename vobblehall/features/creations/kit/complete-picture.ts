/** Whether a PNG, JPEG or WEBP file is complete. Browsers also show truncated pictures, with the rest left empty. */
export function isComplete(file: Uint8Array<ArrayBuffer>) {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength);
  const kind = view.byteLength < 12 ? 0 : view.getUint32(0);
  if (kind === 0x89504e47) return hasEndOfPng(view);
  if (kind === 0x52494646) return view.getUint32(4, true) + 8 <= view.byteLength;
  return kind >>> 16 !== 0xffd8 || hasEndOfJpeg(view);
}

/** PNG files are chains of chunks with their lengths. The last one is called IEND. */
function hasEndOfPng(view: DataView) {
  for (let at = 8; at + 12 <= view.byteLength; at += 12 + view.getUint32(at))
    if (view.getUint32(at + 4) === 0x49454e44) return true;
  return false;
}

/** Skips the segments before the picture, as they may contain a thumbnail with an end marker of its own. */
function hasEndOfJpeg(view: DataView) {
  let at = 2;
  while (at + 4 <= view.byteLength && view.getUint16(at) !== 0xffda) at += 2 + view.getUint16(at + 2);
  for (; at + 2 <= view.byteLength; at++) if (view.getUint16(at) === 0xffd9) return true;
  return false;
}
