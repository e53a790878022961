/** Whether all of a PNG, JPEG or WEBP has arrived: browsers show half of one, too, and nothing in the rest of it. */
export function isWhole(file: Uint8Array<ArrayBuffer>) {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength);
  const kind = view.byteLength < 12 ? 0 : view.getUint32(0);
  if (kind === 0x89504e47) return hasEndOfPng(view);
  if (kind === 0x52494646) return view.getUint32(4, true) + 8 <= view.byteLength;
  return kind >>> 16 !== 0xffd8 || hasEndOfJpeg(view);
}

/** A chain of parts, each with its length, of which the last one is called IEND. */
function hasEndOfPng(view: DataView) {
  for (let at = 8; at + 12 <= view.byteLength; at += 12 + view.getUint32(at))
    if (view.getUint32(at + 4) === 0x49454e44) return true;
  return false;
}

/** The parts before the picture itself may hold a small one, which has an end of its own. */
function hasEndOfJpeg(view: DataView) {
  let at = 2;
  while (at + 4 <= view.byteLength && view.getUint16(at) !== 0xffda) at += 2 + view.getUint16(at + 2);
  for (; at + 2 <= view.byteLength; at++) if (view.getUint16(at) === 0xffd9) return true;
  return false;
}
