import { el } from '../../../../shared/elements.ts';
import { crPack, loadPicture, toDataUrl } from '../../kit/packing.ts';

const MAX_ATTEMPTS = 4;

/** Packs the frames side by side as a data URL that is short enough to save. Returns null if they are too detailed. */
export function packStrip(frames: HTMLCanvasElement[]) {
  let side = frames[0]?.width ?? 0;
  for (let attempt = 0; attempt < MAX_ATTEMPTS; attempt++, side = Math.round(0.8 * side)) {
    const strip = el('canvas');
    Object.assign(strip, { width: side * frames.length, height: side });
    const pen = strip.getContext('2d');
    for (const [place, frame] of frames.entries()) pen?.drawImage(frame, place * side, 0, side, side);
    const packed = crPack(strip, strip.width);
    if (packed) return packed;
  }
  return null;
}

/** Loads a saved strip, and splits it into frames. */
export async function openStrip(address: string, count: number) {
  const strip = await loadPicture(address);
  const { naturalWidth, naturalHeight: side } = strip;
  const width = naturalWidth / count;
  const frames = Array.from({ length: count }, (_, place) => {
    const frame = el('canvas');
    frame.width = frame.height = side;
    frame.getContext('2d')?.drawImage(strip, place * width, 0, width, side, 0, 0, side, side);
    return frame;
  });
  return {
    frames,
    packed: address.startsWith('data:') ? address : await toDataUrl(await (await fetch(address)).blob()),
  };
}
